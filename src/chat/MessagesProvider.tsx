import {
  createContext,
  useContext,
  useEffect,
  useMemo,
  useSyncExternalStore,
  type ReactNode,
} from 'react';

import { useAuth } from '@/account/AuthProvider';
import { foregroundCoordinator } from '@/core/foreground';

import { UnreadMessages } from './unread/UnreadMessages';

type Operations =
  | 'updateUnreadCount'
  | 'refreshUnreadCount'
  | 'clearUnreadForCharacter'
  | 'onMatchCreated'
  | 'watchPhotoGeneration'
  | 'onNewUnreadMessage'
  | 'onPhotoReady';

export interface MessagesContextValue extends Pick<UnreadMessages, Operations> {
  totalUnreadCount: number;
}

const MessagesContext = createContext<MessagesContextValue | null>(null);

export function MessagesProvider({ children }: { children: ReactNode }) {
  const { user, isAuthenticated } = useAuth();
  const userId = isAuthenticated ? (user?.user_id ?? '') : null;
  const unread = useMemo(() => new UnreadMessages(userId), [userId]);
  const totalUnreadCount = useSyncExternalStore(unread.subscribe, unread.getTotal);

  useEffect(() => {
    const subscriptions = [
      unread.open(),
      foregroundCoordinator.onForeground(unread.resume, 1),
      foregroundCoordinator.onBackground(unread.pause),
    ];
    return () => subscriptions.forEach((end) => end());
  }, [unread]);

  const value = useMemo<MessagesContextValue>(
    () => ({
      totalUnreadCount,
      updateUnreadCount: unread.updateUnreadCount,
      refreshUnreadCount: unread.refreshUnreadCount,
      clearUnreadForCharacter: unread.clearUnreadForCharacter,
      onMatchCreated: unread.onMatchCreated,
      watchPhotoGeneration: unread.watchPhotoGeneration,
      onNewUnreadMessage: unread.onNewUnreadMessage,
      onPhotoReady: unread.onPhotoReady,
    }),
    [totalUnreadCount, unread],
  );
  return <MessagesContext value={value}>{children}</MessagesContext>;
}

export function useMessages(): MessagesContextValue {
  const context = useContext(MessagesContext);
  if (!context) throw new Error('useMessages must be used within a MessagesProvider');
  return context;
}
