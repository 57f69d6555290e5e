import { AppState } from 'react-native';

import { APIService } from '@/api/apiService';
import { foregroundCoordinator } from '@/core/foreground';
import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';
import { Poll } from '@/core/Poll';

import { photoNews } from '../photoNews';
import type { ChatSummary } from '../types';

import type { Chats } from './Chats';

const POLL_PERIOD_MS = 5000;
const MATCH_WINDOW_MS = 60_000;
const PHOTO_WINDOW_MS = 180_000;
/** The server may still count what was read a moment ago. */
const CLEAR_GRACE_MS = 20_000;

type Character = [characterId: string, characterName: string, characterAvatar: string | null];

/**
 * For a while after a match and after a photo was asked for, it looks at the player's chats every few
 * seconds and tells of new messages and finished photos.
 */
export class NewsWatch {
  private readonly newMessage = new ListenerList<Character>('Error in new message listener:');
  private readonly photoReady = new ListenerList<Character>('Error in photo ready listener:');
  private readonly newPhoto = new ListenerList<Character>('Error in new photo listener:');

  private readonly poll = new Poll(
    () => this.look(),
    () => POLL_PERIOD_MS,
  );
  private isClosed = false;
  private isPolling = false;
  private pollUntil = 0;
  /** The next look only takes note of what it finds. */
  private takesBaseline = true;
  /** Null until the first look: what was unread before is no news. */
  private counts: Map<string, number> | null = null;
  private readonly newMatches = new Set<string>();
  private readonly toldAt = new Map<string, number>();

  readonly onNewUnreadMessage = this.newMessage.subscribe;
  /** Nothing is being made any more, whatever has come of it. */
  readonly onPhotoReady = this.photoReady.subscribe;
  /** There is one that the player hasn't seen. */
  readonly onNewPhoto = this.newPhoto.subscribe;

  constructor(private readonly chats: Chats) {}

  /** Returns the function that closes it, at the end of the player's session. */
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
    };
  }

  readonly onMatchCreated = (characterId: string): void => {
    this.chats.takeMatch();
    this.newMatches.add(characterId);
    this.watchFor(MATCH_WINDOW_MS, { takesBaseline: true });
  };

  readonly watchPhotoGeneration = (characterId: string): void => {
    photoNews().expect(characterId);
    this.watchFor(PHOTO_WINDOW_MS, { takesBaseline: false });
  };

  /** A watch that is already under way goes on as it began. */
  private watchFor(ms: number, { takesBaseline }: { takesBaseline: boolean }): void {
    this.pollUntil = Math.max(this.pollUntil, Date.now() + ms);
    if (this.isPolling) return;
    this.takesBaseline = takesBaseline;
    this.startUnreadPolling();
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

  private async look(): Promise<void> {
    if (Date.now() > this.pollUntil) return this.stopUnreadPolling();
    const photos = photoNews();
    const session = APIService.sessionSignal;
    photos.awaitList();
    try {
      await this.chats.read();
    } catch (error) {
      logger.error('[MessagesContext] Poll unread counts failed:', error);
      return;
    }
    if (this.isClosed || session.aborted) return;
    const { takesBaseline } = this;
    this.takesBaseline = false;
    const counts = this.knownCounts(takesBaseline);
    for (const chat of this.chats.all) {
      if (takesBaseline) photos.takeNote(chat);
      else this.compare(chat, counts, photos);
    }
  }

  private knownCounts(takesBaseline: boolean): Map<string, number> {
    if (takesBaseline || !this.counts) {
      this.counts = new Map(this.chats.all.map((chat) => [chat.character_id, chat.unread_count]));
    }
    // The first message of a new match is news even if it was there before the first look.
    for (const characterId of this.newMatches) {
      if (!this.isToldOf(characterId)) this.counts.set(characterId, 0);
    }
    this.newMatches.clear();
    return this.counts;
  }

  /** Since the player has last read them. The reveal of their match makes it no news again. */
  private isToldOf(characterId: string): boolean {
    return (this.toldAt.get(characterId) ?? 0) > (this.chats.clearedAt.get(characterId) ?? 0);
  }

  private compare(
    chat: ChatSummary,
    counts: Map<string, number>,
    photos: ReturnType<typeof photoNews>,
  ): void {
    const { character_id: id, character_name: name, avatar_url: avatar, unread_count } = chat;
    const isNews =
      unread_count > (counts.get(id) ?? 0) &&
      Date.now() - (this.chats.clearedAt.get(id) ?? -Infinity) >= CLEAR_GRACE_MS;
    counts.set(id, unread_count);
    if (isNews) {
      this.toldAt.set(id, Date.now());
      this.newMessage.emit(id, name, avatar);
    }
    if (!photos.hasEnded(chat)) return;
    this.photoReady.emit(id, name, avatar);
    void photos.tellOfEnd(
      chat,
      () => this.newPhoto.emit(id, name, avatar),
      () => this.watchPhotoGeneration(id),
    );
  }
}
