/*
 * Waits 1.5 seconds after mounting, then for attCompletePromise, and only then triggers the
 * primer.
 */
import { useEffect, useEffectEvent } from 'react';

import { logger } from '@/core/logger';
import { attCompletePromise } from '@/core/startupGates';
import { useNotificationPrimerTrigger } from '@/notifications/NotificationPrimerProvider';

const DELAY_MS = 1500;

/** Asks once whether the user wants notifications, when the other prompts of a start are done. */
export function useReturningUserPrimer(): void {
  const { triggerPrimer } = useNotificationPrimerTrigger();

  // An effect event reads the latest triggerPrimer without being a dependency, so a render doesn't
  // restart the timer.
  const ask = useEffectEvent(async () => {
    try {
      await triggerPrimer('returning_user');
    } catch (error) {
      logger.warn('[MainTabs] Auto-primer trigger failed:', error);
    }
  });

  useEffect(() => {
    let isCurrent = true;
    const timer = setTimeout(async () => {
      await attCompletePromise;
      if (isCurrent) await ask();
    }, DELAY_MS);
    return () => {
      // clearTimeout can't stop a callback that already awaits the promise; this flag does.
      isCurrent = false;
      clearTimeout(timer);
    };
  }, []);
}
