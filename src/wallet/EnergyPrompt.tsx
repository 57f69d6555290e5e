import { useQueryClient } from '@tanstack/react-query';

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
  const { featureFlags } = useAdContext();
  const nextRegenAt = useEnergy((energy) => energy.next_regen_at);
  const gemBalance = usePayment((wallet) => (wallet.hasLoaded ? wallet.gemBalance : null));
  if (!featureFlags.user_energy_enabled) return null;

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
