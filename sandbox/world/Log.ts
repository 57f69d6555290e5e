const KEPT = 1000;

/** The latest entries of a kind, for tests and curious people to read. */
export class Log<Entry> {
  private kept: Entry[] = [];

  add(entry: Entry): void {
    this.kept = [...this.kept, entry].slice(-KEPT);
  }

  entries(): Entry[] {
    return this.kept;
  }
}
