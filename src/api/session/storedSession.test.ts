/*
 * Tests how a session survives failing stores, restarts, other tabs and late replies. A new
 * `StoredSession` plays a restart or a second tab: its memory is empty, while the key-value store
 * and the secure store keep what earlier ones wrote. Failures come from spies or from the switch
 * of the sandbox device, and `events` collects what was reported. The clock is fake, since secure
 * writes wait between attempts.
 */
import { Platform } from 'react-native';

import { setErrorReporter } from '@/core/diagnostics';
import { keyValueStore } from '@/platform/keyValueStore';
import { secureStore } from '@/platform/secureStore';
import { finish, pass } from '@/testing/clock';

import { playerKeys } from '../playerKeys';
import { StorageService } from '../storage';
import type { AuthResponse } from '../types';

import { STORAGE_KEYS } from './storageKeys';
import { StoredSession } from './storedSession';

const user = { user_id: 'anna', email: 'anna@example.com', created_at: '2026-01-01T00:00:00Z' };

/**
 * `expires_at` lies in the past, so a session counts as valid only if its expiry was worked out
 * from `expires_in`.
 */
const reply = (name: string, more: Partial<AuthResponse> = {}): AuthResponse => ({
  access_token: `${name}-access`,
  refresh_token: `${name}-refresh`,
  token_type: 'bearer',
  expires_in: 3600,
  expires_at: '2000-01-01T00:00:00Z',
  user,
  ...more,
});

/**
 * Both stores as one text, to be searched for tokens. In these tests the secure store's entries
 * lie in `localStorage` under `secure:`.
 */
async function everythingStored(): Promise<string> {
  const keys = await keyValueStore.allKeys();
  const secure = Object.values(STORAGE_KEYS).map((key) => localStorage.getItem(`secure:${key}`));
  return JSON.stringify([await keyValueStore.getMany(keys), secure]);
}

let events: string[];

beforeEach(async () => {
  jest.useFakeTimers();
  sandboxDevice.secureStoreFails = false;
  localStorage.clear();
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  events = [];
  // An event becomes one line with its reason, or else its key, such as `auth_session_cleared
  // user_logout`.
  setErrorReporter((event, { reason, key }) =>
    events.push(`${event} ${reason ?? key ?? ''}`.trim()),
  );
});

// Also puts back the replaced `Platform.OS`, and spies that a failed test left in place.
afterEach(() => jest.restoreAllMocks());

test('a new token survives a restart while the secure store takes nothing, and never in the clear', async () => {
  const session = new StoredSession();
  // This save also creates the key for the copies, while the secure store still works. Without it
  // the failing writes below could leave no encrypted copy.
  await finish(session.saveAuthToken(reply('old')));

  expectConsoleError(
    /secure write failed for tamberlyne_secure_(access|refresh)_token after retries/,
  );
  const attempts: number[] = [];
  const set = jest.spyOn(secureStore, 'set').mockImplementation(async () => {
    attempts.push(Date.now());
    throw new Error('Busy');
  });
  await finish(session.updateTokens(reply('new')));
  // The refresh token is written first, so the first four attempts are its own. The waits are 120
  // ms times the number of the failed attempt.
  expect(attempts.slice(1, 4).map((time, index) => time - attempts[index]!)).toEqual([
    120, 240, 360,
  ]);
  expect(await everythingStored()).not.toContain('new-');

  // The secure store still refuses writes but can be read: the key comes from there, and the new
  // tokens come from their copies, which go before the old values.
  const restarted = new StoredSession();
  await finish(restarted.replayPendingSecureWrites());
  expect(await finish(restarted.getAuth())).toMatchObject({
    access_token: 'new-access',
    refresh_token: 'new-refresh',
  });

  set.mockRestore();
  // Emptied so that only the replays of the next start are compared.
  events = [];
  await finish(new StoredSession().replayPendingSecureWrites());
  expect(events).toEqual([
    `auth_write_replayed ${STORAGE_KEYS.ACCESS_TOKEN}`,
    `auth_write_replayed ${STORAGE_KEYS.REFRESH_TOKEN}`,
  ]);
  expect(await secureStore.get(STORAGE_KEYS.REFRESH_TOKEN)).toBe('new-refresh');
  // A copy goes only once the secure store has its token; left behind, it would go before later
  // values.
  expect(await keyValueStore.get(STORAGE_KEYS.REFRESH_TOKEN_PENDING)).toBeNull();
});

test('without a key from the secure store a token is kept in memory only', async () => {
  expectConsoleError(/Secure read for/, /Failed to encrypt/, /secure write failed/);
  // The switch makes reads fail too, so no key can be had and encryption yields null. No copy is
  // written then, rather than a readable one.
  sandboxDevice.secureStoreFails = true;
  const session = new StoredSession();
  await finish(session.saveAuthToken(reply('new')));

  expect(await finish(session.getAccessToken())).toBe('new-access');
  expect(await everythingStored()).not.toMatch(/new-|encrypted:/);
});

