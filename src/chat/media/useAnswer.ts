import { useEffect } from 'react';

import { extractErrorMessage } from '@/api/errorText';
import { isTransient } from '@/api/failures';
import { Poll } from '@/core/Poll';
import { Store, useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { useWallet } from '@/wallet/PaymentProvider';
import { payOnce } from '@/wallet/payOnce';
import type { Wallet } from '@/wallet/Wallet';

import type { UpdatedMessage } from '../types';

import type { PaidMessage } from './PaidMessage';

const LOOK_AGAIN_MS = 3000;

interface Answer<Reply> {
  send: (matchId: string, messageId: number) => Promise<Reply>;
  onReply: (reply: Reply) => void;
  /** For a failure that the server doesn't explain. */
  failureText: string;
}

/**
 * By match and message, since an answer outlasts the bubble that gave it. One that is "lost" may have
 * been paid, and until the server tells, no other can be given.
 */
type Answers = Store<Record<string, 'underWay' | 'lost' | undefined>>;

const held = new WeakMap<Wallet, Answers>();

function answersFrom(wallet: Wallet): Answers {
  const answers: Answers = held.get(wallet) ?? new Store({});
  held.set(wallet, answers);
  return answers;
}

/** Unlocks, accepts or declines, one answer at a time. A reply counts also when the bubble has gone. */
export function useAnswer(paid: PaidMessage) {
  const { t } = useTranslation();
  const wallet = useWallet();
  const answers = answersFrom(wallet);
  const { message } = paid.get();
  const key = `${paid.matchId}/${message.message_id}`;
  const state = useStore(answers, (all) => all[key]);

  useEffect(() => {
    if (state !== 'lost') return;
    const look = async () => {
      await paid.findAnswer();
      answers.set({ [key]: undefined });
      void wallet.refreshUserState();
      void wallet.refreshDailyCheckIn();
    };
    const poll = new Poll(look, () => LOOK_AGAIN_MS);
    poll.open();
    return () => poll.close();
  }, [paid, wallet, answers, key, state]);

  async function answer<Reply extends UpdatedMessage>(given: Answer<Reply>) {
    if (answers.get()[key]) return;
    answers.set({ [key]: 'underWay' });
    const outcome = await payOnce(
      wallet,
      () => given.send(paid.matchId, message.message_id),
      () => paid.findAnswer(message).catch(() => false),
    );
    const isLost = outcome.result === 'failed' && isTransient(outcome.error);
    answers.set({ [key]: isLost ? 'lost' : undefined });
    if (outcome.result === 'signedOut') return;
    if (outcome.result === 'answered') {
      paid.takeReply(outcome.reply);
      given.onReply(outcome.reply);
      return;
    }
    if (outcome.result === 'failed') {
      const text = extractErrorMessage(outcome.error, given.failureText);
      void showAlert(t('common.errorTitle'), text);
    }
  }

  return { isBusy: state !== undefined, answer };
}
