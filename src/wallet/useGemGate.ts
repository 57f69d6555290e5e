import { useCallback, useState } from 'react';

import { navigationService } from '@/core/navigation';
import { useStore } from '@/core/Store';

import { useWallet } from './PaymentProvider';

const openStore = () => navigationService.navigateToTab('Store');

/**
 * Stands before an action that costs gems: `if (gate.admits(price)) buy()`, and beside it
 * `<InsufficientGemsModal {...gate.modal} actionLabel={…} />`. Its owner is drawn again for a new
 * balance only while the modal is wanted.
 */
export function useGemGate(goToStore: () => void = openStore) {
  const wallet = useWallet();
  const [price, setPrice] = useState<number | null>(null);
  const shortBalance = useStore(wallet, ({ gemBalance }) =>
    price === null || wallet.canAfford(price) ? null : gemBalance,
  );
  // The missing gems have come meanwhile.
  if (price !== null && shortBalance === null) setPrice(null);

  const admits = useCallback(
    (cost: number): boolean => {
      const canAfford = wallet.canAfford(cost);
      if (!canAfford) setPrice(cost);
      return canAfford;
    },
    [wallet],
  );

  const modal = {
    visible: shortBalance !== null,
    gemsNeeded: price ?? 0,
    currentBalance: shortBalance ?? 0,
    onCancel: () => setPrice(null),
    onGoToStore: () => {
      setPrice(null);
      goToStore();
    },
  };
  return { admits, modal };
}
