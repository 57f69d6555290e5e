/*
 * Puts a map in memory in front of the key-value store. Writes and removals change the map first
 * and the store second; reads ask the map and go to the store only on a miss. Subclasses use the
 * protected methods, which pass failures on, while `get` and `remove` log them.
 */
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

/** The key-value store behind a memory of what passed through here. */
export class CachedStore {
  protected readonly cache = new Map<string, string>();
  /**
   * Counts changes to all keys together, so a read in flight may be repeated because of another
   * key, which costs one more lookup.
   */
  private changes = 0;

  getCached(key: string): string | null {
    return this.cache.get(key) ?? null;
  }

  setCache(key: string, value: string): void {
    this.changes += 1;
    this.cache.set(key, value);
  }

  invalidateCache(key: string): void {
    this.changes += 1;
    this.cache.delete(key);
  }

  async get(key: string): Promise<string | null> {
    try {
      return await this.read(key);
    } catch (error) {
      logger.error(`Failed to get storage key ${key}:`, error);
      return null;
    }
  }

  /** Fails when the store does; this process remembers the value all the same. */
  async set(key: string, value: string): Promise<void> {
    try {
      await this.write(key, value);
    } catch (error) {
      logger.error(`Failed to set storage key ${key}:`, error);
      throw error;
    }
  }

  async remove(key: string): Promise<void> {
    this.invalidateCache(key);
    try {
      await keyValueStore.remove(key);
    } catch (error) {
      logger.error(`Failed to remove storage key ${key}:`, error);
    }
  }

  protected async read(key: string): Promise<string | null> {
    const cached = this.getCached(key);
    if (cached !== null) return cached;
    // If this is 4 and a `set` of the key makes it 5 during the wait, the old answer is dropped
    // and the next round finds the new value in the map.
    const changes = this.changes;
    const stored = await keyValueStore.get(key);
    // The store may have answered with what has been replaced or removed since.
    if (changes !== this.changes) return this.read(key);
    // Bypasses `setCache`: filling the map is no change, and counting it would make parallel reads
    // repeat.
    if (stored !== null) this.cache.set(key, stored);
    return stored;
  }

  protected async removeMany(keys: readonly string[]): Promise<void> {
    keys.forEach((key) => this.invalidateCache(key));
    if (keys.length > 0) await keyValueStore.removeMany(keys);
  }

  protected async write(key: string, value: string): Promise<void> {
    this.setCache(key, value);
    await keyValueStore.set(key, value);
  }
}
