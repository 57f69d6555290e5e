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

/** What the filters say of a text that they have blocked: a hint for the player, a reason for us. */
export function refusalOf(failure: unknown): { hint?: string; reason?: string } {
  const { hint, reason }: Record<string, unknown> = { ...asFailure(failure) };
  const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);
  return { hint: textOf(hint), reason: textOf(reason) };
}
