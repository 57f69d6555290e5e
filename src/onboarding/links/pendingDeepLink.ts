import { logger } from '@/core/logger';
import { navigationRef } from '@/core/navigation';
import { links } from '@/platform/links';

import { loadPendingDeepLink } from '../state/onboardingStorage';

/**
 * Opens the link that onboarding held back, once the main stack stands: earlier, onboarding would
 * only catch it again. True when there was one to open; never fails.
 */
export async function navigateToPendingDeepLink(): Promise<boolean> {
  try {
    await mainStackStands();
    const url = await loadPendingDeepLink();
    if (!url || !(await links.canOpen(url))) return false;
    await links.open(url);
    return true;
  } catch (error) {
    logger.error('[usePendingDeepLink] Failed to navigate to pending deep link:', error);
    return false;
  }
}

const isMainStack = () =>
  navigationRef.isReady() && navigationRef.getRootState()?.routeNames.includes('MainTabs');

function mainStackStands(): Promise<void> {
  return new Promise((resolve) => {
    if (isMainStack()) return resolve();
    const unsubscribe = navigationRef.addListener('state', () => {
      if (!isMainStack()) return;
      unsubscribe();
      resolve();
    });
  });
}
