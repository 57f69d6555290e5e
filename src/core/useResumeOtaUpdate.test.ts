/*
 * Drives the hook through changes of the app's state, with the update service replaced by spies
 * and time by a fake clock. The tests cover when it checks, how a found update leads to a restart,
 * and how a failed attempt gives the screen back.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { updates } from '@/platform/updates';
import { pass } from '@/testing/clock';

import { useResumeOtaUpdate } from './useResumeOtaUpdate';

const check = jest.spyOn(updates, 'check');
const download = jest.spyOn(updates, 'download');
/**
 * Cleared and not reset before each test, since a reset would drop this resolved value.
 */
const reload = jest.spyOn(updates, 'reload').mockResolvedValue();

const goTo = (...states: AppStateStatus[]) =>
  act(async () => {
    // Takes the listener registered last, as earlier tests may have left theirs in the mock's
    // calls.
    const listeners = jest.mocked(AppState.addEventListener).mock.calls.map(([, listen]) => listen);
    for (const state of states) {
      // Set before the listener runs, so that code reading `currentState` agrees with the state it
      // is told.
      AppState.currentState = state;
      listeners.at(-1)?.(state);
    }
  });

beforeEach(() => {
  jest.useFakeTimers();
  check.mockReset().mockResolvedValue(false);
  download.mockReset().mockResolvedValue(true);
  reload.mockClear();
});
afterEach(() => jest.useRealTimers());

test('it asks on a return from the background, at most once a minute', async () => {
  await renderHook(() => useResumeOtaUpdate());
  // Passing through 'inactive' alone doesn't count as having been away.
  await goTo('inactive', 'active');
  expect(check).toHaveBeenCalledTimes(0);
  await goTo('background', 'active');
  expect(check).toHaveBeenCalledTimes(1);
  await pass(30_000);
  await goTo('background', 'active');
  expect(check).toHaveBeenCalledTimes(1);
  // 30 s and 30 s make exactly one minute since the first check, which is enough for the next.
  await pass(30_000);
  await goTo('background', 'active');
  expect(check).toHaveBeenCalledTimes(2);
});

test('an update shows the overlay and restarts the app', async () => {
  check.mockResolvedValue(true);
  const { result } = await renderHook(() => useResumeOtaUpdate());
  await goTo('background', 'active');
  expect(result.current).toMatchObject({ showResumeOverlay: true, resumePhase: 'downloading' });
  await pass(1000);
  expect(result.current.resumePhase).toBe('updating');
  await pass(1500);
  expect(reload).toHaveBeenCalledTimes(1);
});

// The first download never settles, so a time limit has to end it; in the second case the user
// leaves after one second, before the restart is due.
test.each([
  ['a download that takes too long', 31_000, () => download.mockReturnValue(new Promise(() => {}))],
  [
    'a user who leaves again',
    5000,
    () => setTimeout(() => (AppState.currentState = 'background'), 1000),
  ],
])('%s ends in the running app, without the overlay', async (_case, waitMs, arrange) => {
  check.mockResolvedValue(true);
  arrange();
  const { result } = await renderHook(() => useResumeOtaUpdate());
  await goTo('background', 'active');
  await pass(waitMs);
  expect(result.current).toMatchObject({ showResumeOverlay: false, resumePhase: 'checking' });
  expect(reload).not.toHaveBeenCalled();
});
