export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Tells `work` when the time is up, and leaves it to `work` to give up then. */
export async function withTimeLimit<T>(
  ms: number,
  work: (timeIsUp: AbortSignal) => Promise<T>,
): Promise<T> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), ms);
  try {
    return await work(abort.signal);
  } finally {
    clearTimeout(timer);
  }
}

/** Stops waiting when the time is up; `work` itself goes on. */
export const waitAtMost = (ms: number, work: Promise<void>): Promise<void> =>
  withTimeLimit(ms, (timeIsUp) =>
    Promise.race([
      work,
      new Promise<void>((end) => timeIsUp.addEventListener('abort', () => end())),
    ]),
  );
