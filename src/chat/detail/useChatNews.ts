import { useEffect } from 'react';

import { PersonaEventEmitter } from '@/personas/personaEvents';

import type { Visit } from '../conversation/Visit';
import { useMessages } from '../MessagesProvider';
import { GalleryEventEmitter } from '../photoDeleted';

/** What happens elsewhere in the app and concerns a chat, in view or not. */
export function useChatNews({ match, messages, conversation }: Visit): void {
  const onPhotoReady = useMessages((unread) => unread.onPhotoReady);
  useEffect(() => {
    const subscriptions = [
      PersonaEventEmitter.onPersonaChanged(() => void conversation.load()),
      onPhotoReady((characterId) => {
        if (characterId === match.characterId) void conversation.load();
      }),
      GalleryEventEmitter.onPhotoDeleted(({ matchId, messageId }) => {
        if (matchId === match.matchId) messages.remove(messageId);
      }),
    ];
    return () => subscriptions.forEach((end) => end());
  }, [match, messages, conversation, onPhotoReady]);
}
