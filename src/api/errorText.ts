/*
 * Chooses the text that a user sees for a failure. Both formatters pick one candidate from the
 * failure and hand it to sanitizeErrorMessage, which lets it through or replaces it with the
 * fallback.
 */
import { reportSuppressedError } from '@/core/diagnostics';

import { asFailure, isFetchNetworkError } from './failures';

/**
 * The tag pattern uses [^] because a dot would stop at a line break. Without the g flag, test()
 * keeps no position between calls.
 */
const TECHNICAL = new RegExp(
  [
    '<!doctype',
    '<html',
    '</?[a-z][^]*>',
    'json parse error',
    'unexpected (character|token|end)',
    'sqlalchemy',
    'asyncpg',
    'psycopg',
    'queuepool',
    'traceback',
    'stack trace',
    'bad gateway',
    'gateway time-?out',
    'service unavailable',
    'property storage exceeds',
    'maximum call stack',
  ].join('|'),
  'i',
);

/**
 * Zero, false and an empty object count as present.
 */
const isPresent = (value: unknown) => value !== undefined && value !== null && value !== '';

/** The text, when a user may read it; otherwise the fallback. */
export function sanitizeErrorMessage(message: unknown, fallback: string): string {
  const text = typeof message === 'string' ? message.trim() : '';
  if (text === '') return fallback;
  if (TECHNICAL.test(text)) {
    reportSuppressedError(text, { source: 'sanitize_error_message' });
    return fallback;
  }
  return text;
}

export function extractErrorMessage(failure: unknown, fallback = 'An error occurred'): string {
  const { detail, response } = asFailure(failure);
  return sanitizeErrorMessage(isPresent(detail) ? detail : response?.data?.detail, fallback);
}

export function formatUserFacingError(
  failure: unknown,
  { networkMessage, fallback }: { networkMessage: string; fallback: string },
): string {
  // Asked first, so that the platform's own wording of a network failure is not shown.
  if (isFetchNetworkError(failure)) return networkMessage;
  const { detail, response, message } = asFailure(failure);
  // The first one present wins for good: if it turns out technical or no string, the fallback is
  // shown, not the next candidate.
  const text = [detail, response?.data?.detail, message].find(isPresent);
  return sanitizeErrorMessage(text, fallback);
}
