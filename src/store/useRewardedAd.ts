/*
 * Joins what the provider knows of ads with this screen's own `AdWatch`, which takes a watch from
 * claim to reward. The hook reads the flow's state for display and hands it callbacks for creating
 * the ad, checking the view and handling a grant.
 */
import { NavigationContext } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useContext } from 'react';

import { useOwned, useUserId } from '@/account/useOwned';
import { useStore } from '@/core/Store';
import { useWallet } from '@/wallet/PaymentProvider';

import { useAdContext } from './AdProvider';
import { AdWatch, isSuspended } from './ads/AdWatch';
import { invalidateForPlacement } from './ads/invalidateForPlacement';
import type { AdPlacement, RewardedAd } from './types';

export { isAdUnderWay, wasClosedEarly } from './ads/AdWatch';

/**
 * `satisfies` checks the values against `AdPlacement`, while `as const` keeps their literal types.
 */
export const AD_PLACEMENT = {
  ENERGY: 'energy',
  STAMINA: 'stamina',
  SWIPE: 'swipe',
  STORE_GEMS: 'store_gems',
} as const satisfies Record<string, AdPlacement>;

interface AdOffer {
  placement: AdPlacement;
  matchId?: string;
}

/** One for each screen that offers an ad. Each counts its own failures. */
export function useRewardedAd({ placement, matchId }: AdOffer): RewardedAd {
  const { adService, adConfig, dailyAdStatus, isAdSystemReady } = useAdContext();
  const userId = useUserId();
  const cache = useQueryClient();
  const wallet = useWallet();
  // Not `useNavigation`: an offer may stand outside any screen.
  const screen = useContext(NavigationContext);
  const flow = useOwned(() => new AdWatch());
  const progress = useStore(flow, (state) => state);

  const adUnitId = adConfig.rewarded_ad_unit_android ?? '';
  // An allowance that hasn't been read yet counts as none left.
  const hasAdsLeft = dailyAdStatus !== null && dailyAdStatus.enabled && dailyAdStatus.remaining > 0;

  return {
    isReady: hasAdsLeft && isAdSystemReady && adUnitId !== '' && !isSuspended(progress),
    state: progress.state,
    error: progress.error,
    hasAdFailure: progress.failures > 0,
    watch: () =>
      flow.watch({
        placement,
        matchId,
        // Needs the claim's token, so the claim comes before the ad.
        createAd: (token) => adService.createRewardedAd(adUnitId, token, userId ?? undefined),
        // Asked when the ad could open, not when it was tapped. Outside any screen it counts as in
        // view.
        isInView: () => screen?.isFocused() ?? true,
        onGranted() {
          invalidateForPlacement(cache, placement, matchId);
          // The wallet is a store of its own, which invalidating queries doesn't refresh.
          if (placement === AD_PLACEMENT.STORE_GEMS) void wallet.refreshUserState();
        },
      }),
  };
}
