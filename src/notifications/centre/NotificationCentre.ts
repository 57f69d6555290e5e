import { APIService } from '@/api/apiService';
import { AuthEventEmitter } from '@/api/authEvents';
import type { Id } from '@/api/types';
import type { MatchRef } from '@/chat/types';
import { logger } from '@/core/logger';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';
import { waitAtMost } from '@/core/timeLimit';
import { haptics } from '@/ui/haptics';
import { toastManager } from '@/ui/toastManager';

import { onDismissedFromTray } from '../dismissFromTray';
import { getExplicitNavigationTarget } from '../navigationTargets';
import { NotificationService } from '../NotificationService';
import { isSystemAnnouncement } from '../pushTypes';
import { secretMatches } from '../secretMatches';
import type { ChatLook, UnifiedNotification } from '../types';

import { clearCache } from './cache';
import { followEntry, navigateToNotificationTarget, reportActioned } from './entryTaps';
import { FeedPoll } from './FeedPoll';
import { NotificationFeed, type FeedState } from './NotificationFeed';
import type { News } from './socialNews';

const MARK_SEEN_DELAY_MS = 3000;
const REPORT_WAIT_MS = 1500;
const READ = { isSeen: true, isRead: true };

export interface CentreState extends FeedState {
  isModalVisible: boolean;
  /** The announcement that lies open over the sheet. */
  detail: UnifiedNotification | null;
}

/** One player's notifications, and what they do with them. None of its operations fails. */
export class NotificationCentre extends Store<CentreState> {
  private isClosed = false;
  private isFollowing = false;
  /** The tap whose report is under way. Closing the sheet gives it up. */
  private pendingTap: symbol | null = null;
  private readonly markSeenTimer = new OneShotTimer();
  private readonly feed = new NotificationFeed(this, (news) => this.announce(news));
  private readonly poll: FeedPoll = new FeedPoll(
    async () => {
      const isListed = this.feed.watch();
      await this.fetchNotifications();
      return isListed();
    },
    () => this.feed.pollIntervalMs,
  );
  /** Whether the list that was asked for when the sheet opened has come. */
  private isListed = this.feed.watch();

  /** Null while nobody is signed in. */
  constructor(private readonly userId: string | null) {
    super({
      notifications: [],
      seenChats: {},
      socialNotifications: [],
      unreadCount: 0,
      isLoading: false,
      hasUnseenProfileContent: false,
      isModalVisible: false,
      detail: null,
    });
  }

  /** Returns the function that closes it, at the end of the user's session. */
  open(): () => void {
    this.isClosed = false;
    const subscriptions = [
      AuthEventEmitter.onAuthCleared(() => {
        // Before React gets to it: a reply that came now would fill the cache again.
        this.isClosed = true;
        void clearCache();
      }),
      onDismissedFromTray((identifiers) => {
        if (!this.isClosed) this.feed.drop(identifiers);
      }),
      secretMatches().onNamed(this.feed.show),
      // The sheet would lie over where the tap leads.
      NotificationService.onNotificationOpenedApp(() => {
        if (this.get().isModalVisible) this.closeModal();
      }),
    ];
    return () => {
      this.isClosed = true;
      this.markSeenTimer.stop();
      subscriptions.forEach((end) => end());
    };
  }

  /** Polls, and tells of news, until the function that it returns is called. */
  follow(): () => void {
    if (this.userId === null) return () => {};
    this.isFollowing = true;
    const stop = this.poll.start();
    return () => {
      this.isFollowing = false;
      stop();
    };
  }

  readonly fetchNotifications = async (): Promise<void> => {
    if (this.isClosed || this.userId === null) return;
    await this.feed.read(this.watchSession());
    this.poll.reschedule();
  };

  readonly openModal = (): void => {
    void haptics.impactLight();
    toastManager.withdraw('socialNotification');
    this.set({ isModalVisible: true });
    this.isListed = this.feed.watch();
    void this.fetchNotifications();
    this.markSeenTimer.start(MARK_SEEN_DELAY_MS, () => void this.markAllSeen());
  };

  readonly closeModal = (): void => {
    this.pendingTap = null;
    this.markSeenTimer.stop();
    void this.markAllSeen();
    this.set({ isModalVisible: false, detail: null });
  };

