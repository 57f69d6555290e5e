import { replaceEqualDeep } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';
import type { Id } from '@/api/types';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';
import { haptics } from '@/ui/haptics';

import type { SocialNotification, SocialNotificationsResponse } from '../types';

const POLL_SECONDS = 30;
const RETRY_DELAYS_MS = [1000, 2000];

export interface CentreState {
  notifications: SocialNotification[];
  unreadCount: number;
  isLoading: boolean;
  hasUnseenProfileContent: boolean;
  isSheetOpen: boolean;
}

/** What the server has to tell one user, read again as often as it asks for. */
export class NotificationCentre extends Store<CentreState> {
  private isClosed = false;
  private periodMs = POLL_SECONDS * 1000;
  private lastReadAt = -Infinity;
  private lastRead = 0;
  private readonly poll = new Poll(
    () => this.read(),
    (failures) =>
      RETRY_DELAYS_MS[failures - 1] ?? Math.max(0, this.lastReadAt + this.periodMs - Date.now()),
  );

  /** Null while nobody is signed in. */
  constructor(private readonly userId: string | null) {
    super({
      notifications: [],
      unreadCount: 0,
      isLoading: userId !== null,
      hasUnseenProfileContent: false,
      isSheetOpen: false,
    });
  }

  /** Returns the function that closes it, at the end of the user's session. */
  open(): () => void {
    if (this.userId === null) return () => {};
    this.isClosed = false;
    this.poll.open();
    const subscriptions = [
      foregroundCoordinator.onForeground(() => this.poll.open(), 2),
      foregroundCoordinator.onBackground(() => this.poll.close()),
    ];
    return () => {
      this.isClosed = true;
      this.poll.close();
      subscriptions.forEach((end) => end());
    };
  }

  /** Never fails. */
  readonly fetchNotifications = (): Promise<void> => this.read().catch(() => {});

  readonly openModal = (): void => {
    void haptics.impactLight();
    this.set({ isSheetOpen: true });
  };

  /** Never fails. */
  readonly clearProfileUnseenContent = async (personaId: Id): Promise<void> => {
    this.set({ hasUnseenProfileContent: false });
    try {
      await APIService.updatePersona(personaId, { has_unseen_profile_content: false });
    } catch {
      logger.warn('NotificationContext: Failed to clear unseen profile content flag');
    }
  };

  /** Whoever has looked at the list has seen all of it. */
  async closeModal(): Promise<void> {
    this.set({ isSheetOpen: false });
    if (this.get().unreadCount === 0) return;
    try {
      await APIService.markAllSeen();
      await this.fetchNotifications();
    } catch (error) {
      if (this.isClosed) return;
      logger.error('NotificationContext: Failed to mark all notifications as seen', error);
    }
  }

  private async read(): Promise<void> {
    if (this.isClosed || this.userId === null) return;
    const read = ++this.lastRead;
    this.set({ isLoading: true });
    try {
      const reply = await APIService.fetchNotifications();
      // An overtaken reply would bring back what was seen meanwhile.
      if (read === this.lastRead) this.take(reply);
    } finally {
      this.lastReadAt = Date.now();
      if (read === this.lastRead) this.set({ isLoading: false });
    }
  }

  private take(reply: SocialNotificationsResponse): void {
    const notifications = replaceEqualDeep(this.get().notifications, reply.notifications);
    this.periodMs = (reply.poll_again_in_seconds || POLL_SECONDS) * 1000;
    this.set({
      notifications,
      unreadCount: notifications.filter(({ is_read, seen_at }) => !is_read && !seen_at).length,
      hasUnseenProfileContent: reply.has_unseen_profile_content ?? false,
    });
  }
}
