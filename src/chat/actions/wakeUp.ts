import { APIService } from '@/api/apiService';
import { isRateLimited, isTransient } from '@/api/failures';
import { walletKeys } from '@/wallet/keys';
import { idempotencyKey } from '@/wallet/payOnce';
import type { StaminaPayment, StaminaRefillResult, StaminaState } from '@/wallet/types';
import type { Wallet } from '@/wallet/Wallet';

import type { Visit } from '../conversation/Visit';
import { putStamina } from '../matchState';

import { paidCall, purchaseName } from './paidCall';

const PURCHASE = 'wake-up';

/** Ends a character's rest, for gems or for an item of the check-in. */
export async function wakeUp(chat: Visit, wallet: Wallet, payWith: StaminaPayment) {
  const { match, server, cache, events } = chat;
  const { matchId } = match;
  const pay = (payment: StaminaPayment) =>
    APIService.refillStamina(matchId, idempotencyKey('wakeup', matchId), payment);
  const refill = async () => {
    // Off offer after a lost try, or not heard of yet, a free one may be there. It goes before the gems.
    const { checkInStatus } = wallet.get();
    const mayBeFree = !checkInStatus || Boolean(checkInStatus.inventory?.stamina_refill);
    if (payWith === 'gems' && !mayBeFree) return pay('gems');
    try {
      return await wallet.useItem('stamina_refill', pay('credit'));
    } catch (failure) {
      const mayBeThere = isTransient(failure) || isRateLimited(failure);
      if (payWith === 'credit' || mayBeThere) throw failure;
      return pay('gems');
    }
  };
  const find = async (): Promise<Partial<StaminaRefillResult> | null> => {
    const stamina = await server.getMatchStamina(matchId);
    return stamina.is_resting ? null : { stamina };
  };
  const outcome = await paidCall(chat, wallet, PURCHASE, refill, find);
  if (outcome.result !== 'answered') return outcome;

  const { gem_balance, energy } = outcome.reply;
  events.gained({ gem_balance });
  if (energy) cache.setQueryData(walletKeys.energy, energy);
  chat.waking.refill();
  // Before any read, so that the words which one brings end the close watch.
  chat.conversation.awaitFirstWords();
  const stamina = outcome.reply.stamina ?? (await find().catch(() => null))?.stamina;
  events.woken(stamina);
  if (stamina) await takeStamina(chat, stamina);
  else {
    // The button is there until a read tells. Meanwhile a tap looks before it pays again.
    wallet.inDoubt.add(purchaseName(chat, PURCHASE));
    chat.conversation.doubt();
  }
  await chat.conversation.sync();
  return outcome;
}

async function takeStamina(chat: Visit, stamina: StaminaState) {
  await putStamina(chat.cache, chat.match.matchId, stamina);
  const owesAnswer = chat.messages.get()[0]?.sender_type === 'user';
  chat.typing.expect('firstWords', owesAnswer && !stamina.is_resting);
}
