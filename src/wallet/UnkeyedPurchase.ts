import { isTransient } from '@/api/failures';

import { payOnce, type PaidOutcome } from './payOnce';
import type { Wallet } from './Wallet';

/**
 * A purchase whose request has no key, so that the server would take a second try for a second
 * purchase. The connection that lost the reply has often lost the question after it too: then the
 * next try looks first for what the last one may have brought.
 */
export class UnkeyedPurchase<Reply extends object> {
  private mayHavePaid = false;

  constructor(
    private readonly wallet: Wallet,
    private readonly find: () => Promise<Reply | null>,
    private readonly mayBeRepeat: (refusal: unknown) => boolean = () => false,
  ) {}

  async pay(call: () => Promise<Reply>): Promise<Exclude<PaidOutcome<Reply>, { result: 'done' }>> {
    let found: Reply | null = null;
    const outcome = await payOnce(
      this.wallet,
      async () => (this.mayHavePaid && (await this.find())) || call(),
      async () => {
        found = await this.find().catch(() => null);
        return found !== null;
      },
      this.mayBeRepeat,
    );
    if (outcome.result === 'failed')
      this.mayHavePaid ||= isTransient(outcome.error) || this.mayBeRepeat(outcome.error);
    else this.mayHavePaid = false;
    return outcome.result === 'done' ? { result: 'answered', reply: found! } : outcome;
  }
}
