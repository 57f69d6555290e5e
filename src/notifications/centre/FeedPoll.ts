import { foregroundCoordinator } from '@/core/foreground';
import { hasElapsed } from '@/core/hasElapsed';
import { Poll } from '@/core/Poll';

const FOREGROUND_DEBOUNCE_MS = 5000;

/** Reads at once, then at every interval while the app is in front, and on a return to it. */
export class FeedPoll {
  private lastReadAt = -Infinity;
  private readonly poll: Poll;

  constructor(read: () => Promise<void>, intervalMs: () => number) {
    this.poll = new Poll(
      () => {
        this.lastReadAt = Date.now();
        return read();
      },
      () => Math.max(0, intervalMs() - Math.abs(Date.now() - this.lastReadAt)),
    );
  }

  /** Returns the function that stops it. */
  start(): () => void {
    this.poll.open();
    const subscriptions = [
      foregroundCoordinator.onRefresh(() => {
        this.poll.open();
        if (hasElapsed(FOREGROUND_DEBOUNCE_MS, this.lastReadAt)) this.poll.soon(0);
      }, 2),
      foregroundCoordinator.onBackground(() => this.poll.close()),
    ];
    return () => {
      this.poll.close();
      subscriptions.forEach((end) => end());
    };
  }

  /** For when the interval may have changed. */
  reschedule(): void {
    this.poll.reschedule();
  }
}
