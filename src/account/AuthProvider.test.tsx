/*
 * Tests the life of a session through the real AuthProvider: restoring it at the start, signing in
 * and out, losing it to the server and losing the connection. The storage, token and event
 * services are the real ones; replaced are the network, the notifications and, where a test needs
 * it, Google's sign-in or an alert. A test usually fills the storage, chooses the server's answers
 * with serve, starts the app and then looks at the hook, the requests, the events and the device's
 * reports. Since those services are shared by all the tests, the hooks below clean them after each
 * one.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Alert } from 'react-native';

import { firebaseAnalyticsProvider } from '@/analytics/providers';
import { trackingDispatcher } from '@/analytics/trackingDispatcher';
import { APIService } from '@/api/apiService';
import { AuthEventEmitter } from '@/api/authEvents';
import { AuthService } from '@/api/authService';
import { CONFIG } from '@/api/config';
import { playerKeys } from '@/api/playerKeys';
import { StorageService } from '@/api/storage';
import { TokenRefreshService } from '@/api/tokenRefresh';
import { foregroundCoordinator } from '@/core/foreground';
import { googleSignIn } from '@/platform/googleSignIn';
import { keyValueStore } from '@/platform/keyValueStore';
import { finish } from '@/testing/clock';
import { fakeNetwork, pathsOf, silence } from '@/testing/fakeNetwork';

import { AuthProvider, useAuth, useFeatureFlag } from './AuthProvider';

const anna = { user_id: 'anna', email: 'anna@example.com', created_at: '2026-01-01T00:00:00Z' };
/**
 * Used in two ways: saved as the session a phone already has, and served as the server's answer to
 * a sign-in.
 */
const reply = {
  access_token: 'anna-access',
  refresh_token: 'anna-refresh',
  token_type: 'bearer',
  expires_in: 3600,
  expires_at: '',
  user: anna,
  flags: { FAST: true },
};

/**
 * Stands for a record that belongs to one player. Tests store it and then see whether it has gone
 * with the session.
 */
const { DRAFT } = playerKeys('test', { DRAFT: '@draft' });

/**
 * Set when the provider subscribes, so it can be called only after the app has started.
 */
let changePushToken: () => void;
/**
 * No hook resets this, so a test that changes it must set it back to true at its end.
 */
let arePushesAllowed = true;
const notifications = {
  getNotificationPermissionStatus: async () => ({ granted: arePushesAllowed }),
  registerDevice: () => APIService.registerPushToken('push-1', 'android'),
  onTokenRefresh: (listener: () => void) => {
    changePushToken = listener;
    return () => {};
  },
  clearUserNotificationState: jest.fn(async () => {}),
};

const wrapper = ({ children }: { children: ReactNode }) => (
  <AuthProvider notifications={notifications}>{children}</AuthProvider>
);

/** The app as it stands once it knows whether someone is signed in. */
async function startApp() {
  // Both hooks are read in one render, so a flag and the session it belongs to are seen at the
  // same moment.
  const { result } = await renderHook(() => ({ ...useAuth(), fast: useFeatureFlag('FAST') }), {
    wrapper,
  });
  // Ready means only that the session is known: the requests of the start may still be under way,
  // and tests that count them wait for them on their own.
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  return result;
}

/**
 * Answers by path alone and returns the list of requests, which goes on growing as the app asks. A
 * later call in the same test takes over the answers.
 */
function serve(answer: (path: string) => Response | Promise<Response> = () => Response.json({})) {
  return fakeNetwork({ [CONFIG.API_BASE_URL]: ({ url }) => answer(new URL(url).pathname) });
}

let events: string[];
/**
 * Subscribed once for the whole file. The listeners read the variable events when they fire, so
 * they write to the fresh array that each test gets.
 */
const subscriptions = [
  AuthEventEmitter.onAuthSuccess(() => events.push('success')),
  AuthEventEmitter.onAuthCleared(() => events.push('cleared')),
];
afterAll(() => subscriptions.forEach((unsubscribe) => unsubscribe()));

beforeEach(() => {
  events = [];
  notifications.clearUserNotificationState.mockClear();
  sandboxDevice.reports.length = 0;
  // Otherwise an event soon after the same one in the previous test could be swallowed as a
  // repetition.
  AuthEventEmitter.resetDebounce();
});
afterEach(async () => {
  // Real time comes back first, as the clean-up below waits for storage and could hang on a fake
  // clock.
  jest.useRealTimers();
  TokenRefreshService.stopBackgroundRefresh();
  await StorageService.clearAuth('test');
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  jest.restoreAllMocks();
});

