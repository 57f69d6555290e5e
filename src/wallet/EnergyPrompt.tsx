import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';

import { navigationService } from '@/core/navigation';
import { useAdContext } from '@/store/AdProvider';

import { EnergyModal } from './EnergyModal';
import { walletKeys } from './keys';
import { usePayment } from './PaymentProvider';
import { useEnergy } from './useEnergy';

const RESTORE_COST_GEMS = 50;

interface EnergyPromptProps {
  visible: boolean;
  onClose: () => void;
}

/** The energy modal, wired to wallet and allowance. While mounted it keeps the allowance read. */
export function EnergyPrompt({ visible, onClose }: EnergyPromptProps) {
  const cache = useQueryClient();
  const { featureFlags, areFeaturesKnown } = useAdContext();
  const nextRegenAt = useEnergy((energy) => energy.next_regen_at);
  const gemBalance = usePayment((wallet) => (wallet.hasLoaded ? wallet.gemBalance : null));

  // Messages may also come back by the clock, or by a restore that was paid in another chat.
  const hasMessages = useEnergy(({ energy, is_unlimited }) => energy > 0 || is_unlimited);
  const close = useEffectEvent(() => visible && onClose());
  useEffect(() => {
    if (hasMessages) close();
  }, [hasMessages]);

  // While they aren't known, only a refusal by the server asks for the prompt.
  if (areFeaturesKnown && !featureFlags.user_energy_enabled) return null;

  return (
    <EnergyModal
      visible={visible}
      gemBalance={gemBalance}
      gemCost={RESTORE_COST_GEMS}
      nextRegenAt={nextRegenAt ?? null}
      onDismiss={onClose}
      onRewarded={() => {
        onClose();
        void cache.invalidateQueries({ queryKey: walletKeys.energy });
      }}
      onGoToStore={() => {
        onClose();
        navigationService.navigateToTab('Store');
      }}
    />
  );
}
