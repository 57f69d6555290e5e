import { useEffect, useLayoutEffect, useState } from 'react';

import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import { doubtsBalance } from '@/api/failures';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { useBusy } from '@/ui/useBusy';
import { useWallet } from '@/wallet/PaymentProvider';

import type { Speaker } from '../bubbles/Line';
import type { ChatMessage, UpdatedMessage } from '../types';

import { PaidMessage, type PaidMessageHost } from './PaidMessage';

export interface PaidMediaProps
  extends Speaker, Pick<PaidMessageHost, 'matchId' | 'onMessageUpdated'> {
  message: ChatMessage;
  characterId?: string;
  onGoToStore?: () => void;
}

/** The copy of the message that its bubble draws, and the object that keeps it current. */
export function usePaidMessage(
  { message: given, matchId, onMessageUpdated }: PaidMediaProps,
  onFound?: PaidMessageHost['onFound'],
) {
  const { refreshUserState } = useWallet();
  const [paid] = useState(() => new PaidMessage(given, APIService));

  useLayoutEffect(() =>
    paid.setHost({ matchId, onMessageUpdated, onFound, onRefunded: refreshUserState }),
  );
  useLayoutEffect(() => void paid.acceptMessageUpdate(given), [paid, given]);
  useEffect(() => paid.open(), [paid]);

  return { paid, message: useStore(paid, (state) => state.message) };
}

interface Answer<Reply> {
  send: (matchId: string, messageId: number) => Promise<Reply>;
  onReply: (reply: Reply) => void;
  /** For a failure that the server doesn't explain. */
  failureText: string;
}

/** Unlocks, accepts or declines, one answer at a time. A reply counts also when the bubble has gone. */
export function useAnswer(paid: PaidMessage) {
  const { t } = useTranslation();
  const { isBusy, run } = useBusy();
  const { refreshUserState } = useWallet();

  const answer = <Reply extends UpdatedMessage>({ send, onReply, failureText }: Answer<Reply>) =>
    void run(() =>
      send(paid.matchId, paid.get().message.message_id).then(
        (reply) => {
          paid.takeReply(reply);
          onReply(reply);
        },
        (error) => {
          if (doubtsBalance(error)) void refreshUserState();
          void showAlert(t('common.errorTitle'), extractErrorMessage(error, failureText));
        },
      ),
    );
  return { isBusy, answer };
}
