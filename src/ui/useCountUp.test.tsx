/*
 * Runs the count on fake time and checks its values, its animating flag and how often it
 * completes. One hook instance serves all the steps, so each start or reset also tests leaving the
 * one before.
 */
import { act, renderHook } from '@testing-library/react-native';

import { pass } from '@/testing/clock';

import { useCountUp } from './useCountUp';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('runs to the exact value, and an abandoned count never completes', async () => {
  const onComplete = jest.fn();
  const { result } = await renderHook(() => useCountUp(5, { delay: 200, onComplete }));
  const start = (from: number, to: number) =>
    act(async () => result.current.startAnimation(from, to));
  const shown = () => [result.current.value, result.current.isAnimating];

  await start(0, 100);
  // 200 ms are delay, so about 400 of 1000 ms have run: 1 − 0.6³ puts the value near 78.
  await pass(600);
  const [halfway] = shown();
  expect(halfway).toBeGreaterThan(50);
  expect(halfway).toBeLessThan(100);

  await start(100, 0.5);
  await pass(100);
  expect(shown()).toEqual([100, true]);
  await pass(2000);
  expect(shown()).toEqual([0.5, false]);
  expect(onComplete).toHaveBeenCalledTimes(1);

  await start(0, 100);
  await pass(600);
  await act(async () => result.current.reset(7));
  await pass(2000);
  expect(shown()).toEqual([7, false]);

  await start(0, 100);
  // Equal ends abandon the running count and complete nothing.
  await start(9, 9);
  await pass(2000);
  expect(shown()).toEqual([9, false]);
  expect(onComplete).toHaveBeenCalledTimes(1);
});
