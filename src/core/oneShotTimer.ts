/** A timer that is pending at most once: starting it again replaces the earlier start. */
export class OneShotTimer {
  private id: ReturnType<typeof setTimeout> | null = null;

  get isPending(): boolean {
    return this.id !== null;
  }

  start(delayMs: number, callback: () => void): void {
    this.stop();
    this.id = setTimeout(() => {
      this.id = null;
      callback();
    }, delayMs);
  }

  stop(): void {
    if (this.id !== null) clearTimeout(this.id);
    this.id = null;
  }
}
