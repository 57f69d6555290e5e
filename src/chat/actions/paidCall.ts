import { isTransient } from '@/api/failures';
import type { PaidOutcome } from '@/wallet/payOnce';
import { payUnkeyed } from '@/wallet/payUnkeyed';
import type { Wallet } from '@/wallet/Wallet';

import type { Visit } from '../conversation/Visit';

/** By which the wallet knows what is in doubt. */
export const purchaseName = ({ match }: Visit, name: string) => `${name}/${match.matchId}`;

/** A call of the chat that costs gems. Every tap sends a key of its own, so none holds for two tries. */
export async function paidCall<Reply extends object>(
  chat: Visit,
  wallet: Wallet,
  name: string,
  call: () => Promise<Reply>,
  find: () => Promise<Reply | null>,
) {
  const outcome = await payUnkeyed(wallet, { name: purchaseName(chat, name), call, find });
  followUp(chat, outcome);
  return outcome;
}

/** The connection that lost the reply has often lost the question after it too. */
export function followUp({ conversation }: Visit, outcome: PaidOutcome<object>): void {
  if (outcome.result === 'failed' && isTransient(outcome.error)) conversation.doubt();
}
