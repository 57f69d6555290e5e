import { useEffect } from 'react';
import { AppState } from 'react-native';

import { logger } from '@/core/logger';

import { recoverStuckOnboarding } from './startup/recoverStuckOnboarding';

/** Sends a lost completion anew, now and whenever the user comes back to the app. */
export function useOnboardingReconcile(): void {
  useEffect(() => {
    let isRunning = false;
    const run = async () => {
      if (isRunning) return;
      isRunning = true;
      const result = await recoverStuckOnboarding();
      logger.info('[useOnboardingReconcile]', result);
      // More will not be known before the next start.
      isRunning = result === 'insufficient_data';
    };
    void run();
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') void run();
    });
    return () => subscription.remove();
  }, []);
}
