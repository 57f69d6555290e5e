import { AppState } from 'react-native';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { NotificationService } from '@/notifications/NotificationService';

import type { ChatSummary } from '../types';

const POLL_PERIOD_MS = 5000;
const MATCH_WINDOW_MS = 60_000;
const PHOTO_WINDOW_MS = 180_000;
/** The server may still count what was read a moment ago. */
const CLEAR_GRACE_MS = 20_000;

export type CharacterListener = (
  characterId: string,
  characterName: string,
  characterAvatar: string | null,
) => void;

/**
 * What one user has not read yet. For a while after a match and after a photo was asked for, it looks
 * every few seconds and tells of new messages and finished photos. Another user gets another one, so a
 * late reply to the first reaches nobody.
 */
export class UnreadMessages {
  private chats: ChatSummary[] = [];
  private total = 0;
  private readonly totalListeners = new Set<() => void>();
  private readonly messageListeners = new Set<CharacterListener>();
  private readonly photoListeners = new Set<CharacterListener>();

  private isClosed = false;
  private pollUntil = 0;
  private poll?: ReturnType<typeof setInterval>;
  private isReading = false;
  /** The next poll only takes note of the counts. */
  private takesBaseline = true;
  private counts = new Map<string, number>();
  private readonly generating = new Map<string, boolean>();
  private readonly clearedAt = new Map<string, number>();
  private readonly newMatches = new Set<string>();

  readonly getTotal = () => this.total;
  readonly subscribe = (listener: () => void) => add(this.totalListeners, listener);
  readonly onNewUnreadMessage = (listener: CharacterListener) =>
    add(this.messageListeners, listener);
  readonly onPhotoReady = (listener: CharacterListener) => add(this.photoListeners, listener);

  /** Null while nobody is signed in. */
  constructor(private readonly userId: string | null) {}

  /** Returns the function that closes it, at the end of the user's session. */
  open(): () => void {
    this.isClosed = false;
    return () => {
      this.isClosed = true;
      this.pause();
      void NotificationService.setBadgeCount(0);
    };
  }

  readonly updateUnreadCount = (chats: ChatSummary[]): void => {
    if (this.isClosed) return;
    this.chats = chats;
    this.total = chats.reduce((sum, { unread_count }) => sum + unread_count, 0);
    void NotificationService.setBadgeCount(this.total);
    this.totalListeners.forEach((listener) => listener());
  };

  readonly refreshUnreadCount = async (): Promise<void> => {
    if (this.userId === null) return;
    try {
      await this.readChats();
    } catch (error) {
      if (!this.isClosed) logger.error('Failed to refresh unread count:', error);
    }
  };

  readonly clearUnreadForCharacter = (characterId: string): void => {
    this.clearedAt.set(characterId, Date.now());
    this.updateUnreadCount(
      this.chats.map((chat) =>
        chat.character_id === characterId ? { ...chat, unread_count: 0 } : chat,
      ),
    );
  };

  readonly onMatchCreated = (characterId: string): void => {
    this.pollUntil = Date.now() + MATCH_WINDOW_MS;
    if (this.poll) {
      this.counts.set(characterId, 0);
      return;
    }
    this.takesBaseline = true;
    this.newMatches.add(characterId);
    this.resume();
  };

  readonly watchPhotoGeneration = (characterId: string): void => {
    this.pollUntil = Math.max(this.pollUntil, Date.now() + PHOTO_WINDOW_MS);
    this.generating.set(characterId, true);
    if (this.poll) return;
    this.takesBaseline = false;
    this.resume();
  };

  /** Looks again, if there is still something to wait for. */
  readonly resume = (): void => {
    if (this.poll || Date.now() >= this.pollUntil || AppState.currentState !== 'active') return;
    this.poll = setInterval(() => void this.look(), POLL_PERIOD_MS);
    void this.look();
  };

  readonly pause = (): void => {
    clearInterval(this.poll);
    this.poll = undefined;
  };

  private async look(): Promise<void> {
    if (Date.now() > this.pollUntil) this.pause();
    if (!this.poll || this.isReading) return;
    this.isReading = true;
    try {
      if (!(await this.readChats())) return;
      if (this.takesBaseline) this.takeBaseline();
      else this.chats.forEach((chat) => this.compare(chat));
    } catch (error) {
      if (!this.isClosed) logger.error('[MessagesContext] Poll unread counts failed:', error);
    } finally {
      this.isReading = false;
    }
  }

  /** False when the user has left meanwhile. */
  private async readChats(): Promise<boolean> {
    const { chats } = await APIService.getChats();
    this.updateUnreadCount(chats);
    return !this.isClosed;
  }

  private takeBaseline(): void {
    this.takesBaseline = false;
    this.counts = new Map(this.chats.map((chat) => [chat.character_id, chat.unread_count]));
    for (const { character_id, has_generating_image } of this.chats) {
      if (!this.generating.has(character_id)) {
        this.generating.set(character_id, Boolean(has_generating_image));
      }
    }
    // The first message of a new match is news even if it was there before the first look.
    this.newMatches.forEach((characterId) => this.counts.set(characterId, 0));
    this.newMatches.clear();
  }

  private compare(chat: ChatSummary): void {
    const { character_id: id, character_name: name, avatar_url: avatar, unread_count } = chat;
    const isNews =
      unread_count > (this.counts.get(id) ?? 0) &&
      Date.now() - (this.clearedAt.get(id) ?? -Infinity) >= CLEAR_GRACE_MS;
    this.counts.set(id, unread_count);
    if (isNews) this.messageListeners.forEach((listener) => listener(id, name, avatar));

    const isGenerating = Boolean(chat.has_generating_image);
    const isReady = this.generating.get(id) === true && !isGenerating;
    this.generating.set(id, isGenerating);
    if (isReady) this.photoListeners.forEach((listener) => listener(id, name, avatar));
  }
}

function add<T>(listeners: Set<T>, listener: T): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
