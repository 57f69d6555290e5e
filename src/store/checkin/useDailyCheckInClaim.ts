import { useEffect, useMemo } from 'react';

import { useStore } from '@/core/Store';
import { useWallet } from '@/wallet/PaymentProvider';

import { ClaimFlow, type OnGemsClaimed } from './ClaimFlow';

export function useDailyCheckInClaim(onGemsClaimed: OnGemsClaimed) {
  const wallet = useWallet();
  const flow = useMemo(() => new ClaimFlow(wallet), [wallet]);
  const state = useStore(flow, (all) => all);
  // The balance must not stay held back for a screen that has gone.
  useEffect(() => wallet.commitDailyCheckIn, [wallet]);
  return { ...state, claim: flow.claim, closeReveal: () => flow.closeReveal(onGemsClaimed) };
}
