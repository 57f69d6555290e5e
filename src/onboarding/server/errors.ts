import { isBadRequest } from '@/api/failures';

/** Why the server didn't take something. */
export interface OnboardingApiError {
  /** 0 or missing: no answer came. */
  status?: number;
  detail?: string;
  /** What is wrong, by field. */
  errors?: Record<string, string>;
  /** In seconds; the server may leave it open. */
  retryAfter?: number;
}

export const isValidationError = (failure: OnboardingApiError) =>
  isBadRequest(failure) && failure.errors !== undefined;

/** What the API client rejects with: mostly its own record, a raw HTTP failure when the session is over. */
interface Failure {
  status?: number | null;
  detail?: string;
  errors?: Record<string, string>;
  retry_after?: number;
  response?: {
    status: number;
    headers?: { 'retry-after'?: string };
    data?: Pick<Failure, 'detail' | 'errors'> | null;
  };
}

export function parseApiError(failure: unknown): OnboardingApiError {
  if (typeof failure !== 'object' || failure === null) {
    return { detail: 'An unexpected error occurred' };
  }
  const { response, ...record } = failure as Failure;
  const { detail, errors } = response?.data ?? record;
  return {
    status: response?.status ?? record.status ?? undefined,
    detail: detail ?? (failure instanceof Error ? failure.message : undefined),
    errors,
    retryAfter:
      record.retry_after || parseInt(response?.headers?.['retry-after'] ?? '', 10) || undefined,
  };
}
