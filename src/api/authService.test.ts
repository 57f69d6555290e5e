/*
 * Follows a player through signing in and out, with Google's sign-in replaced by fakes and the
 * server by a fake network. The sign-in tests check what is sent, what is stored and which message
 * a failure shows. The sign-out tests check when the player has to be warned and that the local
 * session ends whatever the server says. Tests of a sign-out first sign in for real through the
 * service, then put a new fake server in place.
 */
import { googleSignIn } from '@/platform/googleSignIn';
import { keyValueStore } from '@/platform/keyValueStore';
import { secureStore } from '@/platform/secureStore';
import { finish } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { fakeNetwork, silence } from '@/testing/fakeNetwork';

import { APIService } from './apiService';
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
/**
 * Returns a function, so each request gets a Response of its own; a body can be read only once.
 */
const json = (status: number, body: unknown) => () => Response.json(body, { status });

beforeEach(() => {
  jest.spyOn(googleSignIn, 'signIn').mockResolvedValue();
  jest.spyOn(googleSignIn, 'getIdToken').mockResolvedValue('google-id');
});
afterEach(async () => {
  // Stopped before the clock is put back, so that no refresh of one test runs on into the next.
  TokenRefreshService.stopBackgroundRefresh();
  // Also lifts the failing remove of the last test.
  jest.restoreAllMocks();
  jest.useRealTimers();
});

async function signIn() {
  // This server stays in place after the sign-in, until the test sets up its own.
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

  // Taken before the sign-out, because afterwards the service hands out a new signal. The old one
  // has to be aborted, the new one not.
  const signal = AuthService.getAbortSignal();
  expect(await AuthService.logout()).toEqual({ success: true, needsUserNotification: false });
  expect(requests[1]!.headers.get('Authorization')).toBe('Bearer anna-access');
  expect(await requests[1]!.json()).toEqual({ refresh_token: 'anna-refresh' });
  expect(signal.aborted).toBe(true);
  expect(AuthService.getAbortSignal().aborted).toBe(false);
  expect(await AuthService.isAuthenticated()).toBe(false);

  await AuthService.logout();
  // Still the sign-in and the first sign-out: with no session left, a second sign-out asks the
  // server nothing.
  expect(requests).toHaveLength(2);
});

// An object stands for a failure of Google's own sign-in, a function for the server's answer, and
// undefined for a network on which nothing answers. The server's reason is shown only when it is a
// text; a list of details gives the general message.
test.each([
  ['the account chooser was closed', { code: 'SIGN_IN_CANCELLED' }, 'Google Sign-In was cancelled'],
  ['the server refuses', json(403, { detail: 'Not invited' }), 'Not invited'],
  ['the server gives no reason', json(500, {}), 'Authentication failed'],
  ['the reason is no text', json(422, { detail: [{ loc: 'body' }] }), 'Authentication failed'],
  ['no session comes', json(200, { status: 'ok' }), 'Authentication failed'],
  ['a proxy answers', () => new Response('<html>'), 'Authentication failed'],
  ['offline', undefined, 'Network error. Check your connection and try again.'],
  ['the line stays silent', silence, 'Network error. Check your connection and try again.'],
])('signing in when %s explains itself', async (_, failure, message) => {
  expectConsoleError(/Google authentication error/, /Failed to save auth token/);
  // Replaces the working sign-in that beforeEach has set up.
  if (typeof failure === 'object') jest.spyOn(googleSignIn, 'signIn').mockRejectedValue(failure);
  fakeNetwork(typeof failure === 'function' ? { [CONFIG.API_BASE_URL]: failure } : {});
  jest.useFakeTimers();
  // On the fake clock the silent line reaches its time-out without a real wait.
  await expect(finish(AuthService.authenticateWithGoogle())).rejects.toThrow(message);
  expect(await AuthService.isAuthenticated()).toBe(false);
});