test('a stored session is there again, with its flags, its push token and its signal', async () => {
  await StorageService.saveAuthToken(reply);
  const requests = serve();
  const app = await startApp();

  expect(app.current).toMatchObject({ isAuthenticated: true, user: anna, fast: true });
  expect(events).toEqual(['success']);
  expect(AuthService.getAbortSignal().aborted).toBe(false);
  // The two requests of the start may go out in either order, hence the sort.
  await waitFor(() =>
    expect(pathsOf(requests).sort()).toEqual(['/api/app/open', '/api/push/register']),
  );

  // New flags replace the old ones and are not merged with them: FAST was true and is off once
  // only OTHER arrives.
  await act(() => AuthEventEmitter.emitFlagsUpdated({ OTHER: true }));
  expect(app.current).toMatchObject({ fast: false, flags: { OTHER: true } });
});

test('without a session nobody is asked for anything', async () => {
  const requests = serve();
  const app = await startApp();
  expect(app.current).toMatchObject({ isAuthenticated: false, user: null, flags: {} });

  // A changed push token and a return to the foreground would each give a signed-in app reason to
  // call the server; here the list must stay empty.
  await act(() => changePushToken());
  foregroundCoordinator.triggerForeground();
  expect(requests).toEqual([]);
  expect(events).toEqual([]);
});

test.each([true, false])(
  'a new push token is registered while pushes are allowed (%s), and the old one forgotten',
  async (isAllowed) => {
    await StorageService.saveAuthToken(reply);
    await StorageService.saveFcmToken('push-0');
    const requests = serve();
    // Pushes are off during the start, so that the start registers nothing itself. A registration
    // in the list can then come only from the changed token.
    arePushesAllowed = false;
    await startApp();
    arePushesAllowed = isAllowed;
    await act(() => changePushToken());
    // The stored push-0 must go in both cases, even when no new token takes its place.
    await waitFor(async () => expect(await StorageService.getFcmToken()).toBeNull());
    const registrations = isAllowed ? ['/api/push/register'] : [];
    await waitFor(() => expect(pathsOf(requests)).toEqual(['/api/app/open', ...registrations]));
    arePushesAllowed = true;
  },
);

test('a session that cannot be read leads to the sign-in, not to endless loading', async () => {
  expectConsoleError(/Failed to determine auth status/);
  jest.spyOn(StorageService, 'replayPendingSecureWrites').mockRejectedValue(new Error('Broken'));
  expect((await startApp()).current.isAuthenticated).toBe(false);
});

test('signing out tells the server in order, clears the device, then warns', async () => {
  expectConsoleError(/Backend logout failed/);
  await StorageService.saveAuthToken(reply);
  await StorageService.saveFcmToken('push-1');
  await StorageService.set(DRAFT, '{}');
  // Only the logout request fails. Unregistering the push token succeeds, so the warning at the
  // end is due to the logout alone.
  const requests = serve((path) =>
    Response.json({}, { status: path.endsWith('logout') ? 503 : 200 }),
  );
  const app = await startApp();
  // Waits for the two requests of the start, so that slice(2) below holds just those of the
  // sign-out.
  await waitFor(() => expect(requests).toHaveLength(2));

  const shownWhile: boolean[] = [];
  const alert = jest.spyOn(Alert, 'alert').mockImplementation((_title, _text, buttons) => {
    shownWhile.push(app.current.isAuthenticated);
    // Presses the alert's first button, as the player would.
    buttons?.[0]?.onPress?.();
  });
  await act(() => app.current.logout());

  expect(pathsOf(requests).slice(2)).toEqual(['/api/push/unregister', '/api/auth/logout']);
  expect(notifications.clearUserNotificationState).toHaveBeenCalledWith('anna');
  expect(app.current).toMatchObject({ isAuthenticated: false, user: null, flags: {} });
  // The session's tokens and the player's draft are gone, while the push token stays in the
  // storage, although the server was told to unregister it.
  expect(await StorageService.getRefreshToken()).toBeNull();
  expect(await StorageService.get(DRAFT)).toBeNull();
  expect(await StorageService.getFcmToken()).toBe('push-1');
  expect(events).toEqual(['success', 'cleared']);
  expect(alert).toHaveBeenCalledTimes(1);
  expect(alert.mock.calls[0]![0]).toBe('Logout Warning');
});

