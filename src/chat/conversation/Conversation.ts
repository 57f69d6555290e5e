import type { QueryClient } from '@tanstack/react-query';

import { isRateLimited, isTransient } from '@/api/failures';
import { logger } from '@/core/logger';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';
import { dateKeys } from '@/dates/keys';

import { getMatchState, putMatchState, refreshMatchState, watchMatchState } from '../matchState';
import type { ChatMessage, MatchRef, MessagePage, MessageQuery } from '../types';

import { Expecting } from './Expecting';
import type { MessageList } from './MessageList';
import { PhotoWatch } from './PhotoWatch';
import type { ChatEvents, ChatServer } from './seams';
import { StagedReplies } from './StagedReplies';
import { tryThrice } from './tryThrice';
import { Typing } from './Typing';

const PAGE_SIZE = 20;
const LATEST = 30;
const FIRST_WORDS = 5;

interface ConversationState {
  /** "failed" only while there is nothing to show: `load` tries again. */
  history: 'loading' | 'ready' | 'failed';
  /** The server has told the newest messages during this visit. */
  hasRead: boolean;
  /** It may know of news that no read has brought yet. */
  isBehind: boolean;
  isLoadingOlder: boolean;
  isDelivering: boolean;
}

/**
 * One visit to a chat: reads its messages and looks for news for as long as some are due. None of its
 * reads rejects.
 */
export class Conversation extends Store<ConversationState> {
  readonly typing: Typing;
  readonly replies: StagedReplies;
  isOpen = false;

  private readonly matchId: string;
  private readonly photos: PhotoWatch;
  private readonly expecting: Expecting;
  private readonly poll = new Poll(
    () => this.look(),
    () => this.nextDelay(),
  );
  private beganEmpty = false;
  /** Counted, since only a read that begins after the last one is sure to bring the news. */
  private signsOfNews = 0;
  /** In a row. */
  private lostReads = 0;
  /** It may also know of a message or a purchase that this device takes for failed. */
  private isInDoubt = false;
  private since?: number;
  /** The newest message when the chat was opened; 0 once its messages were synced. */
  private openedWith = Infinity;

  constructor(
    { matchId }: MatchRef,
    private readonly messages: MessageList,
    private readonly server: ChatServer,
    private readonly cache: QueryClient,
    private readonly events: ChatEvents,
  ) {
    const history = messages.isRead ? 'ready' : 'loading';
    super({
      history,
      hasRead: false,
      isBehind: false,
      isLoadingOlder: false,
      isDelivering: false,
    });
    this.matchId = matchId;
    this.photos = new PhotoWatch(events);
    this.expecting = new Expecting(matchId);
    this.typing = new Typing(matchId, messages, cache);
    this.replies = new StagedReplies(messages, {
      setTyping: (isTyping) => this.typing.expect('reply', isTyping),
      setDelivering: (isDelivering) => this.set({ isDelivering }),
    });
  }

  /**
   * Returns the function that ends the visit. After it nothing is asked and nothing is told; what was
   * being sent still finds its place among the messages.
   */
  open(): () => void {
    this.isOpen = true;
    const see = () => {
      this.photos.see(this.messages.get());
      this.poll.reschedule();
    };
    const ends = [
      this.messages.subscribe(see),
      this.messages.underWay.subscribe(() => this.poll.reschedule()),
      watchMatchState(this.cache, this.matchId, () => this.poll.reschedule()),
      this.typing.open(),
      this.replies.open(),
    ];
    this.poll.open();
    see();
    void this.load();
    return () => {
      this.isOpen = false;
      this.poll.close();
      ends.forEach((end) => end());
    };
  }

  /** Reads the history, at first or again, and tells the user when that fails. */
  readonly load = async (): Promise<void> => {
    if (!this.isOpen) return;
    // Until it has read them, a mark would take in messages that nobody has seen.
    if (this.get().hasRead) this.expectNews();
    if (this.get().history === 'failed') this.set({ history: 'loading' });
    try {
      const limit = this.messages.isRead ? LATEST : PAGE_SIZE;
      await tryThrice(
        () => this.readNewest(limit),
        () => this.isOpen,
      );
    } catch (error) {
      if (!this.messages.isRead) this.set({ history: 'failed' });
      this.historyFailed(error);
    }
  };

  readonly readOlder = async (): Promise<void> => {
    if (!this.isOpen || !this.messages.hasOlder || this.get().isLoadingOlder) return;
    const before = this.messages.oldestId;
    this.set({ isLoadingOlder: true });
    try {
      const query = { limit: PAGE_SIZE, before_message_id: before };
      const page = await tryThrice(
        () => this.server.getMessages(this.matchId, query),
        () => this.isOpen,
      );
      if (this.isOpen) this.messages.takeOlder(before, page);
    } catch (error) {
      this.historyFailed(error);
    }
    this.set({ isLoadingOlder: false });
  };

  /** Reads the latest messages again, whatever is expected. A failure is only logged. */
  async sync(): Promise<void> {
    if (this.isOpen) await this.lookUp();
  }

  /** For what a call has done on the server, which matters after the visit too. */
  async lookUp(): Promise<void> {
    await this.readLatest().catch((error) => logger.warn('Failed to sync messages:', error));
  }

  /** Rejects when the server doesn't tell. */
  async readLatest(): Promise<void> {
    await this.readNewest(LATEST);
    this.openedWith = 0;
  }

  /** A call was told as failed that may have been carried out: reads until the server has answered. */
  doubt(): void {
    this.isInDoubt = true;
    this.expectNews();
  }

  comeBack(): Promise<void> {
    this.replies.showAll();
    return this.catchUp();
  }

