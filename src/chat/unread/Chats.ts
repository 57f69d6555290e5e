import { replaceEqualDeep } from '@tanstack/react-query';

import type { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { NotificationService } from '@/notifications/NotificationService';
import type { StaminaState } from '@/wallet/types';

import type { ChatSummary } from '../types';

import { afterVisit, type LeftChat } from './afterVisit';

/** The bell shows no figure while the first read is under way, but on a bad network it can't wait long. */
const PATIENCE_MS = 3000;

export interface ChatsState {
  /** In the server's order, as the player has left them since. Null until it has told. */
  chats: ChatSummary[] | null;
  /** A match was made, and no read since has told of the chats. */
  isMatchNew: boolean;
  /** Until the first read has ended, well or not, or takes too long. */
  isLoading: boolean;
  totalUnreadCount: number;
}

/** None takes the chat off the list. */
type Change = (chat: ChatSummary) => ChatSummary | [];

/**
 * One player's chats, whoever reads them and whoever shows them. Reads and changes are numbered as they
 * begin: the newest question counts, not the newest answer, and what the player has done since holds.
 * Another player gets others, so a late reply to the first reaches nobody.
 */
export class Chats extends Store<ChatsState> {
  /** When the player last had read all that each character wrote. */
  readonly clearedAt = new Map<string, number>();
  private isClosed = false;
  private lastTurn = 0;
  /** The turn of the read that shows. */
  private toldAt = 0;
  private matchedAt = 0;
  /** What a read that is still under way can't know. */
  private changes: { at: number; change: Change }[] = [];

  /** Null while nobody is signed in. */
  constructor(
    private readonly userId: string | null,
    private readonly server: Pick<typeof APIService, 'getChats' | 'sessionSignal'>,
  ) {
    super({ chats: null, isMatchNew: false, isLoading: true, totalUnreadCount: 0 });
  }

  /** Returns the function that closes it, at the end of the player's session. */
  open(): () => void {
    this.isClosed = false;
    return () => {
      this.isClosed = true;
      void NotificationService.setBadgeCount(0);
    };
  }

  get all(): ChatSummary[] {
    return this.get().chats ?? [];
  }

  /** Fails only while that matters: not once something newer is known, nor after the session. */
  async read(): Promise<void> {
    const askedAt = ++this.lastTurn;
    const session = this.server.sessionSignal;
    try {
      const { chats } = await this.server.getChats();
      this.take(chats, askedAt);
    } catch (error) {
      if (!this.isClosed && !session.aborted && askedAt > this.toldAt) throw error;
    }
  }

  readonly updateUnreadCount = (chats: ChatSummary[]): void => this.take(chats, ++this.lastTurn);

  readonly refreshUnreadCount = async (): Promise<void> => {
    if (this.isClosed || this.userId === null) return;
    const stopWaiting = () => this.set({ isLoading: false });
    const patience = setTimeout(stopWaiting, PATIENCE_MS);
    try {
      await this.read();
    } catch (error) {
      logger.error('Failed to refresh unread count:', error);
    } finally {
      clearTimeout(patience);
      stopWaiting();
    }
  };

  readonly clearUnreadForCharacter = (characterId: string): void => {
    this.clearedAt.set(characterId, Date.now());
    this.change((chat) =>
      chat.character_id === characterId ? { ...chat, unread_count: 0 } : chat,
    );
  };

  takeMatch(): void {
    this.matchedAt = ++this.lastTurn;
    this.set({ isMatchNew: true });
  }

  takeLeft(left: LeftChat): void {
    this.change((chat) => (chat.match_id === left.matchId ? afterVisit(chat, left) : chat));
  }

  takeEnd(matchId: string): void {
    this.change((chat) => (chat.match_id === matchId ? [] : chat));
  }

  /** As its clock reckons it, until the server tells. */
  takeStamina(characterId: string, stamina: StaminaState): void {
    this.show(
      this.all.map((chat) => (chat.character_id === characterId ? { ...chat, stamina } : chat)),
    );
  }

  private take(chats: ChatSummary[], askedAt: number): void {
    if (askedAt < this.toldAt) return;
    this.toldAt = askedAt;
    this.changes = this.changes.filter(({ at }) => at > askedAt);
    this.show(
      this.changes.reduce((told, { change }) => told.flatMap(change), chats),
      { isMatchNew: askedAt < this.matchedAt, isLoading: false },
    );
  }

  private change(change: Change): void {
    this.changes.push({ at: ++this.lastTurn, change });
    if (this.get().chats) this.show(this.all.flatMap(change));
  }

  private show(next: ChatSummary[], rest: Partial<ChatsState> = {}): void {
    if (this.isClosed) return;
    const totalUnreadCount = next.reduce((sum, { unread_count }) => sum + unread_count, 0);
    void NotificationService.setBadgeCount(totalUnreadCount);
    this.set({ chats: merged(this.all, next), totalUnreadCount, ...rest });
  }
}

/** What has not changed keeps its object, so that it is not drawn again. */
function merged(held: ChatSummary[], next: ChatSummary[]): ChatSummary[] {
  const byMatch = new Map(held.map((chat) => [chat.match_id, chat]));
  const chats = next.map((chat) => replaceEqualDeep(byMatch.get(chat.match_id), chat));
  const isSame = chats.length === held.length && chats.every((chat, at) => chat === held[at]);
  return isSame ? held : chats;
}
