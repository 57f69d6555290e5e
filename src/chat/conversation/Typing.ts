import type { QueryClient } from '@tanstack/react-query';

import { typingEtaStore } from '@/api/typingEta';
import { TYPING_WINDOW_MS } from '@/api/typingPacing';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';

import { getMatchState, watchMatchState } from '../matchState';
import { shouldEvict, typingByRules } from '../pacing';

import { rule1Input } from './Expecting';
import type { MessageList } from './MessageList';

/** Nobody types for ever, whatever became of the answer. */
const LONGEST_MS = { reply: 15_000, firstWords: TYPING_WINDOW_MS };

type Expected = keyof typeof LONGEST_MS;

/** Whether the dots show. */
export class Typing extends Store<{ isTyping: boolean }> {
  private readonly timer = new OneShotTimer();
  private readonly until: Record<Expected, number> = { reply: 0, firstWords: 0 };
  private isOpen = false;

  constructor(
    private readonly matchId: string,
    private readonly messages: MessageList,
    private readonly cache: QueryClient,
  ) {
    super({ isTyping: false });
  }

  open(): () => void {
    this.isOpen = true;
    const subscriptions = [
      this.messages.subscribe(this.see),
      typingEtaStore.subscribe(this.see),
      watchMatchState(this.cache, this.matchId, this.see),
    ];
    this.see();
    return () => {
      this.isOpen = false;
      this.timer.stop();
      subscriptions.forEach((end) => end());
    };
  }

  /** First words, after a wake-up, are expected only while the character hasn't spoken last. */
  expect(what: Expected, isDue: boolean): void {
    this.until[what] = isDue ? Date.now() + LONGEST_MS[what] : 0;
    this.see();
  }

  private readonly see = (): void => {
    if (!this.isOpen) return;
    const now = Date.now();
    const newest = this.messages.get()[0];
    const match = getMatchState(this.cache, this.matchId);
    const answeredAt = newest?.sender_type === 'character' ? newest.timestamp : null;
    if (answeredAt) this.until.firstWords = 0;

    const eta = typingEtaStore.getEta(this.matchId);
    const facts = {
      characterMessageTimestamp: answeredAt,
      firstMessagePending: match?.first_message_pending,
      now,
    };
    // The store tells of it, which brings us here again.
    if (eta && shouldEvict(eta, facts)) return typingEtaStore.evict(this.matchId);

    const { isTyping, changesAt } = typingByRules(rule1Input(newest, match, now), eta);
    const expected = Object.values(this.until).filter((at) => at > now);
    const next = Math.min(changesAt, ...expected);
    if (next === Infinity) this.timer.stop();
    else this.timer.start(next - now, this.see);
    this.set({ isTyping: isTyping || expected.length > 0 });
  };
}
