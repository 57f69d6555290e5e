import { Store, type Readable } from '@/core/Store';

import type { ChatMessage, MessageContents, MessagePage, MessageType } from '../types';

import { isPending, isStoredCopy, newerCopy, newestFirst } from './copies';
import { Unsent } from './Unsent';

type Page = Pick<MessagePage, 'messages' | 'has_more'>;

/** How far the clocks of device and server may disagree. */
const CLOCK_SLACK_MS = 60_000;

/**
 * The messages of one match, each of them once, newest first: one unbroken stretch as the server told
 * it, what has come since, and in front what is still being sent. Whatever brings a message, it is
 * merged by its id; no reply takes away what the server doesn't know yet.
 */
export class MessageList implements Readable<readonly ChatMessage[]> {
  readonly unsent = new Unsent();
  /** One of each at a time. Who leaves the chat and comes back finds it still running. */
  readonly underWay = new Store({ text: false, upload: false, wakeUp: false, apology: false });
  /** A page has come, if only an empty one. */
  isRead = false;
  /** Older messages can be read from the server. Listeners hear when that changes. */
  hasOlder = false;

  private all: readonly ChatMessage[] = [];
  private shown: readonly ChatMessage[] = [];
  private readonly listeners = new Set<() => void>();
  private toldHasOlder = false;
  /** Up to this one nothing is missing. What a sending brings may lie beyond messages not yet read. */
  private completeTo = 0;

  /** They are here, but their time to be shown hasn't come. */
  private readonly staged = new Set<number>();
  /** A reply that was under way may still bring them. */
  private readonly removed = new Set<number>();
  /** For what is being sent: the newest message when it was written, if that was known. */
  private readonly writtenAfter = new Map<number, number>();
  private lastWritten = 0;
  /** Of stored messages that were written here: the id from before. */
  private readonly writtenAs = new Map<number, number>();
  /** They go with the next read, unless it has brought the server's copies. */
  private readonly leaving = new Set<number>();

  readonly get = () => this.shown;

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  /** Ids of the server; 0 without any. */
  get newestId(): number {
    return this.all.find((message) => !isPending(message))?.message_id ?? 0;
  }
  get oldestId(): number {
    return Math.max(0, this.all.at(-1)?.message_id ?? 0);
  }

  /** Storing a message gives it no other row, in which its photo would have to load again. */
  readonly rowOf = ({ message_id }: ChatMessage): string =>
    String(this.writtenAs.get(message_id) ?? message_id);

  has(messageId: number): boolean {
    return this.all.some(({ message_id }) => message_id === messageId);
  }

  /** Whether messages may be missing between this page and those held. */
  isApartFrom({ messages, has_more }: Page): boolean {
    return has_more && (messages.at(-1)?.message_id ?? 0) > this.completeTo;
  }

  /** The server's newest messages. Returns those that are news. */
  takeNewest({ messages: page, has_more }: Page): ChatMessage[] {
    this.isRead = true;
    const [newest, oldest] = [page[0]?.message_id, page.at(-1)?.message_id];
    if (newest === undefined || oldest === undefined) return [];
    // Overtaken by a later page that didn't reach back to it.
    if (this.completeTo > 0 && newest < this.oldestId) return [];
    const leavesGap = this.isApartFrom({ messages: page, has_more });
    if (leavesGap || oldest <= this.oldestId) this.hasOlder = has_more;
    const ids = new Set(page.map(({ message_id }) => message_id));
    const isStillThere = ({ message_id: id }: ChatMessage) =>
      id < 0 || id > newest || (id < oldest ? !leavesGap : ids.has(id));
    return this.read(page, this.all.filter(isStillThere));
  }

  /** The page before the message that was the oldest then. */
  takeOlder(before: number, { messages, has_more }: Page): void {
    if (before !== this.oldestId) return;
    this.hasOlder = has_more && messages.length > 0;
    this.merge(messages);
  }

  /** All that is new or has changed since the last read. Returns what is news. */
  takeChanges(messages: ChatMessage[]): ChatMessage[] {
    return this.read(this.withinReach(messages));
  }

  /** Something the server has just answered. */
  add(message: ChatMessage): void {
    this.merge(this.withinReach([message]));
  }

  /** What the user has just written, to be settled or removed when its sending ends. */
  write(type: MessageType, contents: MessageContents): ChatMessage {
    const now = Date.now();
    this.lastWritten = Math.min(-now, this.lastWritten - 1);
    const message: ChatMessage = {
      message_id: this.lastWritten,
      match_id: 'temp',
      sender_type: 'user',
      sender_id: 'temp',
      type,
      contents,
      received_reactions: [],
      timestamp: new Date(now).toISOString(),
    };
    if (this.isRead) this.writtenAfter.set(message.message_id, this.newestId);
    this.merge([message]);
    return message;
  }

