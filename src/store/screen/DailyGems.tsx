import { useUserId } from '@/account/useOwned';
import { useBusy } from '@/ui/useBusy';
import { usePayment, useWallet } from '@/wallet/PaymentProvider';

import { DailyGemsCard } from './DailyGemsCard';
import { handleDailyGemsClaim } from './dailyGemsClaim';

/** The card of the daily gems, wired to the wallet. */
export function DailyGems({ onClaimed }: { onClaimed: () => void }) {
  const wallet = useWallet();
  const userId = useUserId();
  const dailyGems = usePayment((state) => state.dailyGems);
  const isLoading = usePayment((state) => state.isLoading);
  const isClaimable = usePayment((state) => state.isDailyGemsClaimable);
  const { isBusy, run } = useBusy();

  return (
    <DailyGemsCard
      dailyGems={dailyGems}
      isLoading={isLoading}
      isClaiming={isBusy}
      onClaim={() => {
        if (isClaimable) void run(() => handleDailyGemsClaim(wallet, userId, onClaimed));
      }}
      onCountdownComplete={() => {
        // Gems that the server calls claimable have no time either, and there is nothing to ask.
        if (dailyGems?.is_claimable) return;
        wallet.onDailyGemsCountdownComplete();
        void wallet.refreshUserState();
      }}
    />
  );
}
