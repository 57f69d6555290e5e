import { useAdContext } from '@/store/AdProvider';
import { AD_PLACEMENT, useRewardedAd } from '@/store/useRewardedAd';

import { EnergyDialog, type EnergyModalProps } from './energy/EnergyDialog';
import { restoreEnergy } from './energy/restoreEnergy';
import { useWallet } from './PaymentProvider';

/** Says that the messages are used up, and offers new ones for gems or for an ad. */
export function EnergyModal(props: EnergyModalProps) {
  const wallet = useWallet();
  const { adConfig } = useAdContext();
  const ad = useRewardedAd({ placement: AD_PLACEMENT.ENERGY });
  const restore = () => restoreEnergy(wallet);
  return <EnergyDialog {...props} restore={restore} ad={ad} adReward={adConfig.energy_reward} />;
}
