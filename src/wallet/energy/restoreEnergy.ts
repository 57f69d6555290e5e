import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';

import { UnkeyedPurchase } from '../UnkeyedPurchase';
import { readEnergy } from '../useEnergy';
import type { Wallet } from '../Wallet';

const purchases = new WeakMap<Wallet, UnkeyedPurchase<object>>();
const underWay = new WeakMap<Wallet, Promise<void>>();

/** A player has one restore at a time, from whichever chat. Rejects when the server shows no energy. */
export function restoreEnergy(wallet: Wallet): Promise<void> {
  const restoring = underWay.get(wallet) ?? pay(wallet).finally(() => underWay.delete(wallet));
  underWay.set(wallet, restoring);
  return restoring;
}

async function pay(wallet: Wallet): Promise<void> {
  const purchase = purchases.get(wallet) ?? new UnkeyedPurchase(wallet, findEnergy);
  purchases.set(wallet, purchase);
  const outcome = await purchase.pay(() =>
    APIService.post<object>(API_ENDPOINTS.ENERGY.RESTORE, { source: 'gem' }),
  );
  if (outcome.result === 'failed') throw outcome.error;
  // The reply is not known to carry the new balance.
  if (outcome.result === 'answered') void wallet.refreshUserState();
}

async function findEnergy(): Promise<object | null> {
  const found = await readEnergy();
  return found.energy > 0 ? found : null;
}
