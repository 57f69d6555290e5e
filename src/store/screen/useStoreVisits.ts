/*
 * Refreshes the wallet's state on mount, and its check-in on each focus. It also clears a
 * `scrollTo` parameter shortly after arrival, and offers a manual refresh for the wallet and the
 * cached store queries.
 */
import {
  useFocusEffect,
  useNavigation,
  useRoute,
  type NavigationProp,
  type RouteProp,
} from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useEffect } from 'react';

import type { MainTabParamList } from '@/core/navigation.types';
import { useBusy } from '@/ui/useBusy';
import { useWallet } from '@/wallet/PaymentProvider';

import { storeKeys } from '../keys';

const SCROLL_TO_MS = 500;

/** Keeps the store current, and returns what a pull to refresh needs. */
export function useStoreVisits() {
  const wallet = useWallet();
  const cache = useQueryClient();
  const navigation = useNavigation<NavigationProp<MainTabParamList, 'Store'>>();
  const scrollTo = useRoute<RouteProp<MainTabParamList, 'Store'>>().params?.scrollTo;
  const { isBusy, run } = useBusy();

  useEffect(() => void wallet.refreshUserState(), [wallet]);
  // Without `useCallback` the effect would be new on each render, and would ask again each time.
  useFocusEffect(useCallback(() => void wallet.refreshDailyCheckIn(), [wallet]));

  // The gems stand at the top, so there is nowhere to scroll to.
  useFocusEffect(
    useCallback(() => {
      if (!scrollTo) return undefined;
      // Clearing the parameter lets the same `scrollTo` count as a change next time.
      const timer = setTimeout(() => navigation.setParams({ scrollTo: undefined }), SCROLL_TO_MS);
      return () => clearTimeout(timer);
    }, [navigation, scrollTo]),
  );

  // The spinner follows the wallet alone; the two queries reload without holding it.
  const onRefresh = () => {
    void cache.invalidateQueries({ queryKey: storeKeys.features });
    void cache.invalidateQueries({ queryKey: storeKeys.ads });
    void run(wallet.refreshUserState);
  };
  return { refreshing: isBusy, onRefresh };
}
