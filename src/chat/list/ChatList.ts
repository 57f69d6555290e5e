import { replaceEqualDeep } from '@tanstack/react-query';

import type { APIService } from '@/api/apiService';
import { isNotFound } from '@/api/failures';
import { STORAGE_KEYS, StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';
import { onForegroundMessagePush } from '@/notifications/foregroundHandler';
import { PersonaEventEmitter } from '@/personas/personaEvents';
import type { StaminaState } from '@/wallet/types';

import type { LeftChat } from '../conversation/MessageLists';
import type { ChatSortMode, ChatSummary, MatchRef } from '../types';

import { afterVisit } from './afterVisit';
import { ListPacing } from './ListPacing';
import { StaminaWatch } from './StaminaWatch';

/** Who only passes through the tab costs no request. */
const FOCUS_DELAY_MS = 200;
/** By then the chat beside the list has told the server what was read. */
const CATCH_UP_MS = 1000;
const MINUTE_MS = 60_000;

type ListServer = Pick<typeof APIService, 'getChats' | 'deleteMatch' | 'sessionSignal'>;

interface ChatListState {
  /** In the server's order. */
  chats: ChatSummary[];
  /** Until the first load has ended, well or not. */
  isLoading: boolean;
  isRefreshing: boolean;
  /** Stays during the next try: meanwhile, no chats must not pass for no matches. */
  hasFailed: boolean;
  /** The time that the rows count their minutes from. */
  timeTick: number;
  sortMode: ChatSortMode;
  /** The match that a long press has picked for deletion. */
  selectedId: string | null;
  deletingId: string | null;
  /** Beside the list, where there is room. */
  inlineChat: MatchRef | null;
}

/** The chats of a player, kept current for as long as an answer is due in one of them. */
export class ChatList extends Store<ChatListState> {
  private readonly pacing = new ListPacing();
  private readonly poll = new Poll(
    () => this.read(),
    () => (this.get().hasFailed ? null : this.pacing.nextDelay(this.get().chats)),
  );
  private readonly stamina = new StaminaWatch({
    onTick: (characterId, stamina) => this.takeStamina(characterId, stamina),
    onWakeUp: (characterId) => this.wakeUp(characterId),
  });
  private isClosed = false;
  private hasChosenSort = false;
  /** Reads and deletions take a turn each. A reply from before the last change is out of date. */
  private turn = 0;
  private changedAt = 0;

  constructor(
    private readonly server: ListServer,
    private readonly onChanged: (chats: ChatSummary[]) => void,
  ) {
    super({
      chats: [],
      isLoading: true,
      isRefreshing: false,
      hasFailed: false,
      timeTick: Date.now(),
      sortMode: 'recent',
      selectedId: null,
      deletingId: null,
      inlineChat: null,
    });
  }

  open(): () => void {
    this.isClosed = false;
    void this.restoreSortMode();
    const subscriptions = [
      foregroundCoordinator.onRefresh(this.loadChats, 1),
      PersonaEventEmitter.onPersonaChanged(() => void this.loadChats()),
    ];
    return () => {
      this.isClosed = true;
      this.poll.close();
      subscriptions.forEach((end) => end());
    };
  }

  /** Returns the function for when the list is out of view again. */
  readonly focus = (): (() => void) => {
    const [firstLoad, minute] = [new OneShotTimer(), new OneShotTimer()];
    const tick = () => {
      this.set({ timeTick: Date.now() });
      minute.start(MINUTE_MS, tick);
    };
    const syncStaminaSubscriptions = () => this.stamina.follow(this.get().chats);

    firstLoad.start(FOCUS_DELAY_MS, () => void this.loadChats());
    tick();
    syncStaminaSubscriptions();
    const subscriptions = [
      this.subscribe(syncStaminaSubscriptions),
      onForegroundMessagePush(() => this.catchUp()),
    ];
    return () => {
      firstLoad.stop();
      minute.stop();
      this.poll.close();
      subscriptions.forEach((end) => end());
      this.stamina.follow([]);
    };
  };

  readonly loadChats = async (): Promise<void> => {
    await this.read();
    // Also after a read that failed or was overtaken: only an open poll hears of a push.
    if (!this.isClosed) this.poll.open();
  };

  readonly refresh = async (): Promise<void> => {
    this.set({ isRefreshing: true });
    await this.loadChats();
    this.set({ isRefreshing: false });
  };

  /** A push, or the chat beside the list, knows of news. */
  catchUp(): void {
    this.poll.soon(CATCH_UP_MS);
  }

  /** No read that began before knows of the visit. */
  readonly takeLeft = (left: LeftChat): void => {
    const { chats } = this.get();
    this.changedAt = ++this.turn;
    this.set({
      chats: chats.map((row) => (row.match_id === left.matchId ? afterVisit(row, left) : row)),
    });
  };

  readonly setSortMode = (sortMode: ChatSortMode): void => {
    this.hasChosenSort = true;
    this.set({ sortMode });
    // The storage has logged it, and the choice holds for as long as the list does.
    StorageService.set(STORAGE_KEYS.MATCHES_SORT_PREFERENCE, sortMode).catch(() => {});
  };

  readonly toggleDeleteSelection = (matchId: string): void =>
    this.set({ selectedId: this.get().selectedId === matchId ? null : matchId });

  async deleteChat(matchId: string): Promise<'ended' | 'failed' | 'signedOut'> {
    const session = this.server.sessionSignal;
    this.set({ deletingId: matchId });
    try {
      await this.server.deleteMatch(matchId);
    } catch (error) {
      if (session.aborted) return 'signedOut';
      // Gone already: the reply to an earlier try was lost.
      if (!isNotFound(error)) {
        logger.error('Failed to delete match:', error);
        this.set({ deletingId: null });
        return 'failed';
      }
    }
    this.changedAt = ++this.turn;
    const left = this.get().chats.filter(({ match_id }) => match_id !== matchId);
    this.hold(left);
    this.onChanged(left);
    this.set({ selectedId: null, deletingId: null });
    return 'ended';
  }

  private async read(): Promise<void> {
    const askedAt = ++this.turn;
    const session = this.server.sessionSignal;
    const counts = () => !this.isClosed && !session.aborted && askedAt > this.changedAt;
    try {
      const { chats } = await this.server.getChats();
      if (!counts()) return;
      this.changedAt = askedAt;
      this.hold(merged(this.get().chats, chats));
      this.set({ isLoading: false, hasFailed: false });
      this.onChanged(chats);
    } catch (error) {
      if (!counts()) return;
      logger.error('Failed to load chats:', error);
      this.set({ isLoading: false, hasFailed: true });
    }
  }

  /** The chat beside the list goes with its row. One that is newer than the list has had none. */
  private hold(chats: ChatSummary[]): void {
    const { chats: held, inlineChat } = this.get();
    const isOpen = ({ match_id }: ChatSummary) => match_id === inlineChat?.matchId;
    const hasGone = held.some(isOpen) && !chats.some(isOpen);
    this.set({ chats, inlineChat: hasGone ? null : inlineChat });
  }

  private async restoreSortMode(): Promise<void> {
    const stored = await StorageService.get(STORAGE_KEYS.MATCHES_SORT_PREFERENCE);
    if (stored === 'available' && !this.hasChosenSort) this.set({ sortMode: stored });
  }

  private takeStamina(characterId: string, stamina: StaminaState): void {
    this.set({
      chats: this.get().chats.map((chat) =>
        chat.character_id === characterId ? { ...chat, stamina } : chat,
      ),
    });
  }

  private wakeUp(characterId: string): void {
    const chat = this.get().chats.find(({ character_id }) => character_id === characterId);
    if (chat) this.pacing.expectNow(chat.match_id);
    void this.loadChats();
  }
}

/** What has not changed keeps its object, so that it is not drawn again. */
function merged(held: ChatSummary[], next: ChatSummary[]): ChatSummary[] {
  const byMatch = new Map(held.map((chat) => [chat.match_id, chat]));
  const chats = next.map((chat) => replaceEqualDeep(byMatch.get(chat.match_id), chat));
  const isSame = chats.length === held.length && chats.every((chat, at) => chat === held[at]);
  return isSame ? held : chats;
}
