import type { ChatMessage } from '../types';

import type { MessageList } from './MessageList';

const FIRST_REPLY_MS = 500;
const TYPING_BEFORE_MS = 3000;

/** When each reply to a sent message is due: the pauses add up. */
export function dueTimes(pauses: number[], count: number): number[] {
  let due = 0;
  return Array.from({ length: count }, (_, i) => {
    due += pauses[i] ?? 0;
    return i === 0 && due === 0 ? FIRST_REPLY_MS : due;
  });
}

interface Stage {
  setTyping(isTyping: boolean): void;
  setDelivering(isDelivering: boolean): void;
}

/**
 * Shows replies one after another as if they were being typed. They are in the list from the start, so
 * whatever cuts this short can only show them early.
 */
export class StagedReplies {
  private isOpen = false;
  private timers: ReturnType<typeof setTimeout>[] = [];
  private finish: (() => void) | null = null;

  constructor(
    private readonly messages: MessageList,
    private readonly stage: Stage,
  ) {}

  /** Once closed, nobody is watching: replies are there at once. */
  open(): () => void {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      this.showAll();
    };
  }

  /**
   * `dueAt` counts from now, and no reply passes the one before it. Resolves once all are shown, on
   * time or early.
   */
  deliver(replies: ChatMessage[], dueAt: number[]): Promise<void> {
    this.showAll();
    // A read may have brought them first: nobody types what is there already.
    const isAnyNew = replies.some(({ message_id }) => !this.messages.has(message_id));
    this.messages.stage(replies);
    if (!this.isOpen || !isAnyNew) {
      this.messages.reveal();
      return Promise.resolve();
    }
    this.stage.setDelivering(true);
    let due = 0;
    replies.forEach(({ message_id }, i) => {
      due = Math.max(due, dueAt[i] ?? 0);
      const typesFrom = due - TYPING_BEFORE_MS;
      if (typesFrom > 0) this.at(typesFrom, () => this.stage.setTyping(true));
      else if (i === 0) this.stage.setTyping(true);

      // After an answer that came at once, the character draws breath.
      const typesOn = due > FIRST_REPLY_MS;
      this.at(due, () => {
        if (i === replies.length - 1) return this.showAll();
        this.messages.reveal(message_id);
        this.stage.setTyping(typesOn);
      });
    });
    return new Promise((resolve) => (this.finish = resolve));
  }

  showAll(): void {
    const { finish } = this;
    if (!finish) return;
    this.finish = null;
    this.timers.splice(0).forEach(clearTimeout);
    this.messages.reveal();
    this.stage.setTyping(false);
    this.stage.setDelivering(false);
    finish();
  }

  private at(ms: number, run: () => void): void {
    this.timers.push(setTimeout(run, ms));
  }
}
