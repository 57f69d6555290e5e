export interface EventLoopStallReport {
  maxGapMs: number;
  /** How much too late the ticks came that were more than one interval late. */
  totalLagMs: number;
  ticks: number;
  durationMs: number;
  /** It ended before its time. */
  cancelled: boolean;
  suspectSuspend: boolean;
}

interface Options {
  intervalMs?: number;
  durationMs?: number;
  /** A longer gap is no stall: the app was suspended. */
  suspendSanityMs?: number;
  now?: () => number;
}

/**
 * Watches for a moment how promptly the script thread runs its timers, and reports once. A tool for
 * hunting a stall: the app doesn't start it. `flush` ends it with a report, `cancel` without.
 */
export function measureEventLoopStalls(
  onReport: (report: EventLoopStallReport) => void,
  {
    intervalMs = 50,
    durationMs = 4000,
    suspendSanityMs = 30_000,
    now = () => performance.now(),
  }: Options = {},
): { flush(): void; cancel(): void } {
  const start = now();
  const seen = { maxGapMs: 0, totalLagMs: 0, ticks: 0 };
  let last = start;
  let isDone = false;

  const timer = setInterval(() => {
    const time = now();
    const gap = time - last;
    last = time;
    if (gap > suspendSanityMs) return report({ cancelled: true, suspectSuspend: true });
    seen.ticks += 1;
    seen.maxGapMs = Math.max(seen.maxGapMs, gap);
    if (gap > 2 * intervalMs) seen.totalLagMs += gap - intervalMs;
    if (time - start >= durationMs) report({ cancelled: false, suspectSuspend: false });
  }, intervalMs);

  function cancel(): void {
    isDone = true;
    clearInterval(timer);
  }

  function report(ending: Pick<EventLoopStallReport, 'cancelled' | 'suspectSuspend'>): void {
    if (isDone) return;
    cancel();
    onReport({ ...seen, durationMs: now() - start, ...ending });
  }

  return { flush: () => report({ cancelled: true, suspectSuspend: false }), cancel };
}
