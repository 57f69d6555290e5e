import { createContext, useContext, useEffect, type ReactNode } from 'react';

import { useOwned } from '@/account/useOwned';
import { AuthEventEmitter } from '@/api/authEvents';
import { OneShotTimer } from '@/core/oneShotTimer';
import { useStore, viewOf } from '@/core/Store';
import { useAppRefresh } from '@/ui/useAppForeground';

import { getFreeBalance } from './featureCredits';
import type { FeatureCredit } from './types';
import { Wallet } from './Wallet';
import type { WalletState } from './walletState';

type Operations =
  | 'refreshUserState'
  | 'refreshDailyCheckIn'
  | 'claimDailyCheckIn'
  | 'commitDailyCheckIn'
  | 'updateGemBalance'
  | 'updateGlobalXp'
  | 'claimDailyGems'
  | 'onDailyGemsCountdownComplete'
  | 'consumePromo';

interface PaymentContextValue
  extends Omit<WalletState, 'hasCountdownEnded'>, Pick<Wallet, Operations> {
  isDailyGemsClaimable: boolean;
  isFreeDateSelfieAvailable: boolean;
}

/** A sign-in causes many requests at once; this one can wait. */
const SIGN_IN_PAUSE_MS = 100;

export const WalletContext = createContext<Wallet | null>(null);

export function PaymentProvider({ children }: { children: ReactNode }) {
  const wallet = useOwned((userId) => new Wallet(userId));

  useEffect(() => {
    const timer = new OneShotTimer();
    const refreshSoon = () => timer.start(SIGN_IN_PAUSE_MS, () => void wallet.refreshUserState());
    // Whoever was signed in before this provider mounted causes no event.
    refreshSoon();
    const unsubscribe = AuthEventEmitter.onAuthSuccess(refreshSoon);
    return () => {
      timer.stop();
      unsubscribe();
    };
  }, [wallet]);
  useAppRefresh(wallet.refreshUserState, [wallet], 2);

  return <WalletContext value={wallet}>{children}</WalletContext>;
}

/** The wallet itself, for whoever acts on it and shows nothing of it: it never causes a drawing. */
export function useWallet(): Wallet {
  const wallet = useContext(WalletContext);
  if (!wallet) throw new Error('usePayment must be used within a PaymentProvider');
  return wallet;
}

/** Draws again only when what `select` picks has changed; without one, at every change. */
export function usePayment(): PaymentContextValue;
export function usePayment<T>(select: (wallet: PaymentContextValue) => T): T;
export function usePayment(select = (wallet: PaymentContextValue): unknown => wallet) {
  const wallet = useWallet();
  return useStore(wallet, () => select(valueOf(wallet)));
}

const valueOf = viewOf((wallet: Wallet): PaymentContextValue => {
  const state = wallet.get();
  return {
    ...state,
    isDailyGemsClaimable: state.hasCountdownEnded || Boolean(state.dailyGems?.is_claimable),
    isFreeDateSelfieAvailable: state.availablePromos.includes('free_date_selfie'),
    refreshUserState: wallet.refreshUserState,
    refreshDailyCheckIn: wallet.refreshDailyCheckIn,
    claimDailyCheckIn: wallet.claimDailyCheckIn,
    commitDailyCheckIn: wallet.commitDailyCheckIn,
    updateGemBalance: wallet.updateGemBalance,
    updateGlobalXp: wallet.updateGlobalXp,
    claimDailyGems: wallet.claimDailyGems,
    onDailyGemsCountdownComplete: wallet.onDailyGemsCountdownComplete,
    consumePromo: wallet.consumePromo,
  };
});

export const getCharacterCreationFreeBalance = (credits: FeatureCredit[]): number =>
  getFreeBalance(credits, 'character_creation');
