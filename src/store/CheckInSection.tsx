import { usePayment, useWallet } from '@/wallet/PaymentProvider';

import { CheckInRevealModal } from './checkin/CheckInRevealModal';
import type { OnGemsClaimed } from './checkin/ClaimFlow';
import { DailyCheckInCard } from './checkin/DailyCheckInCard';
import { MyItemsSection } from './checkin/MyItemsSection';
import { useDailyCheckInClaim } from './checkin/useDailyCheckInClaim';

interface Props {
  /** Called as the reveal of a reward of gems closes. */
  onGemsClaimed: OnGemsClaimed;
}

/** The check-in's card, the items won and the reveal. The cards have no margins: the screen spaces them. */
export function CheckInSection({ onGemsClaimed }: Props) {
  const status = usePayment((wallet) => wallet.checkInStatus);
  const isClaimable = usePayment((wallet) => wallet.isDailyCheckInClaimable);
  const inventory = usePayment((wallet) => wallet.checkInInventory);
  const { refreshDailyCheckIn } = useWallet();
  const { isClaiming, reveal, claim, closeReveal } = useDailyCheckInClaim(onGemsClaimed);

  return (
    <>
      {status?.enabled && (
        <DailyCheckInCard
          status={status}
          isClaimable={isClaimable}
          isClaiming={isClaiming}
          onClaim={claim}
          onCountdownComplete={refreshDailyCheckIn}
        />
      )}
      <MyItemsSection inventory={inventory} />
      <CheckInRevealModal reveal={reveal} onClose={closeReveal} />
    </>
  );
}
