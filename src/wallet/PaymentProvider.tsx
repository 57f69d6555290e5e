import {
  createContext,
  useContext,
  useEffect,
  useMemo,
  useSyncExternalStore,
  type ReactNode,
} from 'react';

import { AuthEventEmitter } from '@/api/authEvents';
import { useAuth } from '@/api/AuthProvider';
import { useDailyCheckInState } from '@/store/useDailyCheckInState';
import { useAppForeground } from '@/ui/useAppForeground';

import { getFreeBalance } from './featureCredits';
import type { FeatureCredit } from './types';
import { Wallet } from './Wallet';
import type { WalletState } from './walletState';

type Operations =
  | 'refreshUserState'
  | 'updateGemBalance'
  | 'updateGlobalXp'
  | 'claimDailyGems'
  | 'onDailyGemsCountdownComplete'
  | 'consumePromo';

export interface PaymentContextValue
  extends Omit<WalletState, 'hasCountdownEnded' | 'checkIn'>, Pick<Wallet, Operations> {
  isDailyGemsClaimable: boolean;
  isDailyCheckInClaimable: boolean;
  isFreeDateSelfieAvailable: boolean;
}

/** A sign-in causes many requests at once; this one can wait. */
const SIGN_IN_PAUSE_MS = 100;

const PaymentContext = createContext<PaymentContextValue | null>(null);

export function PaymentProvider({ children }: { children: ReactNode }) {
  const { user, isAuthenticated } = useAuth();
  const userId = isAuthenticated ? (user?.user_id ?? '') : null;
  const wallet = useMemo(() => new Wallet(userId), [userId]);
  const state = useSyncExternalStore(wallet.subscribe, wallet.getState);
  const { isDailyCheckInClaimable } = useDailyCheckInState(isAuthenticated, state.checkIn);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const refreshSoon = () => {
      clearTimeout(timer);
      timer = setTimeout(() => void wallet.refreshUserState(), SIGN_IN_PAUSE_MS);
    };
    // Whoever was signed in before this provider mounted causes no event.
    refreshSoon();
    const close = wallet.open();
    const unsubscribe = AuthEventEmitter.onAuthSuccess(refreshSoon);
    return () => {
      clearTimeout(timer);
      unsubscribe();
      close();
    };
  }, [wallet]);
  useAppForeground(wallet.refreshUserState, [wallet], 2);

  const value = useMemo<PaymentContextValue>(
    () => ({
      ...state,
      isDailyGemsClaimable: state.hasCountdownEnded || Boolean(state.dailyGems?.is_claimable),
      isDailyCheckInClaimable,
      isFreeDateSelfieAvailable: state.availablePromos.includes('free_date_selfie'),
      refreshUserState: wallet.refreshUserState,
      updateGemBalance: wallet.updateGemBalance,
      updateGlobalXp: wallet.updateGlobalXp,
      claimDailyGems: wallet.claimDailyGems,
      onDailyGemsCountdownComplete: wallet.onDailyGemsCountdownComplete,
      consumePromo: wallet.consumePromo,
    }),
    [state, wallet, isDailyCheckInClaimable],
  );
  return <PaymentContext value={value}>{children}</PaymentContext>;
}

export function usePayment(): PaymentContextValue {
  const context = useContext(PaymentContext);
  if (!context) throw new Error('usePayment must be used within a PaymentProvider');
  return context;
}

export const getCharacterCreationFreeBalance = (credits: FeatureCredit[]): number =>
  getFreeBalance(credits, 'character_creation');
