/** The app's timers. They stand still while another activity is in front (JavaTimerManager.kt). */
export class Timers {
  private readonly running = new Map<number, NodeJS.Timeout>();
  private readonly due = new Map<number, () => void>();
  private isHeld = false;
  private lastId = 0;

  start(run: () => void, delay = 0, isRepeated = false): number {
    const id = ++this.lastId;
    const fire = () => {
      if (!isRepeated) this.running.delete(id);
      run();
    };
    const tick = () => void (this.isHeld ? this.due.set(id, fire) : fire());
    // Node takes a longer time for none.
    const time = Math.min(delay, 2 ** 31 - 1);
    this.running.set(id, isRepeated ? setInterval(tick, time) : setTimeout(tick, time));
    return id;
  }

  clear(id: number): void {
    clearTimeout(this.running.get(id));
    this.running.delete(id);
    this.due.delete(id);
  }

  hold(): void {
    this.isHeld = true;
  }

  release(): void {
    this.isHeld = false;
    for (const [id, fire] of this.due) {
      this.due.delete(id);
      fire();
    }
  }

  stop(): void {
    this.hold();
    this.running.forEach((timer) => clearTimeout(timer));
  }
}
