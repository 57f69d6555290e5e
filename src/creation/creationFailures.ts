import { sanitizeErrorMessage } from '@/api/errorText';
import { asFailure, getErrorStatusCode } from '@/api/failures';

import type { CreationErrorCode } from './types';

/** The API client has already lifted a code that stood inside the reply's `detail`. */
export const hasErrorCode = (failure: unknown, code: CreationErrorCode) =>
  asFailure(failure).code === code;

/** The server understood the request and won't have it. */
export const isRefused = (failure: unknown) => getErrorStatusCode(failure) === 422;

export const isContentBlocked = (failure: unknown) =>
  isRefused(failure) && hasErrorCode(failure, 'CONTENT_BLOCKED');

/** The words of a failure inside the app, where it has any. Never the server's own. */
export function failureText(failure: unknown, fallback: string): string {
  const isInternal = failure instanceof Error && getErrorStatusCode(failure) === undefined;
  return isInternal ? sanitizeErrorMessage(failure.message, fallback) : fallback;
}
