import { isConflict } from '@/api/failures';
import { payUnkeyed } from '@/wallet/payUnkeyed';
import type { Wallet } from '@/wallet/Wallet';

import type { CreationDraft } from '../types';

interface DraftCall {
  name: string;
  call: () => Promise<CreationDraft>;
  /** The draft that the call would have brought. */
  find: () => Promise<CreationDraft | null>;
}

/**
 * A call that may cost gems and answers with a draft. Null after a sign-out; rejects with the call's
 * own failure.
 */
export async function payForDraft(wallet: Wallet, draftCall: DraftCall) {
  const outcome = await payUnkeyed(wallet, { ...draftCall, mayBeRepeat: isConflict });
  if (outcome.result === 'failed') throw outcome.error;
  if (outcome.result === 'signedOut') return null;
  void wallet.refreshUserState();
  return outcome.reply;
}
