import { isTransient } from '@/api/failures';
import { payOnce, type PaidOutcome } from '@/wallet/payOnce';
import type { Wallet } from '@/wallet/Wallet';

import type { Visit } from '../conversation/Visit';

/** A call of the chat that costs gems. */
export async function paidCall<Reply extends object>(
  { conversation }: Visit,
  wallet: Wallet,
  call: () => Promise<Reply>,
  wasDone: () => Promise<boolean>,
): Promise<PaidOutcome<Reply>> {
  const outcome = await payOnce(wallet, call, wasDone);
  // The connection that lost the reply has often lost the question after it too.
  if (outcome.result === 'failed' && isTransient(outcome.error)) conversation.doubt();
  return outcome;
}