// No answer and a 503 count alike as not reaching the server. A 401 is no cause for a warning when
// only this device signs out, but it is when all of them should.
test.each([
  [true, undefined, /Could not connect to server/],
  [true, 503, /Could not connect to server/],
  [false, 401, undefined],
  [true, 401, /Server logout failed/],
  [true, 404, /Server logout failed/],
])(
  'a sign-out (everywhere: %s) that is answered with %s warns with %s',
  async (everywhere, status, warning) => {
    expectConsoleError(/Backend logout failed/);
    await signIn();
    const requests = fakeNetwork(status ? { [CONFIG.API_BASE_URL]: json(status, {}) } : {});
    const result = await AuthService.logout(everywhere);
    // A sign-out everywhere names no token; one for this device names the refresh token to be
    // ended.
    expect(await requests[0]!.json()).toEqual(
      everywhere ? { all_devices: true } : { refresh_token: 'anna-refresh' },
    );
    // With no warning expected the field is undefined, which toEqual treats the same as a field
    // that is missing.
    expect(result).toEqual({
      success: true,
      needsUserNotification: warning !== undefined,
      warning: warning && expect.stringMatching(warning),
    });
    // Holds for each row: the local session goes even when the server has not agreed.
    expect(await StorageService.getRefreshToken()).toBeNull();
  },
);

test('the sign-out of a deleted account warns of nothing', async () => {
  await signIn();
  // The same status without this code does lead to a warning, as the table above shows.
  fakeApi({ 'POST /api/auth/logout': refusal(404, { code: 'USER_NOT_FOUND' }) });
  expect(await AuthService.logout()).toEqual({ success: true, needsUserNotification: false });
});

test('an expired token keeps nobody from signing out everywhere', async () => {
  await signIn();
  // The stored token is refused with a 401, the refresh brings "fresh", and the second try is
  // accepted.
  const api = fakeApi({
    'POST /api/auth/refresh': { access_token: 'fresh' },
    'POST /api/auth/logout': ({ headers }) =>
      headers.get('Authorization') === 'Bearer fresh' ? {} : refusal(401),
  });
  expect(await AuthService.logout(true)).toEqual({ success: true, needsUserNotification: false });
  // The last request is that second try, and it must still ask for all devices.
  expect(api.asked.at(-1)?.body).toEqual({ all_devices: true });
});

test('what is asked while signing out is not sent again for the next player', async () => {
  await signIn();
  // Holds the answer back until the test lets it go.
  const late = lateReply();
  const api = fakeApi({
    'POST /api/auth/logout': {},
    'POST /api/auth/google/signin': { ...session, user: { user_id: 'ben' } },
    'POST /api/auth/refresh': session,
    'POST /message': late.reply,
  });
  // Not awaited yet, so the message below is sent while the sign-out is under way.
  const signingOut = AuthService.logout();
  const sent = expect(APIService.post('/message')).rejects.toBeDefined();
  await signingOut;
  await AuthService.authenticateWithGoogle();
  // By now the next player is signed in. A 401 usually leads to a refresh and a second try, which
  // would send the message with the wrong player's token.
  late.send(refusal(401));
  await sent;
  // One request means that it was not repeated.
  expect(api.askedFor('POST /message')).toHaveLength(1);
});

test('a token that can not be deleted is reported, and everything else is gone', async () => {
  expectConsoleError(/Failed to clear auth/, /Critical logout error/, /Failed to clear local/);
  await signIn();
  // Only watches; the call still goes through.
  const signOut = jest.spyOn(googleSignIn, 'signOut');
  // Set after the sign-in, so that only the deletion at sign-out fails.
  jest.spyOn(secureStore, 'remove').mockRejectedValue(new Error('Busy'));
  expect(await AuthService.logout()).toMatchObject({ success: false, needsUserNotification: true });
  expect(signOut).toHaveBeenCalled();
  expect(await keyValueStore.get('@tamberlyne/auth')).toBeNull();
  // The token may still lie in the secure store, but without the rest of the session it does not
  // count as signed in.
  expect(await AuthService.isAuthenticated()).toBe(false);
});
