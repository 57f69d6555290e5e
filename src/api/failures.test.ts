/*
 * Sends the same troubles through both clients and the bare apiFetch, and checks that the
 * classifiers judge them alike. Each failure is reduced to a sorted list of the classifiers that
 * say yes, so a wrong yes shows up as well as a missing one.
 */
import { fakeNetwork, silence, unreachable } from '@/testing/fakeNetwork';

import { apiFetch } from './apiFetch';
import { ApiClient } from './client/apiClient';
import { Failover } from './failover';
import * as failures from './failures';
import { createAuthClient } from './plainClient';

const SERVER = 'https://a.test';
/**
 * What is left over after these two lines is every other export of the module. A classifier added
 * there therefore joins the tables by itself, and the lists have to name it wherever it says yes.
 */
const { asFailure: _fields, getErrorStatusCode, is5xx, ...classifiers } = failures;
/**
 * These two go by the wording of the message, so they have a table of their own further down.
 */
const { isFetchNetworkError, isDnsFailureError, ...kinds } = classifiers;

/**
 * The least that ApiClient needs of a session: a token at once, no compression and a signal that
 * never aborts.
 */
const session = {
  getValidAccessToken: async () => 'token',
  renewAccessToken: async () => 'token',
  allowsGzip: async () => false,
  getAbortSignal: () => new AbortController().signal,
  endForGoneAccount: async () => {},
};
const origins = new Failover(SERVER, []);
const clients = [
  () => new ApiClient(session, origins).get(SERVER),
  () => createAuthClient(origins).get(SERVER),
];
/**
 * Functions, not promises, so that no request leaves before the test has set up its network.
 */
const roads = [...clients, () => apiFetch(SERVER)];

const kindsOf = (failure: unknown) =>
  Object.entries(kinds)
    .filter(([, isOfKind]) => isOfKind(failure))
    .map(([name]) => name)
    .sort();

async function failureOf(request: () => Promise<unknown>) {
  // The catch is attached before the clock runs, so a rejection during that time is not reported
  // as unhandled.
  const outcome = request().catch((failure: unknown) => failure);
  // Time limits and other waits would never end under fake timers unless they are run out here.
  await jest.runAllTimersAsync();
  return outcome;
}

beforeEach(() => jest.useFakeTimers());

// Status 402 doubts the balance because gems are short, 502 because the server may have failed
// after taking them. For 404, isAccountGone stays out, as the body has a different code.
test.each([
  [400, ['isBadRequest']],
  [401, ['isAuthError', 'isUnauthorized']],
  [402, ['doubtsBalance', 'isShortOfGems']],
  [403, ['isAuthError']],
  [404, ['isNotFound']],
  [409, ['isConflict']],
  [429, ['isRateLimited']],
  [502, ['doubtsBalance', 'isServerTrouble', 'isTransient']],
])('a reply %i is %j, whichever way the request went', async (status, expected) => {
  // Neither the server's words nor its codes make a reply a failure of the network.
  const body = { message: 'Load failed', code: 'ETIMEDOUT' };
  fakeNetwork({ [SERVER]: () => Response.json(body, { status }) });
  for (const request of roads) {
    const failure = await failureOf(request);
    expect([getErrorStatusCode(failure), kindsOf(failure)]).toEqual([status, expected]);
  }
});

// Only the silent server adds isTimeout, and that case goes through the two clients alone.
test.each([
  [
    'unreachable',
    unreachable,
    roads,
    ['doubtsBalance', 'isNetworkError', 'isOffline', 'isTransient'],
  ],
  [
    'silent',
    silence,
    clients,
    ['doubtsBalance', 'isNetworkError', 'isOffline', 'isTimeout', 'isTransient'],
  ],
])('a server that is %s has not answered', async (_, answer, requests, expected) => {
  fakeNetwork({ [SERVER]: answer });
  for (const request of requests) {
    const failure = await failureOf(request);
    expect([getErrorStatusCode(failure), kindsOf(failure)]).toEqual([undefined, expected]);
  }
});

// Without a status these count as unanswered, but not as offline: nothing shows that a request
// left. In the last row the word "failed" is a status, though no number, so not one classifier
// applies.
test.each([
  [{ detail: 'A request that never left' }, ['doubtsBalance', 'isNetworkError', 'isTransient']],
  [new Error('A fault of our own'), ['doubtsBalance', 'isNetworkError', 'isTransient']],
  [null, ['doubtsBalance', 'isNetworkError', 'isTransient']],
  [{ detail: 'A body with a status of its own', status: 'failed' }, []],
])('%p is %j', (failure, expected) => {
  expect(kindsOf(failure)).toEqual(expected);
});

// ENOTFOUND is known to the DNS pattern only, and "Unable to resolve host" to both.
test.each([
  ['getaddrinfo ENOTFOUND a.test', false, true],
  ['Network request failed', true, false],
  ['NetworkError when attempting to fetch', true, false],
  ['Unable to resolve host "a.test"', true, true],
  ['Invalid id', false, false],
])('%j: network failure %p, name not resolved %p', (message, isNetwork, isDns) => {
  expect(isFetchNetworkError(new Error(message))).toBe(isNetwork);
  expect(isDnsFailureError(new Error(message))).toBe(isDns);
});

test('server trouble is a number from 500 to 599', () => {
  // The string "500" is left out because is5xx does not convert its argument.
  expect([499, 500, 599, 600, '500'].filter(is5xx)).toEqual([500, 599]);
});
