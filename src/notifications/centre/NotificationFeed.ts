import { replaceEqualDeep } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';
import type { MatchRef } from '@/chat/types';
import { logger } from '@/core/logger';
import type { Store } from '@/core/Store';
import { haptics } from '@/ui/haptics';

import { dismissFromTray } from '../dismissFromTray';
import { secretMatches } from '../secretMatches';
import type {
  ChatLook,
  SocialNotification,
  SocialNotificationsResponse,
  UnifiedNotification,
} from '../types';

import { loadFromCache, saveToCache } from './cache';
import { carryMarks, countUnseen, type Marks } from './marks';
import {
  fetchAndMergeNotifications,
  fromSource,
  mergeAndSort,
  type MergedNotifications,
} from './merge';
import { afterLook, isSeenInTray, type SeenChats } from './seenChats';
import { socialNotificationToUnified } from './social';
import { newsBetween, type News } from './socialNews';
import { UNTYPED } from './tray';

const DEFAULT_POLL_INTERVAL_MS = 30_000;

export interface FeedState {
  /** Newest first, without those of characters who are still a secret. */
  notifications: UnifiedNotification[];
  seenChats: SeenChats;
  /** As the server last gave them. */
  socialNotifications: SocialNotification[];
  /** Those not seen yet. */
  unreadCount: number;
  isLoading: boolean;
  hasUnseenProfileContent: boolean;
}

/** Makes one list of the social list, the history of pushes and the tray, and keeps it on the device. */
export class NotificationFeed {
  /** How often the server wants to be asked. */
  pollIntervalMs = DEFAULT_POLL_INTERVAL_MS;
  private list: UnifiedNotification[] = [];
  private restored?: Promise<void>;
  // Reads are numbered: a reply must not undo what happened after it was asked for.
  private lastBegun = 0;
  private lastTaken = 0;
  private lastWhole = 0;
  private lastBeforeMarks = 0;
  private lastBeforeDotOff = 0;
  /** What was taken from the tray, and when: a read may have looked there before. */
  private readonly droppedAt = new Map<string, number>();

  constructor(
    private readonly store: Pick<Store<FeedState>, 'get' | 'set'>,
    private readonly onNews: (news: News) => void,
  ) {}

  /** Never fails. Once `hasEnded`, what comes back is dropped. */
  async read(hasEnded: () => boolean): Promise<void> {
    const read = ++this.lastBegun;
    this.store.set({ isLoading: true });
    try {
      await (this.restored ??= this.restore());
      if (hasEnded()) return;
      const [social, device] = await Promise.all([
        APIService.fetchNotifications().catch(() => null),
        fetchAndMergeNotifications(undefined, this.list),
      ]);
      if (!hasEnded() && read > this.lastTaken) this.take(read, social, device);
    } catch (error) {
      logger.error('NotificationContext: Failed to process notifications:', error);
    } finally {
      if (read === this.lastBegun) this.store.set({ isLoading: false });
    }
  }

  /** Returns a function that tells whether both lists of the server have come in a read begun since. */
  watch(): () => boolean {
    const before = this.lastBegun;
    return () => this.lastWhole > before;
  }

  /** Without ids, all entries. */
  mark(marks: Marks, ids: string[] = []): void {
    this.lastBeforeMarks = this.lastBegun;
    const marked = (entry: UnifiedNotification) =>
      ids.length === 0 || ids.includes(entry.id) ? { ...entry, ...marks } : entry;
    this.keep(this.list.map(marked));
  }

  /** They are in the tray no more. */
  drop(identifiers: string[]): void {
    identifiers.forEach((identifier) => this.droppedAt.set(identifier, Date.now()));
    const left = this.list.filter(this.isThere);
    if (left.length < this.list.length) this.keep(left);
  }

  seeChat(match: MatchRef, look: ChatLook): void {
    this.store.set({ seenChats: afterLook(this.store.get().seenChats, match, look) });
    this.keep(this.list);
    this.tidyTray(this.list);
  }

  /** Also when a character is no secret any more. */
  readonly show = (): void => {
    const { isSecret, hasSecrets } = secretMatches();
    // Until the history can be read, nobody knows whose words lie in the tray.
    const mayShow = ({ characterId = '', notificationType }: UnifiedNotification) =>
      !isSecret(characterId) && !(hasSecrets && notificationType === UNTYPED);
    const notifications = this.list.every(mayShow) ? this.list : this.list.filter(mayShow);
    this.store.set({ notifications, unreadCount: countUnseen(notifications) });
  };

  turnDotOff(): void {
    this.lastBeforeDotOff = this.lastBegun;
    this.store.set({ hasUnseenProfileContent: false });
  }

  private readonly isThere = ({ id, source, timestamp }: UnifiedNotification): boolean =>
    source !== 'local' || timestamp.getTime() > (this.droppedAt.get(id) ?? 0);

  private async restore(): Promise<void> {
    const cached = await loadFromCache();
    if (!cached) return;
    this.list = cached.notifications;
    this.store.set({ seenChats: { ...cached.seenChats, ...this.store.get().seenChats } });
    this.show();
  }

  private take(
    read: number,
    social: SocialNotificationsResponse | null,
    { notifications: device, failed }: MergedNotifications,
  ): void {
    if (!social && failed.push && failed.local) {
      logger.error('NotificationContext: All notification sources failed, keeping existing state');
      return;
    }
    const { list: previous } = this;
    const { unreadCount } = this.store.get();
    const merged = mergeAndSort(
      fromSource(device, 'push'),
      social
        ? social.notifications.map(socialNotificationToUnified)
        : fromSource(previous, 'social'),
      fromSource(device, 'local').filter(this.isThere),
    );
    const list = carryMarks(previous, merged, { isSocialStale: read <= this.lastBeforeMarks });
    this.lastTaken = read;
    if (social && !failed.push) this.lastWhole = read;
    if (list !== previous) this.keep(list);
    if (this.store.get().unreadCount > unreadCount) void haptics.impactLight();
    // The list leaves out what is old, but the tray may still hold it.
    this.tidyTray(device);
    if (social) this.takeSocial(read, social);
    else this.pollIntervalMs = DEFAULT_POLL_INTERVAL_MS;
  }

  private takeSocial(read: number, reply: SocialNotificationsResponse): void {
    const { notifications, has_unseen_profile_content, poll_again_in_seconds = 0 } = reply;
    const before = this.store.get().socialNotifications;
    this.store.set({ socialNotifications: replaceEqualDeep(before, notifications) });
    if (read > this.lastBeforeDotOff) {
      this.store.set({ hasUnseenProfileContent: has_unseen_profile_content ?? false });
    }
    if (poll_again_in_seconds > 0) this.pollIntervalMs = poll_again_in_seconds * 1000;
    newsBetween(before, notifications).forEach((news) => this.onNews(news));
  }

  private keep(notifications: UnifiedNotification[]): void {
    this.list = notifications;
    this.show();
    const { seenChats } = this.store.get();
    void saveToCache({ notifications, seenChats, fetchedAt: new Date().toISOString() });
  }

  /** A chat that was opened from within the app leaves its pushes there. */
  private tidyTray(known: readonly UnifiedNotification[]): void {
    const { seenChats } = this.store.get();
    void dismissFromTray((presented) => isSeenInTray(seenChats, known, presented));
  }
}
