import { createContext, useContext, type ReactNode } from 'react';

import { useAuth } from '@/account/AuthProvider';
import { useOwned } from '@/account/useOwned';
import { useStore, viewOf } from '@/core/Store';

import { NotificationCentre, type CentreState } from './centre/NotificationCentre';
import { NotificationsSheet } from './centre/NotificationsSheet';

export type NotificationContextValue = Omit<CentreState, 'isSheetOpen'> &
  Pick<NotificationCentre, 'fetchNotifications' | 'openModal' | 'clearProfileUnseenContent'>;

const NotificationContext = createContext<NotificationCentre | null>(null);

export function NotificationProvider({ children }: { children: ReactNode }) {
  const { user } = useAuth();
  const centre = useOwned((userId) => new NotificationCentre(userId));
  const isSheetOpen = useStore(centre, (state) => state.isSheetOpen);
  const notifications = useStore(centre, (state) => state.notifications);
  return (
    <NotificationContext value={centre}>
      {children}
      {/* The list of a player who has gone doesn't stay to slide away. */}
      <NotificationsSheet
        key={user?.user_id}
        visible={isSheetOpen}
        notifications={notifications}
        onClose={() => void centre.closeModal()}
      />
    </NotificationContext>
  );
}

/** Draws again only when what `select` picks has changed; without one, at every change. */
export function useNotifications(): NotificationContextValue;
export function useNotifications<T>(select: (centre: NotificationContextValue) => T): T;
export function useNotifications(select = (centre: NotificationContextValue): unknown => centre) {
  const centre = useContext(NotificationContext);
  if (!centre) throw new Error('useNotifications must be used within a NotificationProvider');
  return useStore(centre, () => select(valueOf(centre)));
}

const valueOf = viewOf((centre: NotificationCentre): NotificationContextValue => ({
  ...centre.get(),
  fetchNotifications: centre.fetchNotifications,
  openModal: centre.openModal,
  clearProfileUnseenContent: centre.clearProfileUnseenContent,
}));
