import { logger } from '@/core/logger';
import { cipher } from '@/platform/cipher';
import { secureStore } from '@/platform/secureStore';

import { readKeychainWithRetry } from './keychain';
import { STORAGE_KEYS } from './storageKeys';

const ENCRYPTED = 'encrypted:';

/** Encrypts the copies of tokens that wait outside the secure store, with a key that lies inside. */
export class JournalCipher {
  private key: string | null = null;

  /** Null when no key can be had: then there must be no copy. */
  async encrypt(token: string): Promise<string | null> {
    try {
      const key = (await this.readKey()) ?? (await this.createKey());
      return ENCRYPTED + (await cipher.encrypt(token, key));
    } catch (error) {
      logger.error('Failed to encrypt a pending token:', error);
      return null;
    }
  }

  /** Null when the copy is of no use any more. Fails while the secure store can't be read. */
  async decrypt(copy: string): Promise<string | null> {
    // Earlier versions wrote the token itself.
    if (!copy.startsWith(ENCRYPTED)) return copy;
    const key = await this.readKey();
    if (key === null) return null;
    try {
      return await cipher.decrypt(copy.slice(ENCRYPTED.length), key);
    } catch (error) {
      logger.error('Failed to decrypt a pending token:', error);
      return null;
    }
  }

  private async readKey(): Promise<string | null> {
    this.key ??= await readKeychainWithRetry(STORAGE_KEYS.JOURNAL_KEY);
    return this.key;
  }

  private async createKey(): Promise<string> {
    const key = await cipher.createKey();
    await secureStore.set(STORAGE_KEYS.JOURNAL_KEY, key);
    this.key = key;
    return key;
  }
}