test('a sign-out goes on when one of its steps fails', async () => {
  expectConsoleError(/Logout failed/);
  await StorageService.saveAuthToken(reply);
  const requests = serve();
  const app = await startApp();
  // Set after the start, so that the sign-out is the one to meet the single failure.
  notifications.clearUserNotificationState.mockRejectedValueOnce(new Error('Broken'));
  const alert = jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _text, buttons) => buttons?.[0]?.onPress?.());
  await act(() => app.current.logout());

  // The failing step must not keep the later ones from running: the server is still told and the
  // tokens are still removed.
  expect(pathsOf(requests)).toContain('/api/auth/logout');
  expect(app.current.isAuthenticated).toBe(false);
  expect(await StorageService.getRefreshToken()).toBeNull();
  expect(alert.mock.calls[0]![0]).toBe('Logout Error');
});

test('a silent connection holds a sign-out up for seconds, not for minutes', async () => {
  expectConsoleError(/Backend logout failed/);
  await StorageService.saveAuthToken(reply);
  await StorageService.saveFcmToken('push-1');
  // No request is ever answered, not even those of the start, so startApp also shows that loading
  // doesn't wait for the server.
  serve(silence);
  const app = await startApp();
  jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _text, buttons) => buttons?.[0]?.onPress?.());
  // Switched on only once the app is ready, because startApp waits in real time. From here
  // Date.now follows the fake clock, and the difference below is simulated time that the test
  // doesn't spend.
  jest.useFakeTimers();
  const start = Date.now();
  await act(() => finish(app.current.logout()));
  expect(Date.now() - start).toBeLessThan(11_000);
  expect(app.current.isAuthenticated).toBe(false);
});

test('a session that the server ends leaves neither reminders nor records on the phone', async () => {
  await StorageService.saveAuthToken(reply);
  await StorageService.set(DRAFT, '{}');
  // The first request of the start already gets this answer, so the session ends without any
  // action of the player.
  serve(() => Response.json({ code: 'USER_NOT_FOUND' }, { status: 404 }));
  const { result } = await renderHook(useAuth, { wrapper });
  await waitFor(() => expect(events).toContain('cleared'));
  expect(result.current.isAuthenticated).toBe(false);
  // The player's id must still be known at this point, though the session is being cleared.
  expect(notifications.clearUserNotificationState).toHaveBeenCalledWith('anna');
  expect(await StorageService.get(DRAFT)).toBeNull();
});

describe('the reports forget the player', () => {
  // Returns a function that makes a new response at each call, as a response's body can be read
  // only once.
  const refuse = (status: number, code?: string) => () => Response.json({ code }, { status });
  const ask = () => act(() => APIService.getCurrentUser().catch(() => null));
  // Lists the services told to forget the player, in order. Some hear it as a reset and others as
  // a user id of null, so both count.
  const forgettings = () =>
    sandboxDevice.reports
      .filter(({ name, data }) => name === 'reset' || (name === 'setUserId' && data === null))
      .map(({ service }) => service);
  // One entry for each service: forgetting twice would give four entries and fail the comparison.
  const ONCE = ['firebase', 'product'];
  beforeAll(() => trackingDispatcher.registerProvider(firebaseAnalyticsProvider));

  // Signs in from the storage and waits for both requests of the start, so that the answers a test
  // serves next meet only its own calls.
  async function play() {
    await StorageService.saveAuthToken(reply);
    const requests = serve();
    const app = await renderHook(useAuth, { wrapper });
    await waitFor(() => expect(requests).toHaveLength(2));
    return app;
  }

  test.each([
    ['when the server revokes the session', refuse(401, 'TOKEN_INVALID'), ONCE],
    ['not for a refusal that keeps the session', refuse(401), []],
  ])('%s', async (_, answer, services) => {
    expectConsoleError(/token refresh failed/i);
    await play();
    serve(answer);
    await ask();
    expect(forgettings()).toEqual(services);
  });

  test('once when the account is gone and a sign-out follows', async () => {
    expectConsoleError(/Failed to get valid access token/);
    const { result } = await play();
    serve(refuse(404, 'USER_NOT_FOUND'));
    await ask();
    expect(forgettings()).toEqual(ONCE);
    // Without this the debounce could hide a second event, and the test would pass for the wrong
    // reason. The list has to stay the same even when the sign-out may announce itself again.
    AuthEventEmitter.resetDebounce();
    await act(() => result.current.logout());
    expect(forgettings()).toEqual(ONCE);
  });

  test('once at a sign-out, before the server is waited for', async () => {
    const { result } = await play();
    let meanwhile: string[] | undefined;
    serve(() => {
      // Keeps only what had been forgotten when the first request of the sign-out arrived; later
      // requests don't overwrite it.
      meanwhile ??= forgettings();
      return Response.json({});
    });
    await act(() => result.current.logout());
    expect([meanwhile, forgettings()]).toEqual([ONCE, ONCE]);
  });

  test('also while a crash has taken the screens away', async () => {
    // With the provider unmounted, no component is left to react, so the forgetting must not
    // depend on one.
    await (await play()).unmount();
    serve(refuse(404, 'USER_NOT_FOUND'));
    await ask();
    expect(forgettings()).toEqual(ONCE);
  });
});

