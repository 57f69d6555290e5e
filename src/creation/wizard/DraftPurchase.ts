import { isConflict } from '@/api/failures';
import { UnkeyedPurchase } from '@/wallet/UnkeyedPurchase';
import type { Wallet } from '@/wallet/Wallet';

import type { CreationDraft } from '../types';

/**
 * A call that may cost gems and answers with a draft. When its reply gets lost, `find` looks for the
 * draft that it would have brought.
 */
export class DraftPurchase {
  private readonly purchase: UnkeyedPurchase<CreationDraft>;

  constructor(
    private readonly wallet: Wallet,
    find: () => Promise<CreationDraft | null>,
  ) {
    this.purchase = new UnkeyedPurchase(wallet, find, isConflict);
  }

  /** Null after a sign-out. Rejects with the call's own failure. */
  async pay(call: () => Promise<CreationDraft>): Promise<CreationDraft | null> {
    const outcome = await this.purchase.pay(call);
    if (outcome.result === 'failed') throw outcome.error;
    if (outcome.result === 'signedOut') return null;
    void this.wallet.refreshUserState();
    return outcome.reply;
  }
}
