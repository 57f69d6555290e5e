import { wait } from '@/core/timeLimit';
import { keyValueStore } from '@/platform/keyValueStore';
import { secureStore } from '@/platform/secureStore';
import { finish, pass } from '@/testing/clock';

import { AuthEventEmitter } from './authEvents';
import { STORAGE_KEYS } from './session/storageKeys';
import { StoredSession } from './session/storedSession';
import { TokenRefresher } from './tokenRefresh';
import type { AuthResponse, FeatureFlags } from './types';

const MINUTE = 60_000;

const tokens = (name: string, more: Partial<AuthResponse> = {}): AuthResponse => ({
  access_token: `${name}-access`,
  refresh_token: `${name}-refresh`,
  token_type: 'bearer',
  expires_in: 3600,
  expires_at: '',
  ...more,
});
const refusal = (status: number, code?: string) => ({ response: { status, data: { code } } });
const noReply = () => new Error('Network Error');

let storage: StoredSession;
let refresher: TokenRefresher;
let server: jest.Mock<Promise<AuthResponse>, [refreshToken: string]>;
let events: string[];
const subscriptions = [
  AuthEventEmitter.onAuthCleared(() => events.push('cleared')),
  AuthEventEmitter.onConnectivityError(() => events.push('connectivity error')),
  AuthEventEmitter.onConnectivityResolved(() => events.push('resolved')),
  AuthEventEmitter.onUpgradeRequired(() => events.push('upgrade')),
  AuthEventEmitter.onFlagsUpdated((flags: FeatureFlags) => events.push(JSON.stringify(flags))),
];
afterAll(() => subscriptions.forEach((unsubscribe) => unsubscribe()));

beforeEach(async () => {
  jest.useFakeTimers();
  localStorage.clear();
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  AuthEventEmitter.resetDebounce();
  storage = new StoredSession();
  server = jest.fn();
  refresher = new TokenRefresher(storage, server);
  events = [];
  await finish(storage.saveAuthToken(tokens('anna')));
});
afterEach(() => refresher.stopBackgroundRefresh());

test('four attempts without a reply wait 2, 4 and 8 seconds and keep the session', async () => {
  expectConsoleError(/Token refresh failed/, /Failed to update tokens/);
  const times: number[] = [];
  server.mockImplementation(async () => {
    times.push(Date.now());
    throw noReply();
  });
  await expect(finish(refresher.refreshToken())).rejects.toThrow('Network Error');
  expect(times.slice(1).map((time, index) => time - times[index]!)).toEqual([2000, 4000, 8000]);
  expect(events).toEqual(['connectivity error']);
  expect(await finish(storage.getRefreshToken())).toBe('anna-refresh');

  const proxyPage = '<html>' as unknown as AuthResponse;
  server.mockRejectedValueOnce(refusal(503)).mockRejectedValueOnce(noReply());
  server.mockResolvedValueOnce(proxyPage);
  server.mockResolvedValueOnce(tokens('new', { flags: { A: 1 } }));
  await finish(refresher.refreshToken());
  expect(events.slice(1)).toEqual(['{"A":1}', 'resolved']);
  expect(await finish(storage.getRefreshToken())).toBe('new-refresh');
});

test('a burst of requests costs one refresh, and so does what follows within five seconds', async () => {
  await finish(storage.saveAuthToken(tokens('old', { expires_in: 240 })));
  server.mockResolvedValueOnce(tokens('new')).mockResolvedValueOnce(tokens('newer'));
  const burst = [1, 2, 3].map(() => refresher.getValidAccessToken());
  expect(await finish(Promise.all(burst))).toEqual(['new-access', 'new-access', 'new-access']);
  await finish(refresher.refreshToken());
  expect(server.mock.calls).toEqual([['old-refresh']]);

  await pass(5000);
  await finish(refresher.refreshToken());
  expect(server).toHaveBeenCalledTimes(2);
});

test('while the old token is good, a refresh that hangs keeps calls waiting only in its first seconds', async () => {
  await finish(storage.saveAuthToken(tokens('old', { expires_in: 240 })));
  server.mockImplementation(() => wait(250_000).then(() => tokens('new')));
  const start = Date.now();
  const call = async () => {
    const token = await finish(refresher.getValidAccessToken());
    return [token, Math.round((Date.now() - start) / 1000)];
  };
  expect(await call()).toEqual(['old-access', 3]);
  expect(await call()).toEqual(['old-access', 3]);
  await pass(240_000);
  expect(await call()).toEqual(['new-access', expect.any(Number)]);
  expect(server).toHaveBeenCalledTimes(1);
});

test('a refresh that fails leaves calls the old token while it is good', async () => {
  expectConsoleError(/Token refresh failed/);
  await finish(storage.saveAuthToken(tokens('old', { expires_in: 240 })));
  server.mockRejectedValue(refusal(429));
  expect(await finish(refresher.getValidAccessToken())).toBe('old-access');
});

