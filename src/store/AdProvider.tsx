import { useQuery } from '@tanstack/react-query';
import { createContext, useContext, type ReactNode } from 'react';

import { useAuth } from '@/account/AuthProvider';
import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';

import type { AdConfig, AdFeatureFlags } from './types';

type Features = Partial<AdFeatureFlags> & { ad_config?: AdConfig | null };

export interface AdContextValue {
  featureFlags: AdFeatureFlags;
  adConfig: AdConfig;
}

const valueOf = (features: Features): AdContextValue => ({
  featureFlags: {
    rewarded_ads_enabled: features.rewarded_ads_enabled ?? false,
    user_energy_enabled: features.user_energy_enabled ?? false,
  },
  adConfig: features.ad_config ?? { energy_reward: 10 },
});

const BEFORE_A_REPLY = valueOf({});

const AdContext = createContext<AdContextValue | null>(null);

export function AdProvider({ children }: { children: ReactNode }) {
  const { data = BEFORE_A_REPLY } = useQuery({
    queryKey: ['features'],
    queryFn: () => APIService.get<Features>(API_ENDPOINTS.FEATURES),
    select: valueOf,
    enabled: useAuth().isAuthenticated,
    staleTime: 300_000,
    gcTime: 1_800_000,
    retry: 1,
  });
  return <AdContext value={data}>{children}</AdContext>;
}

export function useAdContext(): AdContextValue {
  const value = useContext(AdContext);
  if (!value) throw new Error('useAdContext must be used within an AdProvider');
  return value;
}
