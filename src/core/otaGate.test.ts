/*
 * Takes the gate through one whole update on a fake clock, with check, download and reload
 * stubbed. The module's hasStarted is never set back, so only the first hook mounted here can
 * start an update.
 */
import { renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { updates } from '@/platform/updates';
import { pass } from '@/testing/clock';

import { useOtaUpdateGate } from './otaGate';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the first screen of a process downloads an update and restarts, a later one goes straight on', async () => {
  AppState.currentState = 'active';
  const check = jest.spyOn(updates, 'check').mockResolvedValue(true);
  jest
    .spyOn(updates, 'download')
    .mockImplementation(() => new Promise((resolve) => setTimeout(() => resolve(true), 1000)));
  const reload = jest.spyOn(updates, 'reload').mockResolvedValue();

  const first = await renderHook(useOtaUpdateGate);
  await pass(500);
  expect(first.result.current).toBe('downloading');
  const second = await renderHook(useOtaUpdateGate);
  expect(second.result.current).toBe('done');

  await pass(1000);
  expect(first.result.current).toBe('updating');
  // The download took 1 s, and drainAndReload holds the restart until 2 s after its start.
  expect(reload).not.toHaveBeenCalled();
  // The update goes on without its screen.
  await first.unmount();
  await pass(1000);
  expect(reload).toHaveBeenCalledTimes(1);
  expect(check).toHaveBeenCalledTimes(1);
});
