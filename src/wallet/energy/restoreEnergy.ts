import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';

import { payUnkeyed } from '../payUnkeyed';
import { readEnergy } from '../useEnergy';
import type { Wallet } from '../Wallet';

const underWay = new WeakMap<Wallet, Promise<void>>();

/** A player has one restore at a time, from whichever chat. Rejects when the server shows no energy. */
export function restoreEnergy(wallet: Wallet): Promise<void> {
  const restoring = underWay.get(wallet) ?? pay(wallet).finally(() => underWay.delete(wallet));
  underWay.set(wallet, restoring);
  return restoring;
}

async function pay(wallet: Wallet): Promise<void> {
  const outcome = await payUnkeyed<object>(wallet, {
    name: 'energy',
    call: () => APIService.post(API_ENDPOINTS.ENERGY.RESTORE, { source: 'gem' }),
    async find() {
      const found = await readEnergy();
      return found.energy > 0 ? found : null;
    },
  });
  if (outcome.result === 'failed') throw outcome.error;
  // The reply is not known to carry the new balance.
  if (outcome.result === 'answered') void wallet.refreshUserState();
}
