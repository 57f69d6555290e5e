import { AppState } from 'react-native';

import { APIService } from '@/api/apiService';
import { foregroundCoordinator } from '@/core/foreground';
import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';
import { NotificationService } from '@/notifications/NotificationService';

import { photoNews } from '../photoNews';
import type { ChatSummary } from '../types';

const POLL_PERIOD_MS = 5000;
const MATCH_WINDOW_MS = 60_000;
const PHOTO_WINDOW_MS = 180_000;
/** The server may still count what was read a moment ago. */
const CLEAR_GRACE_MS = 20_000;
/** The bell shows no figure while the first read is under way, but on a bad network it can't wait long. */
const PATIENCE_MS = 3000;

type Character = [characterId: string, characterName: string, characterAvatar: string | null];

export interface UnreadState {
  /** As the server last gave them, without what was read since. Null until it has. */
  chats: ChatSummary[] | null;
  /** A match was made, and no read since has told of the chats. */
  isMatchNew: boolean;
  /** Until the first read has ended, well or not, or takes too long. */
  isLoading: boolean;
  totalUnreadCount: number;
}

/**
 * What one user has not read yet. For a while after a match and after a photo was asked for, it looks
 * every few seconds and tells of new messages and finished photos. Another user gets another one, so a
 * late reply to the first reaches nobody.
 */
export class UnreadMessages extends Store<UnreadState> {
  private lastAsked = 0;
  private lastTaken = 0;
  private readonly newMessage = new ListenerList<Character>('Error in new message listener:');
  private readonly photoReady = new ListenerList<Character>('Error in photo ready listener:');
  private readonly newPhoto = new ListenerList<Character>('Error in new photo listener:');

  private isClosed = false;
  private readonly poll = new Poll(
    () => this.pollUnreadCounts(),
    () => POLL_PERIOD_MS,
  );
  private isPolling = false;
  private pollUntil = 0;
  /** The next look only takes note of what it finds. */
  private takesBaseline = true;
  /** Null until the first look: what was unread before is no news. */
  private counts: Map<string, number> | null = null;
  private readonly clearedAt = new Map<string, number>();
  private readonly newMatches = new Set<string>();
  /** Since the player has last read them. The reveal of their match makes it no news again. */
  private readonly toldOf = new Set<string>();

  readonly onNewUnreadMessage = this.newMessage.subscribe;
  /** Nothing is being made any more, whatever has come of it. */
  readonly onPhotoReady = this.photoReady.subscribe;
  /** There is one that the player hasn't seen. */
  readonly onNewPhoto = this.newPhoto.subscribe;

  /** Null while nobody is signed in. */
  constructor(private readonly userId: string | null) {
    super({ chats: null, isMatchNew: false, isLoading: true, totalUnreadCount: 0 });
  }

  /** Returns the function that closes it, at the end of the user's session. */
  open(): () => void {
    this.isClosed = false;
    const subscriptions = [
      foregroundCoordinator.onForeground(() => this.startUnreadPolling(), 1),
      foregroundCoordinator.onBackground(() => this.stopUnreadPolling()),
    ];
    return () => {
      this.isClosed = true;
      this.stopUnreadPolling();
      subscriptions.forEach((end) => end());
      void NotificationService.setBadgeCount(0);
    };
  }

  readonly updateUnreadCount = (chats: ChatSummary[]): void => {
    if (this.isClosed) return;
    const totalUnreadCount = chats.reduce((sum, { unread_count }) => sum + unread_count, 0);
    void NotificationService.setBadgeCount(totalUnreadCount);
    this.set({ chats, isMatchNew: false, isLoading: false, totalUnreadCount });
  };

  readonly refreshUnreadCount = async (): Promise<void> => {
    if (this.isClosed || this.userId === null) return;
    const session = APIService.sessionSignal;
    const stopWaiting = () => this.set({ isLoading: false });
    const patience = setTimeout(stopWaiting, PATIENCE_MS);
    try {
      await this.readChats();
    } catch (error) {
      if (this.isClosed || session.aborted) return;
      logger.error('Failed to refresh unread count:', error);
    } finally {
      clearTimeout(patience);
      stopWaiting();
    }
  };

