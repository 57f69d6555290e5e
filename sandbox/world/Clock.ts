/** The server's own time. The controls can move it, so that tokens, rewards and timers come due. */
export class Clock {
  private offset = 0;

  now(): number {
    return Date.now() + this.offset;
  }

  iso(offsetMs = 0): string {
    return new Date(this.now() + offsetMs).toISOString();
  }

  advance(ms: number): void {
    this.offset += ms;
  }

  reset(): void {
    this.offset = 0;
  }
}
