import { foregroundCoordinator } from '@/core/foreground';
import { hasElapsed } from '@/core/hasElapsed';
import { Poll } from '@/core/Poll';

const FOREGROUND_DEBOUNCE_MS = 5000;

/** Reads at once, then at every interval while the app is in front, and on a return to it. */
export class FeedPoll {
  private lastReadAt = -Infinity;
  private hasFailed = false;
  private readonly poll: Poll;

  /** `read` tells whether all has come. */
  constructor(read: () => Promise<boolean>, intervalMs: () => number) {
    this.poll = new Poll(
      async () => {
        this.lastReadAt = Date.now();
        this.hasFailed = false;
        this.hasFailed = !(await read());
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
        const isRecent = !hasElapsed(FOREGROUND_DEBOUNCE_MS, this.lastReadAt);
        if (!isRecent || this.hasFailed) this.poll.soon(0);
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