test('a full disk costs nobody the session', async () => {
  const session = new StoredSession();
  await finish(session.saveAuthToken(reply('old')));
  expectConsoleError(/Failed to copy the pending/, /Failed to update tokens/);
  // Only the key-value store refuses. The copies fail with a log entry, the secure store takes
  // both tokens, and then writing the record fails, which is what the caller sees.
  jest.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('Full'));
  await expect(finish(session.updateTokens(reply('new')))).rejects.toThrow('Full');
  // The old record and the new tokens together still make a session, because a failed update
  // deletes neither.
  expect(await finish(new StoredSession().getAuth())).toMatchObject({
    access_token: 'new-access',
    refresh_token: 'new-refresh',
  });
});

test('a copy that an earlier version left in the clear moves into the secure store', async () => {
  // Text without the `encrypted:` mark is taken as the token itself.
  await keyValueStore.set(STORAGE_KEYS.REFRESH_TOKEN_PENDING, 'plain');
  await finish(new StoredSession().replayPendingSecureWrites());
  expect(await secureStore.get(STORAGE_KEYS.REFRESH_TOKEN)).toBe('plain');
  expect(await keyValueStore.get(STORAGE_KEYS.REFRESH_TOKEN_PENDING)).toBeNull();
});

test('an unreadable store means signed out for now, and nothing is deleted', async () => {
  await finish(new StoredSession().saveAuthToken(reply('kept')));
  const before = await everythingStored();

  expectConsoleError(/Secure read for/, /Migration failed/, /Keychain unreadable/);
  sandboxDevice.secureStoreFails = true;
  const restarted = new StoredSession();
  expect(await finish(restarted.isAuthenticated())).toBe(false);
  expect(events).toEqual(['auth_read_failed keychain_unreadable']);
  // Signed out here is only the answer to a read that failed; deleting on such a failure would
  // turn a brief fault into a lost session.
  expect(await everythingStored()).toBe(before);

  sandboxDevice.secureStoreFails = false;
  // The same instance recovers, since a failed read leaves nothing in its memory.
  expect(await finish(restarted.isAuthenticated())).toBe(true);
});

test('a sign-out in the middle of a refresh leaves no token, and a late refresh stores none', async () => {
  expectConsoleError(/secure write failed/, /Failed to update tokens/);
  const session = new StoredSession();
  await finish(session.saveAuthToken(reply('anna')));
  // Held from before the sign-out, as a refresh in flight would hold it.
  const annasSession = session.sessionSignal;

  const set = jest.spyOn(secureStore, 'set').mockRejectedValue(new Error('Busy'));
  const refresh = session.updateTokens(reply('late'), annasSession);
  // Waits until the refresh is past its check of the signal and in the middle of its first secure
  // write. The sign-out then queues behind it and removes whatever it still writes, the encrypted
  // copies included.
  while (set.mock.calls.length === 0) await pass(10);
  await finish(session.clearAuth('user_logout'));
  await refresh;
  set.mockRestore();
  expect(await finish(session.getAuth())).toBeNull();
  expect(await finish(session.getRefreshToken())).toBeNull();
  expect(await everythingStored()).not.toMatch(/anna|late|encrypted:/);

  await finish(session.saveAuthToken(reply('ben')));
  // Now the signal has fired before the turn begins, so the update is refused before a token is
  // written, although a record to update exists again.
  await expect(finish(session.updateTokens(reply('late'), annasSession))).rejects.toThrow();
  expect(await finish(session.getAccessToken())).toBe('ben-access');
});

test.each([
  ['in a browser, where another player has signed in in a second tab, leaves theirs', 'web', 'ben'],
  ['on a phone leaves nothing', 'android', undefined],
] as const)('the end of a session %s', async (_, os, left) => {
  jest.replaceProperty(Platform, 'OS', os);
  // Declares the key as one that holds something of a player, so that the clearing below covers
  // it.
  const { ANSWERS } = playerKeys('test', { ANSWERS: '@answers' });
  await finish(StorageService.saveAuthToken(reply('anna')));
  const ben = { ...user, user_id: 'ben' };
  // The second tab: it shares the stores, but the memory of `StorageService` still names anna.
  // That difference of owners is what shows a takeover in a browser.
  await finish(new StoredSession().saveAuthToken(reply('ben', { user: ben })));
  // The answer has the same text as the user id, so `left` serves for both checks at the end.
  await keyValueStore.set(ANSWERS, 'ben');

  await finish(StorageService.clearAuth('refresh_rejected_TOKEN_INVALID'));
  await finish(StorageService.clearPlayerData());
  // The tab that ended its session must not pick up ben's token, even where that is still stored.
  expect(await finish(StorageService.getAccessToken())).toBeFalsy();
  expect(await finish(StorageService.isAuthenticated())).toBe(false);
  expect((await finish(new StoredSession().getAuth()))?.user.user_id).toBe(left);
  expect((await keyValueStore.get(ANSWERS)) ?? undefined).toBe(left);
});

