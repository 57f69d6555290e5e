import { act } from '@testing-library/react-native';

/** Runs waits on the fake clock, and encryption, which no fake clock moves, in its own time. */
export async function finish<T>(work: Promise<T>): Promise<T> {
  let done = false;
  const end = () => void (done = true);
  work.then(end, end);
  while (!done) await jest.advanceTimersByTimeAsync(10);
  return work;
}

/** Lets time pass on the fake clock, and React draw what happens meanwhile. */
export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/**
 * For a test in which much moves at once, like confetti. Reanimated's own stand-in draws a frame
 * every millisecond, which keeps the fake clock busy for a minute.
 */
export function drawFewFrames(): void {
  // Loaded later, it would put its stand-in back.
  require('react-native-reanimated');
  jest
    .spyOn(globalThis, 'requestAnimationFrame')
    .mockImplementation((draw) => Number(setTimeout(() => draw(performance.now()), 100)));
}
