/*
 * Checks the countdown against a faked clock: its format, when it completes, and that it announces
 * each moment once.
 */
import { renderHook } from '@testing-library/react-native';

import { pass } from '@/testing/clock';

import { useCountdownTimer } from './useCountdownTimer';

const NOW = Date.parse('2030-01-01T00:00:00Z');
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();
const wait = (seconds: number) => pass(seconds * 1000);

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

/**
 * The hook gets a new callback on every render, so a repeated announcement would show up in the
 * count of calls.
 */
const start = async (target: string | Date | null, onComplete = jest.fn()) => ({
  onComplete,
  ...(await renderHook(
    ({ to }: { to: typeof target }) => useCountdownTimer(to, () => onComplete()),
    {
      initialProps: { to: target },
    },
  )),
});

test('counts hours beyond a day and completes once for each target', async () => {
  const { result, rerender, onComplete } = await start(inSeconds(36 * 3600 + 5));
  expect(result.current).toMatchObject({ formatted: '36:00:05', hours: 36, isComplete: false });

  await rerender({ to: inSeconds(2.5) });
  expect(result.current.formatted).toBe('00:00:02');
  await wait(2);
  // Seconds are rounded down: with 0.5 s left it reads zero but is not complete until the next
  // tick.
  expect(result.current).toMatchObject({ formatted: '00:00:00', isComplete: false });
  expect(onComplete).not.toHaveBeenCalled();
  await wait(1);
  expect(result.current.isComplete).toBe(true);
  await wait(10);
  // The same moment as a Date instead of a string must not be announced again.
  await rerender({ to: new Date(inSeconds(2.5)) });
  expect(onComplete).toHaveBeenCalledTimes(1);

  // Long after the last tick, a new target counts from the present time.
  await rerender({ to: inSeconds(20) });
  // 2 + 1 + 10 = 13 seconds have passed, which leaves 7 of the 20.
  expect(result.current.formatted).toBe('00:00:07');
  await wait(7);
  expect(onComplete).toHaveBeenCalledTimes(2);
});

// Without a usable moment, or with one already past, it is complete from the first render and
// still announces it once.
test.each([null, '', 'soon', inSeconds(-5)])(
  'with the target %j it is complete',
  async (target) => {
    const { result, onComplete } = await start(target);
    expect(result.current).toMatchObject({ formatted: '00:00:00', isComplete: true });
    expect(onComplete).toHaveBeenCalledTimes(1);
  },
);
