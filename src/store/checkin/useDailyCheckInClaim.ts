import { useEffect, useMemo } from 'react';

import { useStore } from '@/core/Store';
import { useIsInFront } from '@/core/useIsInFront';
import { useWallet } from '@/wallet/PaymentProvider';

import { ClaimFlow, type OnGemsClaimed } from './ClaimFlow';

export function useDailyCheckInClaim(onGemsClaimed: OnGemsClaimed) {
  const wallet = useWallet();
  const flow = useMemo(() => new ClaimFlow(wallet), [wallet]);
  const state = useStore(flow, (all) => all);
  // The balance must not stay held back for a screen that has gone.
  useEffect(() => wallet.commitDailyCheckIn, [wallet]);
  // Nor while a push has led away from the reveal, which goes on when the player is back.
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront) wallet.commitDailyCheckIn();
  }, [isInFront, state, wallet]);
  return { ...state, claim: flow.claim, closeReveal: () => flow.closeReveal(onGemsClaimed) };
}
