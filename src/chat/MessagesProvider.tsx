import { createContext, useContext, type ReactNode } from 'react';

import { useOwned } from '@/account/useOwned';
import { useStore, viewOf } from '@/core/Store';

import { MessageLists } from './conversation/MessageLists';
import { UnreadMessages, type UnreadState } from './unread/UnreadMessages';

type Operations =
  | 'updateUnreadCount'
  | 'refreshUnreadCount'
  | 'clearUnreadForCharacter'
  | 'onMatchCreated'
  | 'watchPhotoGeneration'
  | 'onNewUnreadMessage'
  | 'onPhotoReady'
  | 'onNewPhoto';

export type MessagesContextValue = UnreadState & Pick<UnreadMessages, Operations>;

const MessagesContext = createContext<UnreadMessages | null>(null);
const ListsContext = createContext<MessageLists | null>(null);

export function MessagesProvider({ children }: { children: ReactNode }) {
  const lists = useOwned(() => new MessageLists());
  const unread = useOwned((userId) => new UnreadMessages(userId));
  return (
    <MessagesContext value={unread}>
      <ListsContext value={lists}>{children}</ListsContext>
    </MessagesContext>
  );
}

export function useMessageLists(): MessageLists {
  const lists = useContext(ListsContext);
  if (!lists) throw new Error('useMessageList must be used within a MessagesProvider');
  return lists;
}

/** The messages of a match, as far as they were read since the player signed in. */
export const useMessageList = (matchId: string) => useMessageLists().of(matchId);

/** Draws again only when what `select` picks has changed; without one, whenever anything has. */
export function useMessages(): MessagesContextValue;
export function useMessages<T>(select: (messages: MessagesContextValue) => T): T;
export function useMessages(select = (messages: MessagesContextValue): unknown => messages) {
  const unread = useContext(MessagesContext);
  if (!unread) throw new Error('useMessages must be used within a MessagesProvider');
  return useStore(unread, () => select(valueOf(unread)));
}

const valueOf = viewOf((unread: UnreadMessages): MessagesContextValue => ({
  ...unread.get(),
  updateUnreadCount: unread.updateUnreadCount,
  refreshUnreadCount: unread.refreshUnreadCount,
  clearUnreadForCharacter: unread.clearUnreadForCharacter,
  onMatchCreated: unread.onMatchCreated,
  watchPhotoGeneration: unread.watchPhotoGeneration,
  onNewUnreadMessage: unread.onNewUnreadMessage,
  onPhotoReady: unread.onPhotoReady,
  onNewPhoto: unread.onNewPhoto,
}));
