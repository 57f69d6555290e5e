import { useQueryClient } from '@tanstack/react-query';

import { isTransient } from '@/api/failures';
import { useAdContext } from '@/store/AdProvider';
import { AD_PLACEMENT, useRewardedAd } from '@/store/useRewardedAd';

import { EnergyDialog, type EnergyModalProps } from './energy/EnergyDialog';
import { restoreEnergy } from './energy/restoreEnergy';
import { walletKeys } from './keys';
import { useWallet } from './PaymentProvider';

/** Says that the messages are used up, and offers new ones for gems or for an ad. */
export function EnergyModal(props: EnergyModalProps) {
  const wallet = useWallet();
  const cache = useQueryClient();
  const { adConfig } = useAdContext();
  const ad = useRewardedAd({ placement: AD_PLACEMENT.ENERGY });
  const restore = () =>
    restoreEnergy(wallet).catch((error: unknown) => {
      // It may have taken the player's last gems, and the old allowance must not stop them then.
      if (isTransient(error))
        void cache.invalidateQueries({ queryKey: walletKeys.energy, refetchType: 'none' });
      throw error;
    });
  return <EnergyDialog {...props} restore={restore} ad={ad} adReward={adConfig.energy_reward} />;
}