  readonly markAllSeen = async (): Promise<void> => {
    const { notifications: shown, unreadCount } = this.get();
    if (unreadCount === 0) return;
    if (!this.isListed()) await this.fetchNotifications();
    // The server marks all that it has: what the sheet has not shown would never be news.
    const isKnown = (entry: UnifiedNotification) => entry.isSeen || shown.includes(entry);
    if (this.isClosed || !this.isListed() || !this.get().notifications.every(isKnown)) return;
    const failure = 'NotificationContext: Failed to mark all notifications as seen';
    // Nor may it mark the greeting of somebody who is still a secret: meanwhile only this phone knows
    // which pushes were seen.
    const call = secretMatches().hasSecrets
      ? APIService.markNotificationsAsRead()
      : APIService.markAllSeen();
    // Whoever is revealed meanwhile has not been listed yet.
    const ids = shown.map(({ id }) => id);
    if ((await this.tell(call, failure)) === 'done') this.feed.mark(READ, ids);
  };

  /** Without ids, all of them. */
  readonly markAsRead = async (ids?: string[]): Promise<void> => {
    const failure = 'Failed to mark notifications as read:';
    const outcome = await this.tell(APIService.markNotificationsAsRead(ids), failure);
    if (outcome === 'done') this.feed.mark(READ, ids);
    if (outcome === 'failed') await this.fetchNotifications();
  };

  /** A tap on an entry. It leads on also when the server can't be told, or takes its time. */
  readonly markActioned = async (id: string): Promise<void> => {
    const entry = this.get().notifications.find((candidate) => candidate.id === id);
    if (!entry || this.pendingTap) return;

    const tap = (this.pendingTap = Symbol());
    const hasEnded = this.watchSession();
    await waitAtMost(REPORT_WAIT_MS, this.reportTap(entry));
    // Whoever gave up waiting and closed the sheet is doing something else by now.
    if (this.pendingTap !== tap) return;
    this.pendingTap = null;
    if (hasEnded()) return;
    if (isSystemAnnouncement(entry)) return this.set({ detail: entry });
    this.closeModal();
    followEntry(entry);
  };

  readonly dismissDetail = (): void => this.set({ detail: null });

  readonly followDetail = (): void => {
    const { detail } = this.get();
    if (!detail) return;
    const target = getExplicitNavigationTarget(detail);
    this.closeModal();
    if (target) navigateToNotificationTarget(detail, target);
  };

  /** The player has looked away from a chat. */
  readonly seeChat = (match: MatchRef, look: ChatLook): void => {
    if (!this.isClosed && this.userId !== null) this.feed.seeChat(match, look);
  };

  readonly clearProfileUnseenContent = async (personaId: Id): Promise<void> => {
    this.feed.turnDotOff();
    try {
      await APIService.updatePersona(personaId, { has_unseen_profile_content: false });
      // A read that began meanwhile may have found the flag still set.
      this.feed.turnDotOff();
    } catch {
      logger.warn('NotificationContext: Failed to clear unseen profile content flag');
    }
  };

  private async reportTap(entry: UnifiedNotification): Promise<void> {
    const failure = 'NotificationContext: Failed to mark notification as actioned';
    const outcome = await this.tell(reportActioned(entry), failure);
    if (outcome !== 'ended') this.feed.mark({ ...READ, isActioned: true }, [entry.id]);
  }

  private announce(news: News): void {
    // The open sheet shows it by itself.
    if (!this.isFollowing || this.get().isModalVisible) return;
    void haptics.impactLight();
    const onPress = () => {
      toastManager.clear();
      this.openModal();
    };
    toastManager.show('socialNotification', { props: news, onPress });
  }

  private async tell(call: Promise<unknown>, failure: string) {
    const hasEnded = this.watchSession();
    try {
      await call;
      return hasEnded() ? 'ended' : 'done';
    } catch (error) {
      if (hasEnded()) return 'ended';
      logger.error(failure, error);
      return 'failed';
    }
  }

  /** A sign-out aborts the requests before it closes the centre. */
  private watchSession(): () => boolean {
    const session = APIService.sessionSignal;
    return () => this.isClosed || session.aborted;
  }
}
