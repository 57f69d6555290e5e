import { googleSignIn } from '@/platform/googleSignIn';
import { keyValueStore } from '@/platform/keyValueStore';
import { secureStore } from '@/platform/secureStore';
import { fakeNetwork } from '@/testing/fakeNetwork';

import { AuthService } from './authService';
import { CONFIG } from './config';
import { StorageService } from './storage';
import { TokenRefreshService } from './tokenRefresh';

const session = {
  access_token: 'anna-access',
  refresh_token: 'anna-refresh',
  token_type: 'bearer',
  expires_in: 3600,
  user: { user_id: 'anna' },
};
const json = (status: number, body: unknown) => () => Response.json(body, { status });

beforeEach(() => {
  jest.spyOn(googleSignIn, 'signIn').mockResolvedValue();
  jest.spyOn(googleSignIn, 'getIdToken').mockResolvedValue('google-id');
});
afterEach(async () => {
  TokenRefreshService.stopBackgroundRefresh();
  jest.restoreAllMocks();
});

async function signIn() {
  fakeNetwork({ [CONFIG.API_BASE_URL]: json(200, session) });
  await AuthService.authenticateWithGoogle();
}

test('signing in trades the Google account for a session, signing out ends it', async () => {
  const requests = fakeNetwork({ [CONFIG.API_BASE_URL]: json(200, session) });
  await AuthService.authenticateWithGoogle();
  expect(await requests[0]!.json()).toEqual({
    id_token: 'google-id',
    client_info: expect.objectContaining({ platform: 'android' }),
  });
  expect((await AuthService.getCurrentUser())?.user_id).toBe('anna');

  const signal = AuthService.getAbortSignal();
  expect(await AuthService.logout()).toEqual({ success: true, needsUserNotification: false });
  expect(requests[1]!.headers.get('Authorization')).toBe('Bearer anna-access');
  expect(await requests[1]!.json()).toEqual({ refresh_token: 'anna-refresh' });
  expect(signal?.aborted).toBe(true);
  expect(AuthService.getAbortSignal()).toBeUndefined();
  expect(await AuthService.isAuthenticated()).toBe(false);

  await AuthService.logout();
  expect(requests).toHaveLength(2);
});

test.each([
  ['the account chooser was closed', { code: 'SIGN_IN_CANCELLED' }, 'Google Sign-In was cancelled'],
  ['the server refuses', json(403, { detail: 'Not invited' }), 'Not invited'],
  ['the server gives no reason', json(500, {}), 'Authentication failed'],
  ['the reason is no text', json(422, { detail: [{ loc: 'body' }] }), 'Authentication failed'],
  ['no session comes', json(200, { status: 'ok' }), 'Authentication failed'],
  ['a proxy answers', () => new Response('<html>'), 'Authentication failed'],
  ['offline', undefined, 'Network error. Check your connection and try again.'],
])('signing in when %s explains itself', async (_, failure, message) => {
  expectConsoleError(/Google authentication error/, /Failed to save auth token/);
  if (typeof failure === 'object') jest.spyOn(googleSignIn, 'signIn').mockRejectedValue(failure);
  fakeNetwork(typeof failure === 'function' ? { [CONFIG.API_BASE_URL]: failure } : {});
  await expect(AuthService.authenticateWithGoogle()).rejects.toThrow(message);
  expect(await AuthService.isAuthenticated()).toBe(false);
});

test.each([
  [undefined, /Could not connect to server/],
  [503, /Could not connect to server/],
  [401, undefined],
  [404, /Server logout failed/],
])('a sign-out that the server answers with %s warns with %s', async (status, warning) => {
  expectConsoleError(/Backend logout failed/);
  await signIn();
  const requests = fakeNetwork(status ? { [CONFIG.API_BASE_URL]: json(status, {}) } : {});
  const result = await AuthService.logout(true);
  expect(await requests[0]!.json()).toEqual({ all_devices: true });
  expect(result).toEqual({
    success: true,
    needsUserNotification: warning !== undefined,
    warning: warning && expect.stringMatching(warning),
  });
  expect(await StorageService.getRefreshToken()).toBeNull();
});

test('a token that can not be deleted is reported, and everything else is gone', async () => {
  expectConsoleError(/Failed to clear auth/, /Critical logout error/, /Failed to clear local/);
  await signIn();
  const signOut = jest.spyOn(googleSignIn, 'signOut');
  jest.spyOn(secureStore, 'remove').mockRejectedValue(new Error('Busy'));
  expect(await AuthService.logout()).toMatchObject({ success: false, needsUserNotification: true });
  expect(signOut).toHaveBeenCalled();
  expect(await keyValueStore.get('@tamberlyne/auth')).toBeNull();
  expect(await AuthService.isAuthenticated()).toBe(false);
});
