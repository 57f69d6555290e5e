import { APIService } from '@/api/apiService';
import { formatUserFacingError } from '@/api/errorText';
import { logger } from '@/core/logger';
import { useStore } from '@/core/Store';
import { translator } from '@/i18n/translator';
import { clipboard } from '@/platform/clipboard';
import { showAlert } from '@/ui/alerts';

import { FeedbackBottomSheet } from '../FeedbackBottomSheet';
import type { ChatMessage } from '../types';

import { useChatContext, type Chat } from './ChatContext';
import { MessageActionsModal } from './MessageActionsModal';
import { ReportContentSheet } from './ReportContentSheet';

/** All that a long press on a message leads to: its actions, the report, and from there feedback. */
export function MessageActions() {
  const chat = useChatContext();
  const { prompts } = chat;
  const selected = useStore(prompts, (state) => state.selectedMessage);
  const reported = useStore(prompts, (state) => state.reportedMessage);
  const isFeedbackWanted = useStore(prompts, (state) => state.isFeedbackWanted);

  // Taken from the store: the card can be tapped a second time while it fades.
  const withSelected = (act: (message: ChatMessage) => void) => {
    const message = prompts.get().selectedMessage;
    prompts.set({ selectedMessage: null });
    if (message) act(message);
  };

  return (
    <>
      <MessageActionsModal
        visible={selected !== null}
        selectedMessage={selected}
        onClose={() => prompts.set({ selectedMessage: null })}
        onEmojiReaction={(emoji) => withSelected((message) => react(chat, message, emoji))}
        onCopy={() => withSelected(copy)}
        onReport={() => withSelected((reportedMessage) => prompts.set({ reportedMessage }))}
      />
      <ReportContentSheet
        visible={reported !== null}
        message={reported}
        matchId={chat.match.matchId}
        onClose={() => prompts.set({ reportedMessage: null })}
        onOpenFeedback={() => prompts.set({ reportedMessage: null, isFeedbackWanted: true })}
      />
      <FeedbackBottomSheet
        visible={isFeedbackWanted}
        onClose={() => prompts.set({ isFeedbackWanted: false })}
      />
    </>
  );
}

async function react({ match, messages }: Chat, { message_id }: ChatMessage, emoji: string) {
  const { t } = translator;
  const session = APIService.sessionSignal;
  try {
    const { reactions } = await APIService.reactToMessage(match.matchId, message_id, emoji);
    messages.update(message_id, (message) => ({ ...message, received_reactions: reactions }));
  } catch (error) {
    if (session.aborted) return;
    logger.error('Failed to add reaction:', error);
    const text = formatUserFacingError(error, {
      networkMessage: t('chat.addReactionNetworkError'),
      fallback: t('chat.failedToAddReaction'),
    });
    await showAlert(t('chat.errorTitle'), text);
  }
}

async function copy({ contents }: ChatMessage) {
  const { t } = translator;
  const text = contents.text || contents.content || contents.caption;
  if (!text) return;
  try {
    await clipboard.write(text);
  } catch (error) {
    return logger.warn('Failed to copy a message:', error);
  }
  await showAlert(t('chat.successTitle'), t('chat.messageCopied'));
}
