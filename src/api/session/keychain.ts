import { reportAuthWriteFailure } from '@/core/diagnostics';
import { logger } from '@/core/logger';
import { wait } from '@/core/timeLimit';
import { secureStore } from '@/platform/secureStore';

const KEYCHAIN_MAX_RETRIES = 3;
const KEYCHAIN_RETRY_DELAY_MS = 120;

/** The secure store fails now and then for a moment, mostly right after the phone wakes up. */
async function withRetry<T>(access: () => Promise<T>): Promise<T> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await access();
    } catch (error) {
      if (attempt > KEYCHAIN_MAX_RETRIES) throw error;
      await wait(KEYCHAIN_RETRY_DELAY_MS * attempt);
    }
  }
}

/** Whether the value was stored. */
export async function writeKeychainWithRetry(key: string, value: string): Promise<boolean> {
  try {
    await withRetry(() => secureStore.set(key, value));
    return true;
  } catch (error) {
    reportAuthWriteFailure(key, error);
    return false;
  }
}

/** Null means that there is no value. A store that can't be read fails instead. */
export async function readKeychainWithRetry(key: string): Promise<string | null> {
  try {
    return await withRetry(() => secureStore.get(key));
  } catch (error) {
    logger.error(`Secure read for ${key} failed after retries:`, error);
    throw error;
  }
}
