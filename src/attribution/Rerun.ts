/** Runs one pass at a time. However often it is asked during a pass, one more follows. */
export class Rerun {
  private isRunning = false;
  private isRequested = false;

  constructor(private readonly pass: () => Promise<void>) {}

  /** Returns at once when a pass is under way. */
  async run(): Promise<void> {
    this.isRequested = true;
    if (this.isRunning) return;
    this.isRunning = true;
    try {
      while (this.isRequested) {
        this.isRequested = false;
        await this.pass();
      }
    } finally {
      this.isRunning = false;
    }
  }
}
