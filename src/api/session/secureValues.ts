import { reportAuthJournalReplay } from '@/core/diagnostics';
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import { secureStore } from '@/platform/secureStore';

import { JournalCipher } from './journalCipher';
import { readKeychainWithRetry, writeKeychainWithRetry } from './keychain';
import { STORAGE_KEYS } from './storageKeys';

/** Where the copy of each token waits while its secure write is pending. */
const SECURE_VALUE_POLICIES = {
  [STORAGE_KEYS.ACCESS_TOKEN]: { localKey: STORAGE_KEYS.ACCESS_TOKEN_LOCAL },
  [STORAGE_KEYS.REFRESH_TOKEN]: { localKey: STORAGE_KEYS.REFRESH_TOKEN_PENDING },
};
type SecureKey = keyof typeof SECURE_VALUE_POLICIES;
const SECURE_KEYS = Object.keys(SECURE_VALUE_POLICIES) as SecureKey[];

/**
 * The tokens. They live in the secure store; one that it doesn't take waits as an encrypted copy in
 * the key-value store, so that neither a failing store nor a kill in mid-write loses it.
 */
export class SecureValues {
  private readonly journalCipher = new JournalCipher();
  /** Written in this run, and not taken by the secure store. */
  private readonly unsaved = new Set<SecureKey>();

  constructor(private readonly cache: Map<string, string>) {}

  /** Whether the secure store took the value. If not, the write is pending. */
  async writeSecureValue(key: SecureKey, value: string): Promise<boolean> {
    const { localKey } = SECURE_VALUE_POLICIES[key];
    this.cache.set(key, value);
    const copy = await this.journalCipher.encrypt(value);
    try {
      if (copy !== null) await keyValueStore.set(localKey, copy);
    } catch (error) {
      // A full disk must not keep the token out of the secure store.
      logger.error(`Failed to copy the pending ${key}:`, error);
    }
    const stored = await writeKeychainWithRetry(key, value);
    if (!stored) {
      this.unsaved.add(key);
      return false;
    }
    this.unsaved.delete(key);
    await keyValueStore.remove(localKey);
    return true;
  }

  deleteSecureItem(key: SecureKey): Promise<void> {
    this.cache.delete(key);
    return secureStore.remove(key);
  }

  /** Takes the tokens that somebody else has stored since ours were read. Tells whether there were any. */
  async takeNewerTokens(): Promise<boolean> {
    const { ACCESS_TOKEN, REFRESH_TOKEN } = STORAGE_KEYS;
    if (this.unsaved.size > 0) return false;
    const refreshToken = await this.readStored(REFRESH_TOKEN);
    if (!refreshToken || refreshToken === this.cache.get(REFRESH_TOKEN)) return false;
    const accessToken = await this.readStored(ACCESS_TOKEN);
    if (!accessToken) return false;
    this.cache.set(REFRESH_TOKEN, refreshToken).set(ACCESS_TOKEN, accessToken);
    return true;
  }

  async readSecureValue(key: SecureKey): Promise<string | null> {
    const cached = this.cache.get(key);
    if (cached !== undefined) return cached;
    const value = await this.readStored(key);
    if (value !== null) this.cache.set(key, value);
    return value;
  }

  /** Moves the copies that an earlier run left behind into the secure store. */
  async replayPendingSecureWrites(): Promise<void> {
    for (const key of SECURE_KEYS) {
      try {
        if ((await keyValueStore.get(SECURE_VALUE_POLICIES[key].localKey)) === null) continue;
        const newest = await this.readSecureValue(key);
        if (newest !== null && (await this.writeSecureValue(key, newest))) {
          reportAuthJournalReplay(key);
        }
      } catch (error) {
        logger.error(`Failed to read pending secure write for ${key}:`, error);
      }
    }
  }

  private async readStored(key: SecureKey): Promise<string | null> {
    // A copy is newer than what the secure store holds.
    const copy = await keyValueStore.get(SECURE_VALUE_POLICIES[key].localKey);
    const pending = copy === null ? null : await this.journalCipher.decrypt(copy);
    return pending ?? readKeychainWithRetry(key);
  }
}
