import { usePayment, useWallet } from '@/wallet/PaymentProvider';

import { CheckInRevealModal } from './checkin/CheckInRevealModal';
import { DailyCheckInCard } from './checkin/DailyCheckInCard';
import { MyItemsSection } from './checkin/MyItemsSection';
import { useDailyCheckInClaim } from './checkin/useDailyCheckInClaim';

interface Props {
  /** Called as the reveal of a day of gems closes. */
  onGemDay: () => void;
}

/** The check-in's card, the items won and the reveal. The cards have no margins: the screen spaces them. */
export function CheckInSection({ onGemDay }: Props) {
  const status = usePayment((wallet) => wallet.checkInStatus);
  const isClaimable = usePayment((wallet) => wallet.isDailyCheckInClaimable);
  const inventory = usePayment((wallet) => wallet.checkInInventory);
  const { refreshDailyCheckIn } = useWallet();
  const { isClaiming, reveal, claim, closeReveal } = useDailyCheckInClaim(onGemDay);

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
