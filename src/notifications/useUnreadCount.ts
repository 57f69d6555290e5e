import { useSyncExternalStore } from 'react';

import { useMessages } from '@/chat/MessagesProvider';
import type { ChatSummary } from '@/chat/types';
import { navigationRef, navigationService } from '@/core/navigation';

import { isPhoto, isSeenPhoto, kindOf } from './centre/seenChats';
import { useNotifications } from './NotificationProvider';
import { readPushPayload } from './pushPayload';
import { isMessageType } from './pushTypes';
import type { UnifiedNotification } from './types';

const onMove = (listener: () => void) => navigationRef.addListener('state', listener);

/** What the bell counts: all that has not been seen, neither in its list nor in its chat. */
export function useUnreadCount(): number {
  const notifications = useNotifications((centre) => centre.notifications);
  const seenChats = useNotifications((centre) => centre.seenChats);
  const chats = useMessages((messages) => messages.chats);
  return useSyncExternalStore(onMove, () => {
    const unseen = notifications.filter(
      (entry) => !entry.isSeen && !isSeenPhoto(seenChats, entry) && !isPhotoInView(entry),
    );
    // The server couldn't tell what was read.
    if (!chats) return unseen.length;
    const messages = unseen.filter(isFromChat);
    const unread = chats.map((chat) =>
      Math.min(unreadIn(chat), messages.filter((entry) => isFrom(chat, entry)).length),
    );
    return unread.reduce((sum, count) => sum + count, unseen.length - messages.length);
  });
}

function isFromChat(entry: UnifiedNotification): boolean {
  const { matchId, characterId } = readPushPayload(entry.data);
  return isMessageType(kindOf(entry)) && Boolean(matchId ?? characterId);
}

function isFrom(chat: ChatSummary, { data }: UnifiedNotification): boolean {
  const { matchId, characterId } = readPushPayload(data);
  return matchId ? matchId === chat.match_id : characterId === chat.character_id;
}

const isPhotoInView = (entry: UnifiedNotification): boolean =>
  isPhoto(entry) && navigationService.isChatInView(entry.characterId ?? '');

const unreadIn = ({ character_id, unread_count }: ChatSummary): number =>
  navigationService.isChatInView(character_id) ? 0 : unread_count;
