import { act, render, screen, userEvent } from '@testing-library/react-native';

import { AuthEventEmitter } from '@/api/authEvents';
import { foregroundCoordinator } from '@/core/foreground';
import { pass } from '@/testing/clock';
import { fakeNetwork, unreachable } from '@/testing/fakeNetwork';
import { Text } from '@/ui/Text';

import { MaintenanceProvider } from './MaintenanceProvider';

const healthy = () => Response.json({ status: 'ok' });
const down = () => Response.json({}, { status: 503 });
const portal = () => new Response('<html>', { headers: { 'content-type': 'text/html' } });
let health: () => Response;

const notice = () => screen.queryByText('Under maintenance');

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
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
  const failRequest = () => act(async () => AuthEventEmitter.emitMaintenanceRequired());
  await failRequest();
  expect(notice()).toBeNull();

  health = down;
  await failRequest();
  await pass(0);
  expect(notice()).not.toBeNull();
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
  for (let second = 0; second < 15; second++) await pass(1000);

  health = healthy;
  await user.press(screen.getByText('Retry'));
  await pass(0);
  expect(notice()).toBeNull();
  expect(refresh).toHaveBeenCalledTimes(1);
  unsubscribe();
});
