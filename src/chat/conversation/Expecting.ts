import { typingEtaStore } from '@/api/typingEta';

import { computePollDelay, isRule1Active, type Rule1Input } from '../pacing';
import type { ChatMessage, MatchState } from '../types';

const FIRST_MESSAGE_PERIOD_MS = 5000;
const FIRST_MESSAGE_WINDOW_MS = 180_000;
const CLOSE_WATCH_PERIOD_MS = 3000;
const MISSED_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 30_000;
const PHOTO_GRACE_MS = 10_000;
/** The thirtieth look is the last. */
const WAKE_UP_WINDOW_MS = 87_000;

interface Facts {
  isBehind: boolean;
  lostReads: number;
  newest: ChatMessage | undefined;
  match: MatchState | undefined;
  hasProcessingImages: boolean;
  isSending: boolean;
}

export const rule1Input = (
  newest: ChatMessage | undefined,
  match: MatchState | undefined,
  now: number,
): Rule1Input => ({
  state: match?.state ?? 'active',
  availability: match?.stamina?.is_resting ? 'offline' : 'online',
  newestSenderType: newest?.sender_type,
  newestTimestamp: newest?.timestamp,
  hasCharacterReaction: Boolean(newest?.received_reactions?.length),
  now,
});

/** What an open chat waits for and since when, which decides when it asks for news. */
export class Expecting {
  private openedAt = -Infinity;
  /** When a photo was last seen in the making. */
  private photoAt = -Infinity;
  private wokenAt = -Infinity;
  /** One look is due then, whatever the rest says. */
  private lookAt = -Infinity;
  /** An answer is to come that the server hasn't sent along. */
  private delayedResponse = false;

  constructor(private readonly matchId: string) {}

  opened(): void {
    this.openedAt = Date.now();
  }

  reply(withinMs?: number): void {
    this.delayedResponse = true;
    if (withinMs !== undefined) this.lookAt = Date.now() + withinMs;
  }

  firstWords(): void {
    this.delayedResponse = true;
    this.wokenAt = Date.now();
  }

  answered(): void {
    this.delayedResponse = false;
    this.wokenAt = this.lookAt = -Infinity;
    typingEtaStore.evict(this.matchId);
  }

  /** Milliseconds until the next look; null when nothing is due. */
  nextLook(facts: Facts): number | null {
    const now = Date.now();
    if (facts.hasProcessingImages) {
      this.photoAt = now;
      this.delayedResponse = true;
    }
    const isWithin = (since: number, ms: number) => now - since < ms;
    const due = [
      !facts.newest && isWithin(this.openedAt, FIRST_MESSAGE_WINDOW_MS) && FIRST_MESSAGE_PERIOD_MS,
      isWithin(this.photoAt, PHOTO_GRACE_MS) && CLOSE_WATCH_PERIOD_MS,
      isWithin(this.wokenAt, WAKE_UP_WINDOW_MS) && CLOSE_WATCH_PERIOD_MS,
      facts.isBehind &&
        Math.min(MISSED_PAUSE_MS * 2 ** Math.max(0, facts.lostReads - 1), LONGEST_PAUSE_MS),
      this.delayedResponse && this.untilReply(facts, now),
      this.lookAt > now && this.lookAt - now,
    ].filter((ms) => typeof ms === 'number');
    return due.length > 0 ? Math.min(...due) : null;
  }

  private untilReply({ newest, match, isSending }: Facts, now: number): number | null {
    if (newest?.sender_type === 'user') this.guessEta(match, now);
    return computePollDelay({
      now,
      rule1Active: isRule1Active(rule1Input(newest, match, now)),
      ownSendInFlight: isSending,
      etaEntry: typingEtaStore.getEta(this.matchId),
      isEmptyChat: !newest,
      firstMessagePending: match?.first_message_pending,
      emptyChatFirstSeenMs: Date.parse(match?.match_created_at ?? '') || this.openedAt,
    });
  }

  /** While the character rests, its answer can be expected when it wakes. */
  private guessEta(match: MatchState | undefined, now: number): void {
    const minutes = match?.stamina?.is_resting ? match.stamina.minutes_to_threshold : null;
    if (typeof minutes !== 'number' || typingEtaStore.getEta(this.matchId)) return;
    typingEtaStore.setEta(this.matchId, new Date(now + minutes * 60_000).toISOString(), 'fallback');
  }
}
