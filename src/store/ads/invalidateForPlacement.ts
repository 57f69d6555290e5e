import type { QueryClient, QueryKey } from '@tanstack/react-query';

import { dateKeys } from '@/dates/keys';
import { walletKeys } from '@/wallet/keys';

import { adsStatusQueryKey, storeKeys } from '../keys';
import type { AdPlacement } from '../types';

/** Marks stale what a granted reward has changed. */
export function invalidateForPlacement(
  cache: QueryClient,
  placement: AdPlacement,
  matchId?: string,
): void {
  const changed: Record<AdPlacement, QueryKey[]> = {
    energy: [walletKeys.energy],
    stamina: matchId ? [dateKeys.matchState(matchId)] : [],
    // The deck keeps its allowance outside the cache, and reads it again by itself.
    swipe: [],
    store_gems: [storeKeys.gemsAdStatus],
  };
  for (const queryKey of [adsStatusQueryKey, ...changed[placement]]) {
    void cache.invalidateQueries({ queryKey });
  }
}
