import { isTransient } from '@/api/failures';

import { payOnce, type PaidOutcome } from './payOnce';
import type { Wallet } from './Wallet';

interface Purchase<Reply> {
  /** Tells this purchase from the player's others, from whichever screen it is made. */
  name: string;
  call: () => Promise<Reply>;
  /** Looks for what the call brings. Null when there is no such thing. */
  find: () => Promise<Reply | null>;
  mayBeRepeat?: (refusal: unknown) => boolean;
}

/**
 * For a request without a key, where the server would take a second try for a second purchase. The
 * connection that lost the reply has often lost the question after it too: then the next try looks
 * first for what the last one may have brought.
 */
export async function payUnkeyed<Reply extends object>(
  wallet: Wallet,
  { name, call, find, mayBeRepeat = () => false }: Purchase<Reply>,
): Promise<Exclude<PaidOutcome<Reply>, { result: 'done' }>> {
  const { inDoubt } = wallet;
  let found: Reply | null = null;
  const payUnlessFound = async () => {
    if (inDoubt.has(name)) found = await find();
    if (!found) return call();
    // The reply that told the balance was lost.
    void wallet.refreshUserState();
    return found;
  };
  const wasDone = async () => {
    found = await find().catch(() => null);
    return found !== null;
  };
  const outcome = await payOnce(wallet, payUnlessFound, wasDone, mayBeRepeat);
  if (outcome.result !== 'failed') inDoubt.delete(name);
  else if (isTransient(outcome.error) || mayBeRepeat(outcome.error)) inDoubt.add(name);
  return outcome.result === 'done' ? { result: 'answered', reply: found! } : outcome;
}
