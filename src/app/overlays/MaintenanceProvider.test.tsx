/*
 * Runs MaintenanceProvider against a fake network whose health answer each test swaps as it goes.
 * A maintenance event stands for a failed request; it makes the provider look at the health
 * endpoint, and that answer decides about the notice. The tests cover this decision, the retry
 * countdown, the end of the notice without a press, and the keyboard and Back button beneath it.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen, userEvent } from '@testing-library/react-native';
import { useEffect } from 'react';
import { BackHandler, DeviceEventEmitter, Keyboard } from 'react-native';

import { AuthEventEmitter } from '@/api/authEvents';
import { failover } from '@/api/failover';
import { takeBack } from '@/core/backButton';
import { foregroundCoordinator } from '@/core/foreground';
import { LostCalls } from '@/core/LostCalls';
import { navigationRef } from '@/core/navigation';
import { pass } from '@/testing/clock';
import { fakeNetwork, silence, unreachable } from '@/testing/fakeNetwork';
import { Text } from '@/ui/Text';

import { MaintenanceProvider } from './MaintenanceProvider';

const healthy = () => Response.json({ status: 'ok' });
const down = () => Response.json({}, { status: 503 });
/**
 * Answers with status 200 but a web page, as the sign-in page of a public network does, so the
 * status alone can't prove health.
 */
const portal = () => new Response('<html>', { headers: { 'content-type': 'text/html' } });
let health: () => Response | Promise<Response>;

const notice = () => screen.queryByText('Under maintenance');

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
  // The arrow reads health at each request, so a later assignment takes effect at once.
  fakeNetwork({ 'http://localhost:8000': () => health() });
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('only the health endpoint decides whether the notice shows', async () => {
  health = healthy;
  await render(
    <MaintenanceProvider>
      <Text>The app</Text>
    </MaintenanceProvider>,
  );
  // Stands for any request of the app that met maintenance.
  const failRequest = () => act(async () => AuthEventEmitter.emitMaintenanceRequired());
  await failRequest();
  expect(notice()).toBeNull();

  health = down;
  await failRequest();
  await pass(0);
  expect(notice()).not.toBeNull();
  // The loop assigns to the shared health variable itself. Neither no connection nor a foreign
  // page shows that maintenance is over, so the notice stays.
  for (health of [unreachable, portal]) {
    await failRequest();
    await pass(0);
    expect(notice()).not.toBeNull();
  }
});

test('a retry waits 15 seconds for the next one, and refreshes the app when the server is back', async () => {
  const user = userEvent.setup({ advanceTimers: jest.advanceTimersByTime });
  const refresh = jest.fn();
  const unsubscribe = foregroundCoordinator.onForeground(refresh, 2);
  health = down;
  await render(<MaintenanceProvider>{null}</MaintenanceProvider>);
  await pass(0);

  await user.press(screen.getByText('Retry'));
  await pass(0);
  expect(screen.getByText(/Still under maintenance/)).toBeTruthy();
  expect(screen.getByText('Retry (15)')).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Retry' })).toBeDisabled();
  // Goes second by second, so that each tick of the countdown can render and set the next.
  for (let second = 0; second < 15; second++) await pass(1000);

  health = healthy;
  await user.press(screen.getByText('Retry'));
  await pass(0);
  expect(notice()).toBeNull();
  // The return of the server reaches foreground listeners as if the app had come back to the
  // front.
  expect(refresh).toHaveBeenCalledTimes(1);
  unsubscribe();
});

test.each([
  ['is lost', unreachable, 0],
  ['hangs', silence, 10_000],
])('the notice ends with the maintenance, also if its own look %s', async (_, look, takes) => {
  const lostCalls = new LostCalls(failover);
  lostCalls.start();
  const unsubscribe = AuthEventEmitter.onCallLost(lostCalls.note);
  const probe = jest.fn(portal);
  health = probe;
  await render(<MaintenanceProvider>{null}</MaintenanceProvider>);
  await pass(60_000);
  // One look in a minute: without a notice the provider doesn't keep asking.
  expect(probe).toHaveBeenCalledTimes(1);

  health = down;
  await act(async () => AuthEventEmitter.emitMaintenanceRequired());
  await pass(0);
  // The first look finds the server well, the second fails in the way under test, and later ones
  // are healthy again.
  const answers = [healthy, look];
  health = () => (answers.shift() ?? healthy)();
  await pass(3000);
  // Both answers were used up within three seconds.
  expect(answers).toEqual([]);
  // A lost look fails at once, a hanging one after ten seconds. The notice outlasts either, and a
  // further look within six seconds ends it.
  await pass(takes);
  expect(notice()).not.toBeNull();
  await pass(6000);
  expect(notice()).toBeNull();
  unsubscribe();
});

test('under the notice the keyboard closes, and Back leaves the app instead of a screen', async () => {
  // Replaced, so that the press is only counted.
  const leaveApp = jest.spyOn(BackHandler, 'exitApp').mockImplementation(() => {});
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss');
  const stepBack = jest.fn();
  const Stack = createNativeStackNavigator();
  const Matches = () => null;
  /** Takes Back for itself, as it opens. */
  function Reel() {
    // Reel mounts after the notice has appeared, so it takes Back later than the notice does.
    useEffect(() => takeBack(stepBack), []);
    return null;
  }
  health = healthy;
  await render(
    <MaintenanceProvider>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen name="MainTabs" component={Matches} />
          <Stack.Screen name="ChatDetail" component={Reel} />
        </Stack.Navigator>
      </NavigationContainer>
    </MaintenanceProvider>,
  );
  const pressBack = () => act(() => DeviceEventEmitter.emit('hardwareBackPress', {}));
  await pass(0);

  health = down;
  await act(async () => AuthEventEmitter.emitMaintenanceRequired());
  await pass(0);
  expect(closeKeyboard).toHaveBeenCalled();
  // What was under way may still open a screen.
  await act(() => navigationRef.navigate('ChatDetail', { characterId: 'luna' }));
  // The notice must win although Reel was the last to take Back.
  await pressBack();
  expect(leaveApp).toHaveBeenCalledTimes(1);
  expect(stepBack).not.toHaveBeenCalled();

  health = healthy;
  // The same event now finds a healthy server, which removes the notice.
  await act(async () => AuthEventEmitter.emitMaintenanceRequired());
  await pass(0);
  await pressBack();
  // Back belongs to Reel again, and the count of exits stays at one.
  expect(stepBack).toHaveBeenCalled();
  expect(leaveApp).toHaveBeenCalledTimes(1);
});
