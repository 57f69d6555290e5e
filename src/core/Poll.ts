import { OneShotTimer } from './oneShotTimer';

const SOON_MS = 100;

/**
 * Looks for something again and again, one look at a time. When the next one is due is asked anew each
 * time; while nothing is due there is no timer.
 */
export class Poll {
  private readonly timer = new OneShotTimer();
  private isOpen = false;
  private isLooking = false;
  private urgent: number | null = null;
  private failures = 0;

  constructor(
    private readonly look: () => Promise<void>,
    /** Milliseconds from now, or null when nothing is due. The failures are those in a row. */
    private readonly nextDelay: (failures: number) => number | null,
  ) {}

  /** The failures before it no longer count. */
  open(): void {
    this.isOpen = true;
    this.failures = 0;
    this.reschedule();
  }

  /** A look that is under way ends without another. */
  close(): void {
    this.isOpen = false;
    this.urgent = null;
    this.timer.stop();
  }

  /** For whenever something else may be due than before. */
  reschedule(): void {
    if (!this.isOpen || this.isLooking) return;
    const delay = this.urgent ?? this.nextDelay(this.failures);
    if (delay === null) this.timer.stop();
    else this.timer.start(delay, () => void this.run());
  }

  /** For whenever something may be due where nothing was. It puts off no look. */
  wake(): void {
    if (!this.timer.isPending) this.reschedule();
  }

  /** Whatever is due, there is a reason to look now. */
  soon(delay = SOON_MS): void {
    this.urgent = delay;
    this.reschedule();
  }

  private async run(): Promise<void> {
    this.isLooking = true;
    this.urgent = null;
    try {
      await this.look();
      this.failures = 0;
    } catch {
      this.failures += 1;
    }
    this.isLooking = false;
    this.reschedule();
  }
}
