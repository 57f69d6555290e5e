import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';
import { doubtsBalance, isTransient } from '@/api/failures';
import { useAdContext } from '@/store/AdProvider';
import { AD_PLACEMENT, useRewardedAd } from '@/store/useRewardedAd';

import { EnergyDialog, type EnergyModalProps } from './energy/EnergyDialog';
import { useWallet } from './PaymentProvider';
import { readEnergy } from './useEnergy';

/** Says that the messages are used up, and offers new ones for gems or for an ad. */
export function EnergyModal(props: EnergyModalProps) {
  const wallet = useWallet();
  const { adConfig } = useAdContext();
  const ad = useRewardedAd({ placement: AD_PLACEMENT.ENERGY });

  const restore = async () => {
    try {
      await APIService.post(API_ENDPOINTS.ENERGY.RESTORE, { source: 'gem' });
    } catch (error) {
      // The request has no key: who is told of a failure that was only a lost reply pays again.
      if (!isTransient(error) || !(await hasEnergy())) {
        if (doubtsBalance(error)) void wallet.refreshUserState();
        throw error;
      }
    }
    // The reply is not known to carry the new balance.
    void wallet.refreshUserState();
  };

  return <EnergyDialog {...props} restore={restore} ad={ad} adReward={adConfig.energy_reward} />;
}

const hasEnergy = () =>
  readEnergy().then(
    ({ energy }) => energy > 0,
    () => false,
  );
