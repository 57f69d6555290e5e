import { useQuery, useQueryClient, type Query } from '@tanstack/react-query';
import { createContext, useContext, useEffect, useMemo, useState, type ReactNode } from 'react';

import { useUserId } from '@/account/useOwned';
import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';
import { isOnlineState } from '@/core/isOnlineState';
import { logger } from '@/core/logger';
import { network } from '@/platform/network';

import { configureConsentFlow } from './adConsentFlow';
import { adService, type AdService } from './adService';
import { adsStatusQueryKey, storeKeys } from './keys';
import type { AdConfig, AdFeatureFlags, DailyAdStatus, Features } from './types';

export interface AdContextValue {
  adService: AdService;
  featureFlags: AdFeatureFlags;
  adConfig: AdConfig & typeof GRANTS;
  /** Null until the server has told it. */
  dailyAdStatus: DailyAdStatus | null;
  /** Consent was asked for, and the SDK has started. */
  isAdSystemReady: boolean;
  isLoadingFeatures: boolean;
  /** Until the server has told them, all count as switched off. */
  areFeaturesKnown: boolean;
}

/** What one ad grants, unless the server says otherwise. */
const GRANTS = { energy_reward: 10, swipe_refill: 5 };

const DEFAULT_AD_CONFIG: AdConfig = {
  daily_cap: 10,
  store_gem_reward: 10,
  store_gem_cooldown_hours: 4,
  energy_regen_minutes_per_point: 36,
  rewarded_ad_unit_ios: '',
  rewarded_ad_unit_android: '',
};

const settingsOf = ({ rewarded_ads_enabled, user_energy_enabled, ad_config }: Features) => ({
  featureFlags: {
    rewarded_ads_enabled: rewarded_ads_enabled ?? false,
    user_energy_enabled: user_energy_enabled ?? false,
  },
  adConfig: {
    ...(ad_config ?? DEFAULT_AD_CONFIG),
    energy_reward: ad_config?.energy_reward ?? GRANTS.energy_reward,
    swipe_refill: ad_config?.swipe_refill ?? GRANTS.swipe_refill,
  },
});

const BEFORE_A_REPLY = settingsOf({});

const AdContext = createContext<AdContextValue | null>(null);

export function AdProvider({ children }: { children: ReactNode }) {
  const userId = useUserId();
  const { data, isLoading: isLoadingFeatures } = useQuery({
    queryKey: storeKeys.features,
    queryFn: () => APIService.get<Features>(API_ENDPOINTS.FEATURES),
    select: settingsOf,
    enabled: userId !== null,
    staleTime: 300_000,
    gcTime: 1_800_000,
    retry: 1,
  });
  const areFeaturesKnown = data !== undefined;
  const settings = data ?? BEFORE_A_REPLY;
  const viewerId = settings.featureFlags.rewarded_ads_enabled ? userId : null;
  const { data: dailyAdStatus = null } = useQuery({
    queryKey: adsStatusQueryKey,
    queryFn: () => APIService.get<DailyAdStatus>(API_ENDPOINTS.ADS.STATUS),
    enabled: viewerId !== null,
    staleTime: 30_000,
    gcTime: 300_000,
    retry: 1,
  });
  const isAdSystemReady = useAdSystem(viewerId);
  useRetryWhenOnline();

  const value = useMemo(
    () => ({
      ...settings,
      adService,
      dailyAdStatus,
      isAdSystemReady,
      isLoadingFeatures,
      areFeaturesKnown,
    }),
    [settings, dailyAdStatus, isAdSystemReady, isLoadingFeatures, areFeaturesKnown],
  );
  return <AdContext value={value}>{children}</AdContext>;
}

/** Their readers stay mounted, so a read that failed would hide every offer until the app is left. */
function useRetryWhenOnline(): void {
  const cache = useQueryClient();
  useEffect(
    () =>
      network.onChange((connection) => {
        if (!isOnlineState(connection)) return;
        for (const queryKey of [storeKeys.features, storeKeys.ads]) {
          void cache.refetchQueries({ queryKey, predicate: hasFailed }, { cancelRefetch: false });
        }
      }),
    [cache],
  );
}

const hasFailed = ({ state }: Query) => state.status === 'error';

/** Starts the SDK as soon as there is somebody to show ads to. Once ready, it stays so. */
function useAdSystem(viewerId: string | null): boolean {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    if (viewerId === null || !adService.isNativeSupported()) return undefined;
    let isOvertaken = false;
    configureConsentFlow()
      .then(() => adService.init())
      .then(
        () => isOvertaken || setIsReady(true),
        (error) => logger.warn('[AdProvider] Ads are not available:', error),
      );
    return () => void (isOvertaken = true);
  }, [viewerId]);
  return isReady;
}

export function useAdContext(): AdContextValue {
  const value = useContext(AdContext);
  if (!value) throw new Error('useAdContext must be used within an AdProvider');
  return value;
}