  async catchUp(): Promise<void> {
    this.expectNews();
    await this.sync();
    if (this.isOpen) await refreshMatchState(this.cache, this.matchId);
  }

  /** The character will answer, though not at once. Someone may know when to look at the latest. */
  awaitReply(withinMs?: number): void {
    this.expecting.reply(withinMs);
    this.poll.reschedule();
  }

  /** After a wake-up: looks closely for a while. */
  awaitFirstWords(): void {
    this.expecting.firstWords();
    this.poll.soon();
  }

  /** A push message tells of news. */
  lookNow(): void {
    this.expecting.reply();
    this.expectNews();
    this.poll.soon();
  }

  /** Gives the last message that the user has seen; words that are tried again keep theirs. */
  beginSending(text: string): number | undefined {
    this.replies.showAll();
    this.typing.expect('firstWords', false);
    this.messages.underWay.set({ text: true });
    this.beganEmpty = !this.messages.newestId;
    const { unsent } = this.messages;
    if (unsent.attempt?.text !== text) unsent.attempt = null;
    return unsent.attempt ? unsent.attempt.anchor : this.anchor;
  }

  endSending(isStored: boolean): void {
    if (isStored) this.messages.unsent.attempt = null;
    this.messages.underWay.set({ text: false });
    if (!isStored) return;
    // The server answers again, and the history that failed is still missing.
    if (!this.get().hasRead) this.poll.soon();
    // The greeting may have been written just before, and polls ask only for what came after.
    else if (this.beganEmpty) void this.sync();
  }

  /** The newest message that the user has seen arrive, for the server to refer to. */
  private get anchor(): number | undefined {
    const newest = this.messages.get().find(({ message_id }) => message_id > 0);
    return newest && newest.message_id > this.openedWith ? newest.message_id : undefined;
  }

  private async readNewest(limit: number): Promise<void> {
    const { signsOfNews } = this;
    const page = await this.ask({ limit });
    const news = this.messages.takeNewest(page);
    if (!this.isOpen) return;
    this.since = page.server_time ?? this.since;
    if (this.get().hasRead) this.hear(news);
    else this.begin();
    const isBehind = this.signsOfNews > signsOfNews;
    this.set({ history: 'ready', hasRead: true, isBehind });
    if (this.isInDoubt && !isBehind) this.endDoubt();
    this.poll.reschedule();
  }

  private async ask(query: MessageQuery): Promise<MessagePage> {
    try {
      const page = await this.server.getMessages(this.matchId, query);
      this.lostReads = 0;
      return page;
    } catch (error) {
      // A refusal is an answer, which another try wouldn't change, unless it was only too soon.
      if (!isTransient(error) && !isRateLimited(error)) this.set({ isBehind: false });
      else {
        this.lostReads += 1;
        this.expectNews();
      }
      throw error;
    }
  }

  private expectNews(): void {
    this.signsOfNews += 1;
    this.set({ isBehind: true });
    this.poll.reschedule();
  }

  private begin(): void {
    const { newestId } = this.messages;
    this.openedWith = newestId;
    this.photos.startAfter(newestId);
    this.expecting.opened();
    // Its answer may have been promised during an earlier visit.
    if (this.messages.get()[0]?.sender_type === 'user') this.expecting.reply();
    if (!newestId) this.poll.soon();
  }

  private async look(): Promise<void> {
    if (this.isInDoubt || !this.get().hasRead) return this.sync();
    const isFirst = !this.messages.newestId;
    const { signsOfNews } = this;
    const page = await this.ask({
      include_state: true,
      ...(isFirst ? { limit: FIRST_WORDS } : { after_message_id: this.anchor, since: this.since }),
    }).catch((error) => logger.warn('Polling failed:', error));
    if (!page || !this.isOpen) return;

    // Nearly every chat has older messages than these. News are missing only if there were more than
    // a page holds: the latest page knows where they join on.
    const isFull = page.messages.length >= PAGE_SIZE;
    if (!isFirst && isFull && this.messages.isApartFrom(page)) return this.comeBack();
    this.since = page.server_time ?? this.since;
    const news = isFirst
      ? this.messages.takeNewest(page)
      : this.messages.takeChanges(page.messages);
    this.set({ isBehind: this.signsOfNews > signsOfNews });
    // Only news show that this state is not older than the one which a sending has brought.
    if (news.length === 0) return;
    this.hear(news);
    if (page.match_state) await putMatchState(this.cache, this.matchId, page.match_state);
    else void refreshMatchState(this.cache, this.matchId);
    // A greeting that narrates says nothing of what the user likes.
    if (this.isOpen && !isFirst) this.events.narrated(news);
  }

  private endDoubt(): void {
    this.isInDoubt = false;
    if (this.messages.get()[0]?.sender_type === 'user') this.expecting.reply();
    this.events.replyLost();
    void refreshMatchState(this.cache, this.matchId);
  }

  /** News are the answer, unless they are the user's own words. */
  private hear(news: ChatMessage[]): void {
    if (!news.some(({ sender_type }) => sender_type === 'character')) return;
    this.replies.showAll();
    this.expecting.answered();
    // They may propose a date, of which the promise of an answer was too early to tell.
    void this.cache.invalidateQueries({ queryKey: dateKeys.dateStatus(this.matchId) });
  }

  private historyFailed(error: unknown): void {
    logger.warn('Failed to load messages:', error);
    if (this.isOpen) this.events.historyFailed();
  }

  private nextDelay(): number | null {
    return this.expecting.nextLook({
      isBehind: this.get().isBehind,
      lostReads: this.lostReads,
      newest: this.messages.get()[0],
      hasProcessingImages: this.photos.hasProcessingImages,
      isSending: this.messages.underWay.get().text,
      match: getMatchState(this.cache, this.matchId),
    });
  }
}
