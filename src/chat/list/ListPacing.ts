import { typingEtaStore } from '@/api/typingEta';
import { POLL_IMMINENT_MS } from '@/api/typingPacing';

import { computeListPollDelay, shouldEvict } from '../pacing';
import type { ChatSummary } from '../types';

/** A photo that takes longer is no longer waited for. */
const PHOTO_WINDOW_MS = 180_000;

/** Knows when the list is worth another look, and keeps the estimates that say so in order. */
export class ListPacing {
  /** Of the new matches, whose greeting is awaited only for so long. */
  private firstSeen = new Map<string, number>();
  private photoSeen = new Map<string, number>();

  /** Null while no answer is due. */
  nextDelay(chats: ChatSummary[]): number | null {
    const now = Date.now();
    this.maintainTypingEtas(chats, now);
    const delay = computeListPollDelay(this.buildListPollInputs(chats), now);
    // Else its row would say "sending" for as long as the list is in view.
    this.photoSeen = seenSince(this.photoSeen, chats, 'has_generating_image');
    const isPhotoDue = [...this.photoSeen.values()].some((at) => now - at < PHOTO_WINDOW_MS);
    return isPhotoDue ? Math.min(delay ?? Infinity, POLL_IMMINENT_MS) : delay;
  }

  /** A character who has just woken may write any moment. */
  expectNow(matchId: string): void {
    if (!typingEtaStore.getEta(matchId)) guess(matchId, Date.now());
  }

  /** What the server has estimated may be the answer to something newer. */
  expectNoMore(matchId: string): void {
    if (typingEtaStore.getEta(matchId)?.kind === 'fallback') typingEtaStore.evict(matchId);
  }

  /** Also when others have read the chats, or a row would show dots over words that have come. */
  forgetAnswered(chats: ChatSummary[], now = Date.now()): void {
    this.firstSeen = seenSince(this.firstSeen, chats, 'is_new');
    chats.forEach((chat) => evictIfAnswered(chat, now));
  }

  /** Only for rows that were just read: the minutes of older ones would count from now. */
  private maintainTypingEtas(chats: ChatSummary[], now: number): void {
    this.forgetAnswered(chats, now);
    chats.forEach((chat) => guessWakeUp(chat, now));
  }

  private buildListPollInputs(chats: ChatSummary[]) {
    return chats.map((chat) => ({
      matchId: chat.match_id,
      state: chat.state,
      availability: chat.availability,
      lastMessageSenderType: chat.last_message?.sender_type,
      lastMessageTimestamp: chat.last_message?.timestamp,
      etaEntry: typingEtaStore.getEta(chat.match_id),
      isEmptyChat: chat.is_new === true,
      firstMessagePending: chat.first_message_pending,
      firstSeenMs: this.firstSeen.get(chat.match_id),
    }));
  }
}

/** The matches that have this flag, and since when they have had it. */
const seenSince = (
  known: Map<string, number>,
  chats: ChatSummary[],
  flag: 'is_new' | 'has_generating_image',
) =>
  new Map(
    chats
      .filter((chat) => chat[flag])
      .map(({ match_id }) => [match_id, known.get(match_id) ?? Date.now()]),
  );

function evictIfAnswered(chat: ChatSummary, now: number): void {
  const { match_id, last_message } = chat;
  const estimate = typingEtaStore.getEta(match_id);
  if (!estimate) return;
  const facts = {
    characterMessageTimestamp:
      last_message?.sender_type === 'character' ? last_message.timestamp : null,
    firstMessagePending: chat.first_message_pending,
    now,
  };
  if (shouldEvict(estimate, facts)) typingEtaStore.evict(match_id);
}

/** Who rests can answer once awake. */
function guessWakeUp({ match_id, last_message, stamina }: ChatSummary, now: number): void {
  if (last_message?.sender_type !== 'user' || !stamina?.is_resting) return;
  const minutes = stamina.minutes_to_threshold;
  if (typeof minutes !== 'number' || typingEtaStore.getEta(match_id)) return;
  guess(match_id, now + minutes * 60_000);
}

const guess = (matchId: string, at: number) =>
  typingEtaStore.setEta(matchId, new Date(at).toISOString(), 'fallback');
