/*
 * Keeps the referrer record in memory, loads it from the store on first use and writes each change
 * back. A failed write is only logged; the record stays marked as dirty until a later
 * `persistIfDirty` gets it through.
 */
import { logger } from '@/core/logger';
import type { KeyValueStore } from '@/platform/keyValueStore.types';

import type { InstallReferrerRecord } from '../types';

import { initialRecord, normalizeRecord } from './record';

export const PLAY_INSTALL_REFERRER_KEY = '@play_install_referrer';

/** The record in memory is the truth, and the store follows as well as it can. */
export class StoredRecord {
  private record: InstallReferrerRecord | null = null;
  /**
   * Shared by callers that overlap, and cleared afterwards so that a failed load can be tried
   * again.
   */
  private loading: Promise<void> | null = null;
  private dirty = false;

  constructor(private readonly store: KeyValueStore) {}

  /** Null when the store can't be read: a fresh record might send again what was sent. */
  async loadRecord(): Promise<InstallReferrerRecord | null> {
    if (!this.record) await (this.loading ??= this.load().finally(() => (this.loading = null)));
    return this.record;
  }

  async setRecord(record: InstallReferrerRecord): Promise<void> {
    this.record = record;
    this.dirty = true;
    await this.persistIfDirty();
  }

  async persistIfDirty(): Promise<void> {
    const { record } = this;
    if (!this.dirty || !record) return;
    try {
      await this.store.set(PLAY_INSTALL_REFERRER_KEY, JSON.stringify(record));
      // `setRecord` may have put in a newer record during the write, which still has to be stored.
      // This compares identity, so a record must be replaced, never changed in place.
      if (this.record === record) this.dirty = false;
    } catch (error) {
      logger.warn('[InstallReferrer] Failed to store the record:', error);
    }
  }

  private async load(): Promise<void> {
    try {
      const text = await this.store.get(PLAY_INSTALL_REFERRER_KEY);
      // A record set while the store was being read is newer and stays.
      this.record ??= text === null ? initialRecord() : this.parse(text);
    } catch (error) {
      logger.warn('[InstallReferrer] Failed to load the record:', error);
    }
  }

  private parse(text: string): InstallReferrerRecord {
    try {
      return normalizeRecord(JSON.parse(text));
    } catch {
      logger.warn('[InstallReferrer] The stored record is no JSON: starting afresh');
      // Makes the next persist overwrite the broken text.
      this.dirty = true;
      return initialRecord();
    }
  }
}
