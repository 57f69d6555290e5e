import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import { doubtsBalance, isTransient } from '@/api/failures';
import { Store, useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { useWallet } from '@/wallet/PaymentProvider';

import type { UpdatedMessage } from '../types';

import type { PaidMessage } from './PaidMessage';

interface Answer<Reply> {
  send: (matchId: string, messageId: number) => Promise<Reply>;
  onReply: (reply: Reply) => void;
  /** For a failure that the server doesn't explain. */
  failureText: string;
}

/** By match and message, since an answer outlasts the bubble that gave it. */
const underWay = new Store<Record<string, boolean>>({});

/** Unlocks, accepts or declines, one answer at a time. A reply counts also when the bubble has gone. */
export function useAnswer(paid: PaidMessage) {
  const { t } = useTranslation();
  const wallet = useWallet();
  const { message } = paid.get();
  const key = `${paid.matchId}/${message.message_id}`;
  const isBusy = useStore(underWay, (all) => all[key] ?? false);

  function answer<Reply extends UpdatedMessage>({ send, onReply, failureText }: Answer<Reply>) {
    if (underWay.get()[key]) return;
    const session = APIService.sessionSignal;
    const succeed = (reply: Reply) => {
      paid.takeReply(reply);
      onReply(reply);
    };
    const fail = async (error: unknown) => {
      if (session.aborted) return;
      if (doubtsBalance(error)) void wallet.refreshUserState();
      // Unless the server has said no, it may have been paid all the same.
      const wasDone = isTransient(error) && (await paid.hasMovedOnFrom(message));
      if (wasDone || session.aborted) return;
      void showAlert(t('common.errorTitle'), extractErrorMessage(error, failureText));
    };
    underWay.set({ [key]: true });
    void send(paid.matchId, message.message_id)
      .then(succeed, fail)
      .finally(() => underWay.set({ [key]: false }));
  }

  return { isBusy, answer };
}
