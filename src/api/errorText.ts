import { reportSuppressedError } from '@/core/diagnostics';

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

const NETWORK_FAILURE = new RegExp(
  [
    'failed to fetch',
    'network request failed',
    'load failed',
    'network ?error',
    'fetch failed',
    'hostname could not be found',
    'could not connect to the server',
    'connection appears to be offline',
    'unable to resolve host',
  ].join('|'),
  'i',
);

const DNS_FAILURE =
  /hostname could not be found|unable to resolve host|name_not_resolved|name not resolved|enotfound/i;

/** The fields by which an ApiError, a failed fetch and a raw HTTP failure tell what happened. */
interface Failure {
  detail?: unknown;
  message?: unknown;
  response?: { status?: number; data?: { detail?: unknown } | null };
}

const asFailure = (failure: unknown): Failure =>
  typeof failure === 'object' && failure !== null ? failure : {};

const isPresent = (value: unknown) => value !== undefined && value !== null && value !== '';

const messageMatches = (failure: unknown, pattern: RegExp) => {
  const { message } = asFailure(failure);
  return typeof message === 'string' && pattern.test(message);
};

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
  if (isFetchNetworkError(failure)) return networkMessage;
  const { detail, response, message } = asFailure(failure);
  const text = [detail, response?.data?.detail, message].find(isPresent);
  return sanitizeErrorMessage(text, fallback);
}

/** The platform's fetch fails with a TypeError whenever no reply came. */
export function isFetchNetworkError(failure: unknown): boolean {
  return failure instanceof TypeError || messageMatches(failure, NETWORK_FAILURE);
}

export function isDnsFailureError(failure: unknown): boolean {
  return messageMatches(failure, DNS_FAILURE);
}

export function is5xx(status: unknown): boolean {
  return typeof status === 'number' && status >= 500 && status <= 599;
}

export function getErrorStatusCode(failure: unknown): number | undefined {
  return asFailure(failure).response?.status;
}

export function isNetworkError(failure: unknown): boolean {
  return asFailure(failure).response === undefined;
}

export function isAuthError(failure: unknown): boolean {
  const status = getErrorStatusCode(failure);
  return status === 401 || status === 403;
}