describe('a refresh that ends after another account has signed in', () => {
  test.each([
    ['new tokens', () => Promise.resolve(tokens('late', { flags: { LATE: true } }))],
    ['a refusal', () => Promise.reject(refusal(401, 'TOKEN_INVALID'))],
    ['no reply', () => Promise.reject(noReply())],
  ])('changes nothing with %s', async (_, end) => {
    let answer = () => {};
    server.mockImplementationOnce(async () => {
      await new Promise<void>((resolve) => (answer = resolve));
      return end();
    });
    const late = refresher.refreshToken();
    while (server.mock.calls.length === 0) await pass(10);

    refresher.stopBackgroundRefresh();
    await finish(storage.clearAuth('user_logout'));
    await finish(storage.saveAuthToken(tokens('ben')));
    refresher.startBackgroundRefresh();
    answer();

    await expect(finish(late)).rejects.toThrow('logout in progress');
    await pass(20_000);
    expect(await finish(storage.getAuth())).toMatchObject({
      access_token: 'ben-access',
      refresh_token: 'ben-refresh',
      flags: {},
    });
    expect(server).toHaveBeenCalledTimes(1);
    expect(events).toEqual([]);
  });
});

test.each([
  [refusal(401, 'USER_INACTIVE'), null, ['cleared']],
  [{ response: { status: 401, data: { detail: { code: 'TOKEN_INVALID' } } } }, null, ['cleared']],
  [refusal(404, 'USER_NOT_FOUND'), null, ['cleared']],
  [{ response: { status: 404, data: { detail: { code: 'USER_NOT_FOUND' } } } }, null, ['cleared']],
  [refusal(404), 'anna-refresh', []],
  [refusal(401), 'anna-refresh', ['connectivity error']],
  [refusal(426), 'anna-refresh', ['upgrade']],
  [refusal(429), 'anna-refresh', []],
])('%j leaves the token %j and announces %j', async (failure, token, announced) => {
  expectConsoleError(/Token refresh failed/);
  server.mockRejectedValue(failure);
  await expect(finish(refresher.refreshToken())).rejects.toBe(failure);
  expect(await finish(storage.getRefreshToken())).toBe(token);
  expect(events).toEqual(announced);
  expect(server).toHaveBeenCalledTimes(1);
});

test('a token refused because newer ones came meanwhile ends nothing', async () => {
  expectConsoleError(/Token refresh failed/);
  server.mockImplementation(async () => {
    await storage.updateTokens(tokens('newer'));
    throw refusal(401, 'TOKEN_INVALID');
  });
  expect(await finish(refresher.refreshToken())).toMatchObject({ access_token: 'newer-access' });
  expect(events).toEqual([]);

  // The refusals of the old token that still arrive cost no further refresh.
  await finish(refresher.refreshToken());
  expect(server).toHaveBeenCalledTimes(1);
});

describe('a second tab', () => {
  const otherTab = () => new StoredSession();

  test('that has refreshed leaves its token for this one', async () => {
    await finish(otherTab().updateTokens(tokens('tab')));
    server.mockResolvedValue(tokens('new'));
    await finish(refresher.refreshToken());
    expect(server.mock.calls).toEqual([['tab-refresh']]);
  });

  test('that refreshes at the same moment signs nobody out', async () => {
    expectConsoleError(/Token refresh failed/);
    server.mockImplementation(async () => {
      setTimeout(() => void secureStore.set(STORAGE_KEYS.REFRESH_TOKEN, 'tab-refresh'), 50);
      throw refusal(401, 'TOKEN_INVALID');
    });
    expect(await finish(refresher.refreshToken())).toMatchObject({ refresh_token: 'tab-refresh' });
    expect(events).toEqual([]);
  });

  test('with another account lends this one no token', async () => {
    const user = { user_id: 'ben', email: '', created_at: '' };
    await finish(otherTab().saveAuthToken(tokens('ben', { user })));
    server.mockResolvedValue(tokens('new'));
    await finish(refresher.refreshToken());
    expect(server.mock.calls).toEqual([['anna-refresh']]);
  });
});

test('a token that could be stored nowhere is newer than the stored one', async () => {
  expectConsoleError(
    /Failed to copy the pending/,
    /secure write failed/,
    /Failed to update tokens/,
  );
  jest.spyOn(secureStore, 'set').mockRejectedValue(new Error('Busy'));
  jest.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('Full'));
  await expect(finish(storage.updateTokens(tokens('unsaved')))).rejects.toThrow();
  jest.restoreAllMocks();
  server.mockResolvedValue(tokens('new'));
  await finish(refresher.refreshToken());
  expect(server.mock.calls).toEqual([['unsaved-refresh']]);
});

test('the token is renewed five minutes before it expires, again and again', async () => {
  server.mockImplementation(async () => tokens(`new${server.mock.calls.length}`));
  refresher.startBackgroundRefresh();
  for (const refreshes of [1, 2]) {
    await pass(54 * MINUTE);
    expect(server).toHaveBeenCalledTimes(refreshes - 1);
    await pass(2 * MINUTE);
    expect(server).toHaveBeenCalledTimes(refreshes);
    while (events.length < refreshes) await pass(10);
  }

  refresher.stopBackgroundRefresh();
  await pass(120 * MINUTE);
  expect(server).toHaveBeenCalledTimes(2);
  expect(jest.getTimerCount()).toBe(0);
});
