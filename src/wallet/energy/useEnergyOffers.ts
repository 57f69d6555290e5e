/*
 * Runs the gem restore and follows the rewarded ad, and turns their outcomes into busy flags and a
 * single failure key for the dialog.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { logger } from '@/core/logger';
import type { RewardedAd } from '@/store/types';
import { isAdUnderWay, wasClosedEarly } from '@/store/useRewardedAd';
import { useBusy } from '@/ui/useBusy';

interface Offers {
  visible: boolean;
  restore: () => Promise<void>;
  ad: RewardedAd;
  onRewarded: () => void;
}

/** The two ways to new messages. Both go on while the modal is closed. */
export function useEnergyOffers({ visible, restore, ad, onRewarded }: Offers) {
  const { isBusy, run } = useBusy();
  const [hasFailed, setHasFailed] = useState(false);
  const [wasVisible, setWasVisible] = useState(visible);
  // Set during rendering, so that an old failure is gone before the reopened modal is drawn.
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setHasFailed(false);
  }

  // Always calls the latest `onRewarded`, so a new function from the host doesn't set the effect
  // off again while the ad stays granted.
  const reward = useEffectEvent(onRewarded);
  const isGranted = ad.state === 'granted';
  useEffect(() => {
    if (isGranted) reward();
  }, [isGranted]);

  const pay = async () => {
    setHasFailed(false);
    try {
      await restore();
    } catch (error) {
      logger.warn('[EnergyModal] energy restore failed', error);
      setHasFailed(true);
      return;
    }
    // Outside the `try`, so an error in the host's callback isn't reported as a failed restore.
    onRewarded();
  };

  // An ad closed early is the player's own choice and shows no error. A failed restore takes
  // precedence over an ad error.
  const adFailure = ad.error && !wasClosedEarly(ad) ? 'errors.adLoadFailed' : null;
  return {
    restore: () => void run(pay),
    isRestoring: isBusy,
    isAdBusy: isAdUnderWay(ad),
    failure: hasFailed ? 'errors.energyRestoreFailed' : adFailure,
  } as const;
}
