import { logger } from '@/core/logger';
import { safeNativeTeardown, type TeardownResult } from '@/core/reloadSteps';
import type { LanguageCode } from '@/i18n/languages';

import {
  clearNativeLocaleOverride,
  isNativelyDeclared,
  isOsLocaleWriteSupported,
  setNativeLocaleOverride,
} from './nativeLocale';
import { RECORDS, write } from './records';

/** Whether the system can keep this language for the app. */
export const canHold = (code: LanguageCode) =>
  isNativelyDeclared(code) && isOsLocaleWriteSupported();

export async function writeOsLocale(code: LanguageCode): Promise<TeardownResult> {
  const result = await settled(() => setNativeLocaleOverride(code));
  if (result !== 'failed') {
    await write(RECORDS.osLocale, code);
    await write(RECORDS.pendingOsWrite, null);
  }
  return result;
}

export async function clearOsLocale(): Promise<TeardownResult> {
  const result = await settled(clearNativeLocaleOverride);
  if (result !== 'failed') await write(RECORDS.osLocale, null);
  return result;
}

/** Remembers a write that has to wait. */
export async function persistPendingFlag(code: LanguageCode): Promise<boolean> {
  const isStored =
    (await write(RECORDS.pendingOsWrite, code)) || (await write(RECORDS.pendingOsWrite, code));
  if (!isStored) logger.warn('Failed to persist pending locale sync');
  return isStored;
}

/** Android may recreate the screen at once, so nothing may be moving on it. */
async function settled(step: () => TeardownResult): Promise<TeardownResult> {
  try {
    return await safeNativeTeardown(step);
  } catch {
    logger.warn('Deferred locale sync failed');
    return 'failed';
  }
}
