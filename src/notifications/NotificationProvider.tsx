/*
 * Holds the `NotificationCentre` of the current user, hands it to the tree and draws its sheet
 * over the children. The context carries the centre itself, and `useNotifications` subscribes to
 * it through `useStore`, so a component redraws for the part it selects. Outside onboarding an
 * effect keeps the centre following the news.
 */
import { createContext, useContext, useEffect, type ReactNode } from 'react';

import { useUserId, useOwned } from '@/account/useOwned';
import { useStore, viewOf } from '@/core/Store';

import { CentreSheet } from './centre/CentreSheet';
import { NotificationCentre, type CentreState } from './centre/NotificationCentre';

export type NotificationContextValue = Omit<CentreState, 'detail'> &
  Pick<
    NotificationCentre,
    | 'fetchNotifications'
    | 'markAsRead'
    | 'markAllSeen'
    | 'markActioned'
    | 'clearProfileUnseenContent'
    | 'seeChat'
    | 'openModal'
    | 'closeModal'
  >;

const NotificationContext = createContext<NotificationCentre | null>(null);

interface Props {
  /** Meanwhile nothing is polled, and no toast interrupts. */
  isOnboarding?: boolean;
  children: ReactNode;
}

export function NotificationProvider({ isOnboarding = false, children }: Props) {
  const userId = useUserId();
  const centre = useOwned((owner) => new NotificationCentre(owner));
  // What `follow` returns becomes the effect's cleanup, so following ends when onboarding starts,
  // the centre is replaced or the provider goes.
  useEffect(() => (isOnboarding ? undefined : centre.follow()), [centre, isOnboarding]);
  return (
    <NotificationContext value={centre}>
      {children}
      {/* The list of a player who has gone doesn't stay to slide away. */}
      <CentreSheet key={userId} centre={centre} />
    </NotificationContext>
  );
}

/** Draws again only when what `select` picks has changed; without one, at every change. */
export function useNotifications(): NotificationContextValue;
export function useNotifications<T>(select: (centre: NotificationContextValue) => T): T;
export function useNotifications(select = (centre: NotificationContextValue): unknown => centre) {
  const centre = useContext(NotificationContext);
  if (!centre) throw new Error('useNotifications must be used within a NotificationProvider');
  // The centre stays the same object while its state changes, so the context alone would not
  // redraw anybody.
  return useStore(centre, () => select(valueOf(centre)));
}

/**
 * Joins the state and the methods into one value. The methods are named one by one because the
 * state doesn't contain them, and they are passed on without their instance, so they have to be
 * bound to it.
 */
const valueOf = viewOf((centre: NotificationCentre): NotificationContextValue => ({
  ...centre.get(),
  fetchNotifications: centre.fetchNotifications,
  markAsRead: centre.markAsRead,
  markAllSeen: centre.markAllSeen,
  markActioned: centre.markActioned,
  clearProfileUnseenContent: centre.clearProfileUnseenContent,
  seeChat: centre.seeChat,
  openModal: centre.openModal,
  closeModal: centre.closeModal,
}));
