import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';
import { useAdContext } from '@/store/AdProvider';
import { AD_PLACEMENT, useRewardedAd } from '@/store/useRewardedAd';

import { EnergyDialog, type EnergyModalProps } from './energy/EnergyDialog';
import { useWallet } from './PaymentProvider';

/** Says that the messages are used up, and offers new ones for gems or for an ad. */
export function EnergyModal(props: EnergyModalProps) {
  const wallet = useWallet();
  const { adConfig } = useAdContext();
  const ad = useRewardedAd({ placement: AD_PLACEMENT.ENERGY });

  const restore = async () => {
    await APIService.post(API_ENDPOINTS.ENERGY.RESTORE, { source: 'gem' });
    // The reply is not known to carry the new balance.
    void wallet.refreshUserState();
  };

  return <EnergyDialog {...props} restore={restore} ad={ad} adReward={adConfig.energy_reward} />;
}
