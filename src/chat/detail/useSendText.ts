import { useCallback } from 'react';

import { formatUserFacingError } from '@/api/errorText';
import { translator } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';

import { sendText } from '../actions/sendText';

import { useChatContext } from './ChatContext';

/**
 * Sends, and tells the user if that fails, even one who has left the chat. The composer empties itself
 * first: what isn't sent comes back to it through `messages.unsent`.
 */
export function useSendText(): (text: string) => Promise<void> {
  const chat = useChatContext();
  return useCallback(
    async (text) => {
      const outcome = await sendText(chat, text);
      if (outcome.result === 'outOfEnergy') chat.prompts.set({ isEnergyWanted: true });
      if (outcome.result !== 'failed') return;
      await showAlert(
        translator.t('chat.messageFailedTitle'),
        formatUserFacingError(outcome.error, {
          networkMessage: translator.t('chat.sendMessageNetworkError'),
          fallback: translator.t('chat.failedToSendMessage'),
        }),
      );
    },
    [chat],
  );
}
