import { AppState, type AppStateStatus } from 'react-native';

import { network } from '@/platform/network';
import { pass } from '@/testing/clock';

import { foregroundCoordinator } from './foreground';
import { LostCalls } from './LostCalls';
import { wait } from './timeLimit';

const setAppState = jest.mocked(AppState.addEventListener).mock.calls[0]?.[1] as (
  state: AppStateStatus,
) => void;
const online = { type: 'wifi', isConnected: true, isInternetReachable: true };

/** Notes at which second the server was looked for, and when everything was read again. */
function setUp() {
  jest.useFakeTimers({ now: 0 });
  const [looks, refreshes]: [number[], number[]] = [[], []];
  const server = { isUp: true, answersIn: 0 };
  let tellNetwork = (_state: typeof online) => {};
  jest.spyOn(network, 'onChange').mockImplementation((listener) => {
    tellNetwork = listener;
    return () => {};
  });
  const lostCalls = new LostCalls({
    isAnswering: async () => {
      looks.push(Date.now() / 1000);
      if (server.answersIn) await wait(server.answersIn);
      return server.isUp;
    },
  });
  lostCalls.start();
  const onRefresh = (handler: () => void) =>
    foregroundCoordinator.onRefresh(() => {
      refreshes.push(Date.now() / 1000);
      handler();
    }, 2);
  return { lostCalls, server, looks, refreshes, onRefresh, comeOnline: () => tellNetwork(online) };
}

let end = () => {};
afterEach(() => end());

test('any number of calls that got no answer bring one refresh, once the server answers', async () => {
  const { lostCalls, server, looks, refreshes, onRefresh, comeOnline } = setUp();
  end = onRefresh(() => {});
  await pass(600_000);
  expect(looks).toEqual([]);

  server.isUp = false;
  lostCalls.note();
  await pass(1000);
  lostCalls.note();
  await pass(92_000);
  expect(looks.splice(0)).toEqual([603, 609, 621, 645, 675]);
  expect(refreshes).toEqual([]);
  server.isUp = true;
  comeOnline();
  await pass(600_000);
  expect(refreshes.splice(0)).toEqual([693.1]);
  expect(looks.splice(0)).toHaveLength(1);

  server.isUp = false;
  lostCalls.note();
  await pass(100_000);
  server.isUp = true;
  foregroundCoordinator.triggerForeground();
  lostCalls.note();
  await pass(3000);
  expect(refreshes).toEqual([1393, 1396]);
});

test('a call that is lost at each refresh makes the pauses grow, and another day begins anew', async () => {
  const { lostCalls, refreshes, onRefresh } = setUp();
  let isBroken = true;
  end = onRefresh(() => isBroken && lostCalls.note());
  lostCalls.note();
  await pass(570_000);
  expect(refreshes.splice(0)).toEqual([3, 9, 21, 45, 93, 189, 309, 429, 549]);
  isBroken = false;
  await pass(600_000);
  expect(refreshes.splice(0)).toEqual([669]);
  lostCalls.note();
  await pass(3000);
  expect(refreshes).toEqual([1173]);
});

test('a return reads everything once, whether a look was due or under way', async () => {
  const { lostCalls, server, refreshes, onRefresh, comeOnline } = setUp();
  end = onRefresh(() => {});
  lostCalls.note();
  setAppState('background');
  comeOnline();
  setAppState('active');
  await pass(10_000);
  expect(refreshes.splice(0)).toEqual([0]);

  server.answersIn = 5000;
  lostCalls.note();
  await pass(4000);
  setAppState('background');
  setAppState('active');
  await pass(10_000);
  expect(refreshes).toEqual([14]);
});
