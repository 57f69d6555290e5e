import { useQuery, type QueryClient } from '@tanstack/react-query';

import { useAuth } from '@/account/AuthProvider';
import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';
import { useAdContext } from '@/store/AdProvider';

import { walletKeys } from './keys';
import type { EnergyState } from './types';

export const readEnergy = () => APIService.get<EnergyState>(API_ENDPOINTS.ENERGY.STATE);

/** Reads the allowance of messages, where the server counts them. Undefined until it is known. */
export function useEnergy<T>(select: (energy: EnergyState) => T): T | undefined {
  const { isAuthenticated } = useAuth();
  const { user_energy_enabled } = useAdContext().featureFlags;
  return useQuery({
    queryKey: walletKeys.energy,
    queryFn: readEnergy,
    select,
    enabled: isAuthenticated && user_energy_enabled,
    staleTime: 30_000,
    gcTime: 300_000,
    retry: 1,
  }).data;
}

/**
 * Whether a message would surely be refused. In doubt the server decides: while no `useEnergy` keeps
 * the allowance up to date, while it is read again after a restore, and once a point is due.
 */
export function isOutOfEnergy(cache: QueryClient): boolean {
  const query = cache.getQueryCache().find<EnergyState>({ queryKey: walletKeys.energy });
  if (!query?.state.data || !query.isActive() || query.state.isInvalidated) return false;
  const { energy, is_unlimited, next_regen_at } = query.state.data;
  const isPointDue = Date.parse(next_regen_at ?? '') <= Date.now();
  return energy === 0 && !is_unlimited && !isPointDue;
}
