import { useEffect } from 'react';

import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { useStore } from '@/core/Store';
import { useWallet } from '@/wallet/PaymentProvider';

import { recoverStuckOnboarding } from './startup/recoverStuckOnboarding';
import { useSyncQueue } from './sync/useOnboardingSync';
import type { OnboardingStatus } from './types';

/**
 * Sends a lost completion anew, once the start is resolved and whenever the server may be in reach
 * again. The gems of the welcome gift come with it, so the wallet is read again.
 */
export function useOnboardingReconcile(
  isResolved: boolean,
  statusAtStart: OnboardingStatus | null,
): void {
  const { refreshUserState } = useWallet();
  const hasCompletedLate = useStore(useSyncQueue(), (sync) => sync.hasCompletedLate);
  useEffect(() => {
    if (hasCompletedLate) void refreshUserState();
  }, [hasCompletedLate, refreshUserState]);

  useEffect(() => {
    if (!isResolved) return undefined;
    let isRunning = false;
    const run = async (status: OnboardingStatus | null) => {
      if (isRunning) return;
      isRunning = true;
      const result = await recoverStuckOnboarding(status).catch((error) =>
        logger.error('[useOnboardingReconcile] Unexpected recovery error:', error),
      );
      logger.info('[useOnboardingReconcile]', result);
      if (result === 'recovered') void refreshUserState();
      // More will not be known before the next start.
      isRunning = result === 'insufficient_data';
    };
    void run(statusAtStart);
    // First: what is read after it should tell of the newest answers.
    return foregroundCoordinator.onRefresh(() => run(null), 0);
  }, [isResolved, statusAtStart, refreshUserState]);
}
