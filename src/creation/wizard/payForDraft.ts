import { isConflict } from '@/api/failures';
import { payOnce } from '@/wallet/payOnce';
import type { Wallet } from '@/wallet/Wallet';

import type { CreationDraft } from '../types';

/**
 * A call that may cost gems and answers with a draft. When its reply gets lost, `find` looks for the
 * draft that it would have brought. Null after a sign-out; rejects with the call's own failure.
 */
export async function payForDraft(
  wallet: Wallet,
  call: () => Promise<CreationDraft>,
  find: () => Promise<CreationDraft | null>,
): Promise<CreationDraft | null> {
  let found: CreationDraft | null = null;
  const wasDone = async () => {
    found = await find().catch(() => null);
    return found !== null;
  };
  const outcome = await payOnce(wallet, call, wasDone, isConflict);
  if (outcome.result === 'failed') throw outcome.error;
  if (outcome.result === 'signedOut') return null;
  void wallet.refreshUserState();
  return outcome.result === 'answered' ? outcome.reply : found;
}