  /**
   * For what is sent only after this read: all that the server has told by then is something else,
   * however alike. Until it has answered, no read brings a copy.
   */
  async tellApart({ message_id }: ChatMessage, read: Promise<void>): Promise<void> {
    this.writtenAfter.set(message_id, Infinity);
    await read;
    this.writtenAfter.set(message_id, this.newestId);
  }

  /** The server has it now, under its own id. */
  settle(pendingId: number, stored: ChatMessage): void {
    const pending = this.all.find(({ message_id }) => message_id === pendingId);
    const held = this.all.find(({ message_id }) => message_id === stored.message_id);
    if (pending && !held) this.writtenAs.set(stored.message_id, pendingId);
    this.merge(
      this.withinReach([newerCopy(pending, held ?? stored)]),
      this.all.filter((message) => message !== pending),
    );
  }

  /** Its words go back to the user. A later read may still show that the server has them. */
  takeBack(pending: ChatMessage, anchor: number | undefined): void {
    const text = pending.contents.text ?? '';
    this.remove(pending.message_id);
    // The first try of the same words may have arrived, long before this one.
    this.unsent.attempt ??= { text, anchor, isStoredAs: (copy) => this.isCopyOf(pending, copy) };
    this.unsent.giveBack(text);
  }

  update(messageId: number, change: (message: ChatMessage) => ChatMessage): void {
    this.set(this.all.map((one) => (one.message_id === messageId ? change(one) : one)));
  }

  remove(messageId: number): void {
    this.removed.add(messageId);
    this.set(this.all.filter(({ message_id }) => message_id !== messageId));
  }

  /** For what the server has answered, and may keep in the chat or not: its messages will tell. */
  removeUnlessKept(messageId: number): void {
    this.leaving.add(messageId);
  }

  /** Takes replies that are to be shown later, one by one. */
  stage(replies: ChatMessage[]): void {
    const ids = replies.map(({ message_id }) => message_id);
    ids.filter((id) => !this.has(id)).forEach((id) => this.staged.add(id));
    this.merge(this.withinReach(replies));
  }

  /** Shows the replies up to this one. */
  reveal(upTo = Infinity): void {
    this.staged.forEach((id) => id <= upTo && this.staged.delete(id));
    this.set(this.all);
  }

  /** What lies further back comes with its page; alone it would hide the gap before it. */
  private withinReach(messages: ChatMessage[]): ChatMessage[] {
    if (!this.hasOlder) return messages;
    return messages.filter(({ message_id }) => message_id >= this.oldestId);
  }

  private read(messages: ChatMessage[], held = this.all): ChatMessage[] {
    const { newestId } = this;
    this.merge(messages, held);
    this.leaving.forEach((id) => this.remove(id));
    this.leaving.clear();
    this.completeTo = Math.max(this.completeTo, messages[0]?.message_id ?? 0);
    return messages.filter(({ message_id }) => message_id > newestId);
  }

  private merge(copies: ChatMessage[], held = this.all): void {
    // Thousands may be held, and nearly always only the newest few change.
    const from = Math.min(...copies.map(({ message_id }) => Math.abs(message_id)));
    const end = held.findIndex((one) => !isPending(one) && one.message_id < from);
    const untouched = end < 0 ? [] : held.slice(end);

    const byId = new Map(
      held.slice(0, held.length - untouched.length).map((m) => [m.message_id, m]),
    );
    for (const copy of [...copies].reverse()) {
      if (this.removed.has(copy.message_id)) continue;
      const known = byId.get(copy.message_id) ?? this.pendingOf(copy, byId);
      if (known && isPending(known)) {
        byId.delete(known.message_id);
        this.writtenAs.set(copy.message_id, known.message_id);
      }
      byId.set(copy.message_id, newerCopy(known, copy));
    }
    this.unsent.see(copies);
    this.set([...[...byId.values()].sort(newestFirst), ...untouched]);
  }

  /** A read may bring the stored copy before the reply to the sending does. */
  private pendingOf(copy: ChatMessage, held: Map<number, ChatMessage>): ChatMessage | undefined {
    return [...held.values()].find((one) => isPending(one) && this.isCopyOf(one, copy));
  }

  private isCopyOf(pending: ChatMessage, stored: ChatMessage): boolean {
    if (isPending(stored) || !isStoredCopy(stored, pending)) return false;
    // The same words may have been said before.
    const newestThen = this.writtenAfter.get(pending.message_id);
    if (newestThen !== undefined) return stored.message_id > newestThen;
    return Date.parse(stored.timestamp) > Date.parse(pending.timestamp) - CLOCK_SLACK_MS;
  }

  private set(all: readonly ChatMessage[]): void {
    this.all = all;
    const shown = all.filter(({ message_id }) => !this.staged.has(message_id));
    const isSame =
      shown.length === this.shown.length && shown.every((one, i) => one === this.shown[i]);
    if (isSame && this.hasOlder === this.toldHasOlder) return;
    if (!isSame) this.shown = shown;
    this.toldHasOlder = this.hasOlder;
    [...this.listeners].forEach((listener) => listener());
  }
}
