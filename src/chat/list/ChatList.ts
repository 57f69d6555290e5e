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

import type { ChatSortMode, ChatSummary, MatchRef } from '../types';
import type { Chats } from '../unread/Chats';

import { ListPacing } from './ListPacing';
import { StaminaWatch } from './StaminaWatch';

/** Who only passes through the tab costs no request. */
const FOCUS_DELAY_MS = 200;
/** By then the chat beside the list has told the server what was read. */
const CATCH_UP_MS = 1000;
const MINUTE_MS = 60_000;

type ListServer = Pick<typeof APIService, 'deleteMatch' | 'sessionSignal'>;

interface ChatListState {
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

/** Keeps a player's chats current for as long as an answer is due in one of them. */
export class ChatList extends Store<ChatListState> {
  private readonly pacing = new ListPacing();
  private readonly poll = new Poll(
    () => this.read(),
    () => (this.get().hasFailed ? null : this.pacing.nextDelay(this.chats.all)),
  );
  private readonly stamina = new StaminaWatch({
    onTick: (characterId, stamina) => this.chats.takeStamina(characterId, stamina),
    onWakeUp: (characterId) => void this.wakeUp(characterId),
  });
  private isClosed = false;
  private isInView = false;
  private hasChosenSort = false;

  constructor(
    private readonly server: ListServer,
    private readonly chats: Chats,
  ) {
    super({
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
      this.followRows(),
    ];
    return () => {
      this.isClosed = true;
      this.poll.close();
      subscriptions.forEach((end) => end());
    };
  }

  /** Returns the function for when the list is out of view again. */
  readonly focus = (): (() => void) => {
    this.isInView = true;
    const [firstLoad, minute] = [new OneShotTimer(), new OneShotTimer()];
    const tick = () => {
      this.set({ timeTick: Date.now() });
      minute.start(MINUTE_MS, tick);
    };
    const keepUp = () => {
      this.stamina.follow(this.chats.all);
      this.pacing.forgetAnswered(this.chats.all);
      this.poll.wake();
    };

    firstLoad.start(FOCUS_DELAY_MS, () => void this.loadChats());
    tick();
    keepUp();
    const subscriptions = [
      this.chats.subscribe(keepUp),
      onForegroundMessagePush(() => this.catchUp()),
    ];
    return () => {
      this.isInView = false;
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
    if (this.isInView) this.poll.open();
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
    this.chats.takeEnd(matchId);
    this.set({ selectedId: null, deletingId: null });
    return 'ended';
  }

  private async read(): Promise<void> {
    try {
      await this.chats.read();
      this.set({ hasFailed: false });
    } catch (error) {
      if (this.isClosed) return;
      logger.error('Failed to load chats:', error);
      this.set({ hasFailed: true });
    }
  }

  /** The chat beside the list goes with its row. One that is newer than the list has had none. */
  private followRows(): () => void {
    let rows = this.chats.all;
    return this.chats.subscribe(() => {
      const isOpen = ({ match_id }: ChatSummary) => match_id === this.get().inlineChat?.matchId;
      const hadRow = rows.some(isOpen);
      rows = this.chats.all;
      if (hadRow && !rows.some(isOpen)) this.set({ inlineChat: null });
    });
  }

  private async restoreSortMode(): Promise<void> {
    const stored = await StorageService.get(STORAGE_KEYS.MATCHES_SORT_PREFERENCE);
    if (stored === 'available' && !this.hasChosenSort) this.set({ sortMode: stored });
  }

  private async wakeUp(characterId: string): Promise<void> {
    const find = () => this.chats.all.find(({ character_id }) => character_id === characterId);
    const chat = find();
    // Before the read: a server whose clock is a little behind would put the answer off by a minute.
    if (chat) this.pacing.expectNow(chat.match_id);
    await this.loadChats();
    const last = find()?.last_message;
    const hasWritten = last?.sender_type === 'character' && last !== chat?.last_message;
    // Who woke while the list was out of view may have done so long ago.
    if (chat && hasWritten) this.pacing.expectNoMore(chat.match_id);
  }
}
