import { useMemo } from 'react';

import { navigationService } from '@/core/navigation';

import { takePhotoBonus } from '../actions/takePhotoBonus';
import type { MessageItemProps } from '../bubbles/MessageItem';
import { isPending } from '../conversation/copies';
import { useAudioPlayback } from '../media/useAudioPlayback';

import { useChatContext } from './ChatContext';

/** What all rows have in common. It lasts, or each of them would be drawn again. */
export function useRowProps(): Omit<MessageItemProps, 'message'> {
  const chat = useChatContext();
  const audioPlayback = useAudioPlayback();

  return useMemo(() => {
    const { match, messages, prompts } = chat;
    const { matchId, ...character } = match;
    return {
      ...character,
      audioPlayback,
      // The server can take no reaction to what it doesn't have yet.
      onLongPress: (message) => !isPending(message) && prompts.set({ selectedMessage: message }),
      onMessageUpdated: (message) => messages.update(message.message_id, () => message),
      onImageDeleted: (messageId) => messages.remove(messageId),
      onImageApproved: (...bonus) => takePhotoBonus(chat, ...bonus),
      onGoToStore: () => navigationService.navigateToTab('Store'),
      onDateResultPress: (dateInstanceId) =>
        navigationService.navigate('DateReplay', { ...match, dateInstanceId }),
    };
  }, [chat, audioPlayback]);
}
