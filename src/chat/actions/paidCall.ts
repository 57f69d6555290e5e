import { isTransient } from '@/api/failures';
import type { PaidOutcome } from '@/wallet/payOnce';
import { UnkeyedPurchase } from '@/wallet/UnkeyedPurchase';
import type { Wallet } from '@/wallet/Wallet';

import type { Visit } from '../conversation/Visit';

/** They outlast the visit, since who tries again may have left the chat meanwhile. */
const purchases = new WeakMap<Wallet, Map<string, UnkeyedPurchase<object>>>();

/**
 * A call of the chat that costs gems. Every tap sends a key of its own, so the next try under the same
 * name looks first for what the last one may have brought. `find` must not depend on the visit.
 */
export async function paidCall<Reply extends object>(
  chat: Visit,
  wallet: Wallet,
  name: string,
  call: () => Promise<Reply>,
  find: () => Promise<Reply | null>,
): Promise<Exclude<PaidOutcome<Reply>, { result: 'done' }>> {
  const held = purchases.get(wallet) ?? new Map<string, UnkeyedPurchase<object>>();
  const key = `${name}/${chat.match.matchId}`;
  const purchase = (held.get(key) ?? new UnkeyedPurchase(wallet, find)) as UnkeyedPurchase<Reply>;
  purchases.set(wallet, held.set(key, purchase));
  let isSent = false;
  const outcome = await purchase.pay(() => {
    isSent = true;
    return call();
  });
  // The reply that told the balance was lost.
  if (outcome.result === 'answered' && !isSent) void wallet.refreshUserState();
  followUp(chat, outcome);
  return outcome;
}

/** The connection that lost the reply has often lost the question after it too. */
export function followUp({ conversation }: Visit, outcome: PaidOutcome<object>): void {
  if (outcome.result === 'failed' && isTransient(outcome.error)) conversation.doubt();
}
