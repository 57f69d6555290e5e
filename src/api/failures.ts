const NETWORK_FAILURE = new RegExp(
  [
    'failed to fetch',
    'network request failed',
    '\\bload failed',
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

/**
 * Whatever a request may end in: the API client's `ApiError`, the plain client's raw HTTP failure,
 * what the platform's fetch throws or the `Response` that it hands out, and anything else.
 */
interface Failure {
  /** The body's own `status`, which may be a word, takes the place of the reply's in an `ApiError`. */
  status?: unknown;
  detail?: unknown;
  message?: unknown;
  code?: unknown;
  type?: unknown;
  title?: unknown;
  /** Where some endpoints name the failure, in the place of `code`. */
  error?: unknown;
  isTimeout?: unknown;
  request?: { responseText?: unknown };
  response?: { status?: number; data?: { detail?: unknown; code?: unknown } | null };
}

export const asFailure = (failure: unknown): Failure =>
  typeof failure === 'object' && failure !== null ? failure : {};

function statusOf(failure: unknown): unknown {
  const { response, status } = asFailure(failure);
  return response?.status ?? status;
}

function messageMatches(failure: unknown, pattern: RegExp): boolean {
  const { message } = asFailure(failure);
  return typeof message === 'string' && pattern.test(message);
}

/** The status of the reply; nothing when none came. */
export function getErrorStatusCode(failure: unknown): number | undefined {
  const status = statusOf(failure);
  return typeof status === 'number' && status > 0 ? status : undefined;
}

export function is5xx(status: unknown): boolean {
  return typeof status === 'number' && status >= 500 && status <= 599;
}

/** No reply came, for whatever reason: the request may not even have left. */
export const isNetworkError = (failure: unknown) => !statusOf(failure);

/** The request left and nothing came back, or not in time. The server may have acted on it. */
export function isOffline(failure: unknown): boolean {
  if (!isNetworkError(failure)) return false;
  const { status, request } = asFailure(failure);
  return status === 0 || Boolean(request) || isFetchNetworkError(failure);
}

/**
 * React Native reports a time-out on Android as a network error like any other. Only the word that it
 * leaves in place of the reply tells them apart.
 */
export function isTimeout(failure: unknown): boolean {
  if (!isNetworkError(failure)) return false;
  const { isTimeout: timedOut, code, request } = asFailure(failure);
  return (
    timedOut === true ||
    code === 'ECONNABORTED' ||
    code === 'ETIMEDOUT' ||
    request?.responseText === 'timeout'
  );
}

/** The platform's fetch fails with a TypeError whenever no reply came. */
export const isFetchNetworkError = (failure: unknown) =>
  failure instanceof TypeError || messageMatches(failure, NETWORK_FAILURE);

export const isDnsFailureError = (failure: unknown) => messageMatches(failure, DNS_FAILURE);

const answeredWith =
  (...statuses: number[]) =>
  (failure: unknown) =>
    statuses.some((status) => status === statusOf(failure));

export const isBadRequest = answeredWith(400);
/** The server no longer takes the session's tokens. */
export const isUnauthorized = answeredWith(401);
export const isAuthError = answeredWith(401, 403);
export const isShortOfGems = answeredWith(402);
export const isNotFound = answeredWith(404);
export const isConflict = answeredWith(409);
export const isRateLimited = answeredWith(429);
export const isAccountGone = (failure: unknown) =>
  isNotFound(failure) && asFailure(failure).response?.data?.code === 'USER_NOT_FOUND';
export const isServerTrouble = (failure: unknown) => is5xx(statusOf(failure));

/** No reply, or a server in trouble: the same request may go well in a moment. */
export const isTransient = (failure: unknown) =>
  isNetworkError(failure) || isServerTrouble(failure);

/** Of a call that costs gems: it may have been paid all the same, or there are fewer than was thought. */
export const doubtsBalance = (failure: unknown) => isTransient(failure) || isShortOfGems(failure);
