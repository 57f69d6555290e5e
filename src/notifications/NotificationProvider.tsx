import { useQuery, useQueryClient } from '@tanstack/react-query';
import { createContext, useCallback, useContext, useMemo, useState, type ReactNode } from 'react';

import { useAuth } from '@/account/AuthProvider';
import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { haptics } from '@/ui/haptics';

import { NotificationsSheet } from './centre/NotificationsSheet';
import type { SocialNotification } from './types';

const QUERY = 'socialNotifications';
const POLL_SECONDS = 30;
const NOTHING: SocialNotification[] = [];

export interface NotificationContextValue {
  notifications: SocialNotification[];
  unreadCount: number;
  isLoading: boolean;
  hasUnseenProfileContent: boolean;
  /** Never fails. */
  fetchNotifications(): Promise<void>;
  openModal(): void;
}

const NotificationContext = createContext<NotificationContextValue | null>(null);

export function NotificationProvider({ children }: { children: ReactNode }) {
  const { user, isAuthenticated } = useAuth();
  const [isOpen, setOpen] = useState(false);
  // A session can end while the list is open. It must not await the next player.
  if (isOpen && !isAuthenticated) setOpen(false);
  const queryClient = useQueryClient();
  const { data, isFetching } = useQuery({
    queryKey: [QUERY, user?.user_id],
    queryFn: () => APIService.fetchNotifications(),
    enabled: isAuthenticated,
    refetchInterval: ({ state }) => (state.data?.poll_again_in_seconds || POLL_SECONDS) * 1000,
  });
  const notifications = data?.notifications ?? NOTHING;
  const unreadCount = notifications.filter(({ is_read, seen_at }) => !is_read && !seen_at).length;
  const hasUnseenProfileContent = data?.has_unseen_profile_content ?? false;
  const fetchNotifications = useCallback(
    () => queryClient.invalidateQueries({ queryKey: [QUERY] }),
    [queryClient],
  );

  const value = useMemo(
    () => ({
      notifications,
      unreadCount,
      isLoading: isFetching,
      hasUnseenProfileContent,
      fetchNotifications,
      openModal() {
        void haptics.impactLight();
        setOpen(true);
      },
    }),
    [notifications, unreadCount, isFetching, hasUnseenProfileContent, fetchNotifications],
  );

  const close = async () => {
    setOpen(false);
    if (unreadCount === 0) return;
    try {
      await APIService.markAllSeen();
      await fetchNotifications();
    } catch (error) {
      logger.error('NotificationContext: Failed to mark all notifications as seen', error);
    }
  };

  return (
    <NotificationContext value={value}>
      {children}
      <NotificationsSheet
        visible={isOpen}
        notifications={notifications}
        onClose={() => void close()}
      />
    </NotificationContext>
  );
}

export function useNotifications(): NotificationContextValue {
  const context = useContext(NotificationContext);
  if (!context) throw new Error('useNotifications must be used within a NotificationProvider');
  return context;
}