  readonly clearUnreadForCharacter = (characterId: string): void => {
    this.clearedAt.set(characterId, Date.now());
    this.toldOf.delete(characterId);
    if (this.chats.length === 0) return;
    this.updateUnreadCount(
      this.chats.map((chat) =>
        chat.character_id === characterId ? { ...chat, unread_count: 0 } : chat,
      ),
    );
  };

  readonly onMatchCreated = (characterId: string): void => {
    this.pollUntil = Math.max(this.pollUntil, Date.now() + MATCH_WINDOW_MS);
    this.newMatches.add(characterId);
    this.set({ isMatchNew: true });
    if (this.isPolling) return;
    this.takesBaseline = true;
    this.startUnreadPolling();
  };

  readonly watchPhotoGeneration = (characterId: string): void => {
    this.pollUntil = Math.max(this.pollUntil, Date.now() + PHOTO_WINDOW_MS);
    photoNews().expect(characterId);
    if (this.isPolling) return;
    this.takesBaseline = false;
    this.startUnreadPolling();
  };

  private get chats(): ChatSummary[] {
    return this.get().chats ?? [];
  }

  /** Only if there is still something to wait for. */
  private startUnreadPolling(): void {
    if (this.isClosed || this.isPolling) return;
    if (Date.now() >= this.pollUntil || AppState.currentState !== 'active') return;
    this.isPolling = true;
    this.poll.open();
    this.poll.soon(0);
  }

  private stopUnreadPolling(): void {
    this.isPolling = false;
    this.poll.close();
  }

  private async pollUnreadCounts(): Promise<void> {
    if (Date.now() > this.pollUntil) return this.stopUnreadPolling();
    const session = APIService.sessionSignal;
    try {
      if (!(await this.readChats())) return;
      const counts = this.knownCounts();
      if (this.takesBaseline) this.chats.forEach((chat) => photoNews().takeNote(chat));
      else this.chats.forEach((chat) => this.compare(chat, counts));
      this.takesBaseline = false;
    } catch (error) {
      if (this.isClosed || session.aborted) return;
      logger.error('[MessagesContext] Poll unread counts failed:', error);
    }
  }

  /** False when the user has left meanwhile, or a newer read has been answered first. */
  private async readChats(): Promise<boolean> {
    const read = ++this.lastAsked;
    const askedAt = Date.now();
    const { chats } = await APIService.getChats();
    if (this.isClosed || read < this.lastTaken) return false;
    this.lastTaken = read;
    const wasReadSince = (id: string) => (this.clearedAt.get(id) ?? -Infinity) >= askedAt;
    this.updateUnreadCount(
      chats.map((chat) => (wasReadSince(chat.character_id) ? { ...chat, unread_count: 0 } : chat)),
    );
    return true;
  }

  private knownCounts(): Map<string, number> {
    if (this.takesBaseline || !this.counts) {
      this.counts = new Map(this.chats.map((chat) => [chat.character_id, chat.unread_count]));
    }
    // The first message of a new match is news even if it was there before the first look.
    for (const characterId of this.newMatches) {
      if (!this.toldOf.has(characterId)) this.counts.set(characterId, 0);
    }
    this.newMatches.clear();
    return this.counts;
  }

  private compare(chat: ChatSummary, counts: Map<string, number>): void {
    const { character_id: id, character_name: name, avatar_url: avatar, unread_count } = chat;
    const isNews =
      unread_count > (counts.get(id) ?? 0) &&
      Date.now() - (this.clearedAt.get(id) ?? -Infinity) >= CLEAR_GRACE_MS;
    counts.set(id, unread_count);
    if (isNews) {
      this.toldOf.add(id);
      this.newMessage.emit(id, name, avatar);
    }

    const photos = photoNews();
    if (!photos.hasEnded(chat)) return;
    this.photoReady.emit(id, name, avatar);
    void photos.tellOfEnd(
      chat,
      () => this.newPhoto.emit(id, name, avatar),
      () => this.watchPhotoGeneration(id),
    );
  }
}
