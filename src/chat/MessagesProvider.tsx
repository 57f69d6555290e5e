import { createContext, useContext, useMemo, type ReactNode } from 'react';

import { useOwned } from '@/account/useOwned';
import { APIService } from '@/api/apiService';
import { useStore, viewOf, type Readable } from '@/core/Store';

import { MessageLists } from './conversation/MessageLists';
import { Chats, type ChatsState } from './unread/Chats';
import { NewsWatch } from './unread/NewsWatch';

type Operations = 'updateUnreadCount' | 'refreshUnreadCount' | 'clearUnreadForCharacter';
type News =
  'onMatchCreated' | 'watchPhotoGeneration' | 'onNewUnreadMessage' | 'onPhotoReady' | 'onNewPhoto';

export type MessagesContextValue = ChatsState & Pick<Chats, Operations> & Pick<NewsWatch, News>;

interface PlayersChats {
  chats: Chats;
  lists: MessageLists;
  messages: Readable<MessagesContextValue>;
}

const MessagesContext = createContext<PlayersChats | null>(null);

export function MessagesProvider({ children }: { children: ReactNode }) {
  const lists = useOwned(() => new MessageLists());
  const chats = useOwned((userId) => new Chats(userId, APIService));
  const watch = useOwned(() => new NewsWatch(chats));
  const value = useMemo(
    () => ({ chats, lists, messages: valueOf(chats, watch) }),
    [chats, lists, watch],
  );
  return <MessagesContext value={value}>{children}</MessagesContext>;
}

function usePlayersChats(): PlayersChats {
  const value = useContext(MessagesContext);
  if (!value) throw new Error('useMessages must be used within a MessagesProvider');
  return value;
}

/** For who changes them, or paces their reads. */
export const useChats = () => usePlayersChats().chats;

/** The messages of a match, as far as they were read since the player signed in. */
export const useMessageList = (matchId: string) => usePlayersChats().lists.of(matchId);

/** Draws again only when what `select` picks has changed; without one, whenever anything has. */
export function useMessages(): MessagesContextValue;
export function useMessages<T>(select: (messages: MessagesContextValue) => T): T;
export function useMessages(select = (messages: MessagesContextValue): unknown => messages) {
  return useStore(usePlayersChats().messages, select);
}

function valueOf(chats: Chats, watch: NewsWatch): Readable<MessagesContextValue> {
  const view = viewOf((): MessagesContextValue => ({
    ...chats.get(),
    updateUnreadCount: chats.updateUnreadCount,
    refreshUnreadCount: chats.refreshUnreadCount,
    clearUnreadForCharacter: chats.clearUnreadForCharacter,
    onMatchCreated: watch.onMatchCreated,
    watchPhotoGeneration: watch.watchPhotoGeneration,
    onNewUnreadMessage: watch.onNewUnreadMessage,
    onPhotoReady: watch.onPhotoReady,
    onNewPhoto: watch.onNewPhoto,
  }));
  return { get: () => view(chats), subscribe: chats.subscribe };
}