test('clearing goes on after a failure and reports the first one', async () => {
  expectConsoleError(/Failed to clear auth/);
  const session = new StoredSession();
  await finish(session.saveAuthToken(reply('anna')));
  // Kept before the spy is set; otherwise the mock would call itself for the other keys.
  const remove = secureStore.remove;
  jest.spyOn(secureStore, 'remove').mockImplementation(async (key) => {
    if (key === STORAGE_KEYS.ACCESS_TOKEN) throw new Error('First');
    await remove(key);
  });

  await expect(finish(session.clearAuth('user_logout'))).rejects.toThrow('First');
  expect(events).toContain('auth_session_cleared user_logout');
  expect(await secureStore.get(STORAGE_KEYS.REFRESH_TOKEN)).toBeNull();
  expect(await keyValueStore.get(STORAGE_KEYS.AUTH)).toBeNull();
  // The access token is still in the secure store, but without a record `getAccessToken` does not
  // look for it.
  expect(await finish(session.getAccessToken())).toBeNull();
});

test('the first read waits until the tokens of an old record lie in the secure store', async () => {
  const record = JSON.stringify({ ...reply('old'), expires_at: '2030-01-01T00:00:00Z' });
  await keyValueStore.set(STORAGE_KEYS.AUTH, record);

  expectConsoleError(/secure write failed/, /Failed to encrypt/, /Migration failed/);
  const set = jest.spyOn(secureStore, 'set').mockRejectedValue(new Error('Busy'));
  await finish(new StoredSession().initialize());
  // The record is the only place where these tokens lie, so it must stay whole until the secure
  // store has taken both.
  expect(await keyValueStore.get(STORAGE_KEYS.AUTH)).toBe(record);

  set.mockRestore();
  // No `initialize` here: the first use of an instance starts the move by itself and runs after
  // it.
  expect(await finish(new StoredSession().getAuth())).toMatchObject({ access_token: 'old-access' });
  expect(await secureStore.get(STORAGE_KEYS.REFRESH_TOKEN)).toBe('old-refresh');
  expect(await keyValueStore.get(STORAGE_KEYS.AUTH)).not.toContain('old-');
});

test('a stored user who is not the owner of the token is replaced once', async () => {
  expectConsoleError(/identity mismatch/);
  // Only the middle part of the token carries claims. The accented letter checks that they are
  // decoded as UTF-8.
  const claims = Buffer.from('{"user_id":"ben","email":"bén@example.com"}').toString('base64url');
  const session = new StoredSession();
  await finish(session.saveAuthToken(reply('x', { access_token: `head.${claims}.signature` })));

  // `created_at` is not in the claims and stays from the stored user.
  const ben = { ...user, user_id: 'ben', email: 'bén@example.com' };
  expect(await finish(session.getCurrentUser())).toEqual(ben);
  expect(await finish(new StoredSession().getCurrentUser())).toEqual(ben);
  // One event for two reads: the first one wrote the repaired record, so the second finds no
  // mismatch.
  expect(events).toEqual(['auth_identity_mismatch']);
});

test('a refresh keeps what its reply leaves out, but for the persona', async () => {
  const session = new StoredSession();
  expectConsoleError(/Failed to update tokens/);
  await expect(finish(session.updateTokens(reply('new')))).rejects.toThrow(
    'No existing auth data to update',
  );
  // This getter does not ask for a record, so it would show a token stored before the update was
  // refused.
  expect(await finish(session.getRefreshToken())).toBeNull();

  await finish(
    session.saveAuthToken(reply('old', { active_persona_id: 'p1', flags: { A: true } })),
  );
  expect(await finish(session.getActivePersonaId())).toBe('p1');
  await finish(session.updateTokens(reply('new', { user: undefined, token_type: 'other' })));
  // The missing user and flags come from the old record, while the missing persona becomes null.
  // The token type stays `bearer` although the reply names another, as an update doesn't take it
  // over.
  expect(await finish(session.getAuth())).toMatchObject({
    active_persona_id: null,
    flags: { A: true },
    token_type: 'bearer',
    user,
  });
});

test('expiry is counted on the clock of the device', async () => {
  const session = new StoredSession();
  // No session counts as expired.
  expect(await finish(session.isTokenExpired())).toBe(true);
  const minutes = (count: number) => new Date(Date.now() + count * 60_000).toISOString();
  // The margin is five minutes: 240 s left is too little, 360 s is enough. Where `expires_in` is
  // zero or absent, `expires_at` decides, with six and four minutes giving the same two outcomes.
  // A date that can't be parsed gives NaN, whose comparison is false, so it counts as not expired.
  for (const [times, expired] of [
    [{ expires_in: 240 }, true],
    [{ expires_in: 360 }, false],
    [{ expires_in: 0, expires_at: minutes(6) }, false],
    [{ expires_in: undefined, expires_at: minutes(4) }, true],
    [{ expires_in: undefined, expires_at: 'soon' }, false],
  ] as const) {
    await finish(session.saveAuthToken(reply('x', times)));
    expect(await finish(session.isTokenExpired())).toBe(expired);
  }
});
