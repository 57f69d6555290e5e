const ETAG_CACHE_MAX_ENTRIES = 50;

interface EtagEntry {
  etag: string;
  /** The reply body as the server sent it. */
  data: unknown;
  /** It holds only what was new at the time, not the whole. */
  isIncrement: boolean;
}

/** The last replies of the reads that are polled, the longest unused dropped first. */
export class EtagCache {
  private readonly entries = new Map<string, EtagEntry>();

  /** Reading counts as a use. */
  get(key: string): EtagEntry | undefined {
    const entry = this.entries.get(key);
    if (entry) this.set(key, entry);
    return entry;
  }

  set(key: string, entry: EtagEntry): void {
    this.entries.delete(key);
    this.entries.set(key, entry);
    if (this.entries.size > ETAG_CACHE_MAX_ENTRIES) {
      const [oldest] = this.entries.keys();
      this.entries.delete(oldest!);
    }
  }
}
