import { APIService } from '@/api/apiService';
import { isTransient } from '@/api/failures';
import type { CoupleSelfieUploadResult } from '@/chat/types';
import { idempotencyKey } from '@/wallet/payOnce';
import { payUnkeyed } from '@/wallet/payUnkeyed';
import type { Wallet } from '@/wallet/Wallet';

import type { DateSelfie } from '../types';

import { isPromoGone } from './refusals';

const orders = new WeakMap<Wallet, Map<number, SelfieOrder>>();

/** One for each date, from whichever screen and opening it is placed. */
export function selfieOrder(wallet: Wallet, matchId: string, dateId: number): SelfieOrder {
  const placed = orders.get(wallet) ?? new Map<number, SelfieOrder>();
  const order = placed.get(dateId) ?? new SelfieOrder(wallet, matchId, dateId);
  orders.set(wallet, placed.set(dateId, order));
  return order;
}

class SelfieOrder {
  /** From before the first try: a later list may hold the selfie that is looked for. */
  private earlier: readonly DateSelfie[] | null = null;
  /** Of a try that may have arrived. */
  private unsureKey: string | null = null;

  constructor(
    private readonly wallet: Wallet,
    private readonly matchId: string,
    private readonly dateId: number,
  ) {}

  get isUnsure(): boolean {
    return this.unsureKey !== null;
  }

  /** `held` are the date's selfies so far, null when they couldn't be read. */
  async pay(
    held: readonly DateSelfie[] | null,
    upload: (key: string) => Promise<CoupleSelfieUploadResult>,
  ) {
    this.earlier ??= held;
    const key = this.unsureKey ?? idempotencyKey('date-selfie', this.matchId);
    const outcome = await payUnkeyed(this.wallet, {
      name: `date selfie/${this.dateId}`,
      call: async () => {
        this.earlier ??= await this.readEarlier();
        return upload(key);
      },
      find: () => this.find(),
      // After a broken connection the platform may send it again, and the first has used the promotion.
      mayBeRepeat: isPromoGone,
    });
    this.unsureKey = outcome.result === 'failed' && isTransient(outcome.error) ? key : null;
    if (outcome.result !== 'failed') this.earlier = null;
    return outcome;
  }

  /** Without an earlier list an old selfie would pass for the new one. */
  private async find(): Promise<CoupleSelfieUploadResult | null> {
    const { earlier } = this;
    if (!earlier) return null;
    const isNew = (one: DateSelfie) => earlier.every((held) => held.message_id !== one.message_id);
    return (await this.read()).some(isNew) ? {} : null;
  }

  /** A list that can't be read keeps nobody from a selfie. */
  private async readEarlier(): Promise<DateSelfie[] | null> {
    const session = APIService.sessionSignal;
    try {
      return await this.read();
    } catch (error) {
      if (session.aborted) throw error;
      return null;
    }
  }

  private async read(): Promise<DateSelfie[]> {
    return (await APIService.getDateSelfies(this.matchId, this.dateId)).selfies;
  }
}