test('whoever signs in inherits nothing from a session that lost its tokens', async () => {
  // A record without any tokens: the state left behind when a session has vanished without a
  // sign-out.
  await StorageService.set(DRAFT, '{}');
  serve(() => Response.json(reply));
  jest.spyOn(googleSignIn, 'signIn').mockResolvedValue();
  jest.spyOn(googleSignIn, 'getIdToken').mockResolvedValue('google-id');
  const app = await startApp();
  await act(() => app.current.login());
  expect(await StorageService.get(DRAFT)).toBeNull();
});

test('signing in says who it is, and why it failed', async () => {
  expectConsoleError(/Google authentication error/, /Login failed/);
  // The mark of a new user goes with the registration report expected at the end.
  serve(() => Response.json({ ...reply, is_new_user: true }));
  const app = await startApp();
  const names = () => sandboxDevice.reports.map(({ name }) => name);

  jest.spyOn(googleSignIn, 'signIn').mockRejectedValueOnce({ code: 'SIGN_IN_CANCELLED' });
  await act(() => expect(app.current.login()).rejects.toThrow('Google Sign-In was cancelled'));
  expect(app.current.isAuthenticated).toBe(false);
  // A cancelled sign-in is reported with its reason, besides being thrown to the caller.
  expect(sandboxDevice.reports.at(-1)).toMatchObject({
    name: 'sign_in_failed',
    data: { reason: 'cancelled' },
  });

  jest.spyOn(googleSignIn, 'signIn').mockResolvedValue();
  jest.spyOn(googleSignIn, 'getIdToken').mockResolvedValue('google-id');
  // Trouble from before the sign-in must not cover the first screen.
  await act(() => AuthEventEmitter.emitConnectivityError());
  await act(() => app.current.login());
  expect(app.current).toMatchObject({
    isAuthenticated: true,
    user: anna,
    fast: true,
    connectivityError: false,
  });
  // Other reports may stand between these and the order is free; only their presence is checked.
  expect(names()).toEqual(
    expect.arrayContaining(['identify', 'sign_in_completed', 'registration']),
  );
  // One success for two attempts: the cancelled one must not announce a session.
  expect(events).toEqual(['success']);
});

test('the connection is tried again when the network is back, and stays broken until it works', async () => {
  await StorageService.saveAuthToken(reply);
  serve();
  const app = await startApp();
  // Fails at each call until it is given an answer below, so the first return of the network finds
  // the server still out of reach.
  const refresh = jest.spyOn(TokenRefreshService, 'refreshToken').mockRejectedValue(new Error());
  await act(() => AuthEventEmitter.emitConnectivityError());
  await act(() => sandboxDevice.setNetwork({ isConnected: true }));
  expect(app.current).toMatchObject({ connectivityError: true, isRetryingConnection: false });

  refresh.mockResolvedValue(reply);
  await act(() => sandboxDevice.setNetwork({ isConnected: true }));
  // One refresh for each time the network came back: the failed one and the one that worked.
  expect(refresh).toHaveBeenCalledTimes(2);
  expect(app.current).toMatchObject({ connectivityError: false, isRetryingConnection: false });

  // A refresh that nobody waited for may find the way back first.
  await act(() => AuthEventEmitter.emitConnectivityError());
  expect(app.current.connectivityError).toBe(true);
  // Nothing is retried here: the event alone has to take the error off the screen.
  await act(() => AuthEventEmitter.emitConnectivityResolved());
  expect(app.current.connectivityError).toBe(false);
});
