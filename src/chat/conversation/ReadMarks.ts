import { logger } from '@/core/logger';
import type { Readable } from '@/core/Store';
import type { ChatLook } from '@/notifications/types';

import type { MessageList } from './MessageList';
import type { ChatServer } from './seams';

/** Tells the server what the user has had before their eyes, and nothing else. */
export class ReadMarks {
  private isInView = false;
  private seenUpTo = 0;
  private markedUpTo = 0;
  /** Null until the user has had all of it before their eyes. */
  look: ChatLook | null = null;

  constructor(
    private readonly matchId: string,
    private readonly messages: MessageList,
    private readonly conversation: Readable<
      Record<'hasRead' | 'isBehind' | 'isDelivering', boolean>
    >,
    private readonly server: ChatServer,
  ) {}

  open(): () => void {
    const subscriptions = [
      this.messages.subscribe(this.see),
      this.conversation.subscribe(this.see),
    ];
    return () => {
      this.setInView(false);
      subscriptions.forEach((end) => end());
    };
  }

  /** On a focused screen of an active app. */
  setInView(isInView: boolean): void {
    if (this.isInView && this.isAllSeen) this.look = this.endOfLook();
    this.isInView = isInView;
    this.see();
  }

  get isAllSeen(): boolean {
    return this.isComplete && this.newestReceived <= this.seenUpTo;
  }

  /** False when something has come that the user leaves without having seen. */
  leave(): boolean {
    if (!this.isAllSeen) return false;
    // A second mark would only take in what has come to the server since, and nobody has seen.
    if (this.markedUpTo >= this.newestReceived) return true;
    this.server
      .markMessagesAsRead(this.matchId)
      .catch((error) => logger.warn('Failed to mark messages as read on exit:', error));
    return true;
  }

  /** A mark takes in all that the server has, also what hasn't come here yet or is still "typed". */
  private get isComplete(): boolean {
    const { hasRead, isBehind, isDelivering } = this.conversation.get();
    return hasRead && !isBehind && !isDelivering;
  }

  private get newestReceived(): number {
    return this.messages.get().find(({ sender_type }) => sender_type !== 'user')?.message_id ?? 0;
  }

  private endOfLook(): ChatLook {
    const at = Date.now();
    const isPhotoDue = this.messages
      .get()
      .some(({ type, contents }) => type === 'image' && contents.status === 'generating');
    return { at, photosAt: isPhotoDue ? (this.look?.photosAt ?? 0) : at };
  }

  private readonly see = (): void => {
    if (!this.isInView || !this.isComplete) return;
    this.seenUpTo = this.newestReceived;
    const at = Date.now();
    this.look = { at, photosAt: at };
    if (this.seenUpTo <= this.markedUpTo) return;
    const upTo = this.seenUpTo;
    this.markedUpTo = upTo;
    this.server.markMessagesAsRead(this.matchId).catch((error) => {
      logger.warn('Failed to mark messages as read:', error);
      // A later mark has taken them in.
      if (this.markedUpTo === upTo) this.markedUpTo = 0;
    });
  };
}
