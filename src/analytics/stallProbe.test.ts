/*
 * Checks the event loop probe with a clock of its own beside Jest's fake timers. Each timer step
 * is 50 ms, while the injected clock moves by the gap under test, so a stall is played without
 * waiting for one.
 */
import { measureEventLoopStalls } from './stallProbe';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Lets the probe's ticks come so many milliseconds apart. */
function probe(gaps: number[]) {
  let time = 0;
  const onReport = jest.fn();
  const handle = measureEventLoopStalls(onReport, { now: () => time });
  for (const gap of gaps) {
    time += gap;
    jest.advanceTimersByTime(50);
  }
  return { ...handle, onReport };
}

const calm = (ticks: number) => Array<number>(ticks).fill(50);
const WHOLE = { durationMs: 4000, cancelled: false, suspectSuspend: false };

// Calm: 80 gaps of 50 make 4000 ms, and the last ten come after the end. Stall: 100 + 170 + 30 +
// 74 × 50 is 4000 in 77 ticks, and the lag of 120 is 170 − 50.
test.each([
  ['calm', calm(90), { ...WHOLE, ticks: 80, maxGapMs: 50, totalLagMs: 0 }],
  ['a stall', [100, 170, 30, ...calm(74)], { ...WHOLE, ticks: 77, maxGapMs: 170, totalLagMs: 120 }],
  [
    'a sleeping device',
    [50, 30_001, 50],
    {
      durationMs: 30_051,
      cancelled: true,
      suspectSuspend: true,
      ticks: 1,
      maxGapMs: 50,
      totalLagMs: 0,
    },
  ],
])('%s gives one report, and leaves no timer', (_, gaps, report) => {
  const { flush, onReport } = probe(gaps);
  expect(jest.getTimerCount()).toBe(0);
  flush();
  expect(onReport.mock.calls).toEqual([[report]]);
});

test.each([
  ['flush', [[{ ticks: 2, durationMs: 100, cancelled: true, suspectSuspend: false }]]],
  ['cancel', []],
] as const)('%s ends it early', (ending, reports) => {
  // Two calm ticks are 100 ms, well before the end. The second `flush` must add no report after
  // either ending.
  const handle = probe(calm(2));
  handle[ending]();
  handle.flush();
  expect(handle.onReport.mock.calls).toMatchObject(reports);
  expect(jest.getTimerCount()).toBe(0);
});
