import { useState } from 'react';

import { Store, useStore } from '@/core/Store';

import { calculateUnreadCount, fetchAndMergeNotifications } from './centre/merge';
import type { PushHistoryQuery, UnifiedNotification } from './types';

interface PanelState {
  notifications: UnifiedNotification[];
  isLoading: boolean;
  error: Error | null;
}

class ActivityPanel extends Store<PanelState> {
  readonly fetchNotifications = async (query?: PushHistoryQuery): Promise<void> => {
    if (this.get().isLoading) return;
    this.set({ isLoading: true });
    const { notifications, failed } = await fetchAndMergeNotifications(
      query,
      this.get().notifications,
    );
    const error = failed.push || failed.local ? new Error('Failed to fetch notifications') : null;
    this.set({ notifications, error, isLoading: false });
  };

  readonly clear = (): void => this.set({ notifications: [], error: null });

  /** In this list only: the server isn't told. */
  readonly markAsRead = (id: string): void =>
    this.set({
      notifications: this.get().notifications.map((entry) =>
        entry.id === id ? { ...entry, isRead: true } : entry,
      ),
    });
}

/** The history of pushes and the tray, for a screen that wants them apart from the centre. */
export function useActivityPanelStore() {
  const [panel] = useState(
    () => new ActivityPanel({ notifications: [], isLoading: false, error: null }),
  );
  const state = useStore(panel, (all) => all);
  const { fetchNotifications, clear, markAsRead } = panel;
  const unreadCount = calculateUnreadCount(state.notifications);
  return { ...state, unreadCount, fetchNotifications, clear, markAsRead };
}
