import { I18nManager } from 'react-native';

import { logger } from '@/core/logger';
import { safeReload } from '@/core/reloadSteps';
import { keyValueStore } from '@/platform/keyValueStore';
import { isLayoutRTL } from '@/ui/layoutDirection';

import { RECORDS, write } from './records';

export const isRunning = (rtl: boolean) => (isLayoutRTL() ? rtl : !rtl);

/** Sets the direction of the next start. Tells whether the running layout already has it. */
export function applyDirection(rtl: boolean): boolean {
  try {
    I18nManager.allowRTL(rtl);
    I18nManager.forceRTL(rtl);
  } catch {
    return true;
  }
  if (!isRunning(rtl)) return false;
  void write(RECORDS.reloadAttempt, null);
  return true;
}

/**
 * Restarts into the other direction: once. Where that didn't help, the layout stays as it is until
 * the directions have matched again.
 */
export async function reloadForDirection(rtl: boolean): Promise<void> {
  const wanted = rtl ? 'rtl' : 'ltr';
  try {
    if ((await keyValueStore.get(RECORDS.reloadAttempt)) === wanted) return;
    await keyValueStore.set(RECORDS.reloadAttempt, wanted);
    await safeReload();
  } catch {
    void write(RECORDS.reloadAttempt, null);
    logger.warn('Failed to reload after layout direction change');
  }
}
