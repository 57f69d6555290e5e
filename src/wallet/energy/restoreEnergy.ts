import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';
import { doubtsBalance, isTransient } from '@/api/failures';

import { readEnergy } from '../useEnergy';
import type { Wallet } from '../Wallet';

const underWay = new WeakMap<Wallet, Promise<void>>();
/** Those whose last restore got no reply: it may yet turn out to have been paid. */
const inDoubt = new WeakSet<Wallet>();

/**
 * The request has no key, so a second one could be paid too. Hence a player has one at a time, from
 * whichever chat, and a lost reply is no failure until the server shows no energy.
 */
export function restoreEnergy(wallet: Wallet): Promise<void> {
  const restoring = underWay.get(wallet) ?? pay(wallet).finally(() => underWay.delete(wallet));
  underWay.set(wallet, restoring);
  return restoring;
}

async function pay(wallet: Wallet): Promise<void> {
  const session = APIService.sessionSignal;
  try {
    const isPaid = inDoubt.has(wallet) && (await readEnergy()).energy > 0;
    if (!isPaid) await APIService.post(API_ENDPOINTS.ENERGY.RESTORE, { source: 'gem' });
  } catch (error) {
    if (session.aborted) throw error;
    const found = isTransient(error) ? await readEnergy().catch(() => null) : null;
    if (!found?.energy) {
      if (isTransient(error)) inDoubt.add(wallet);
      if (doubtsBalance(error)) void wallet.refreshUserState();
      throw error;
    }
  }
  inDoubt.delete(wallet);
  // The reply is not known to carry the new balance.
  void wallet.refreshUserState();
}
