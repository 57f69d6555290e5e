import { asFailure, isTransient } from '@/api/failures';
import { isBackgroundPendingDate } from '@/api/typeGuards';
import { logger } from '@/core/logger';
import { waitAtMost } from '@/core/timeLimit';
import { dateKeys } from '@/dates/keys';
import { walletKeys } from '@/wallet/keys';
import { isOutOfEnergy } from '@/wallet/useEnergy';

import { dueTimes } from '../conversation/StagedReplies';
import type { Visit } from '../conversation/Visit';
import { getMatchState, putMatchState } from '../matchState';
import type { SendMessageResponse } from '../types';

/** How long an answer may take whose announcement got lost. */
const LOST_REPLY_MS = 60_000;
const STATE_WAIT_MS = 3000;

type Refusal = 'outOfEnergy' | 'resting' | 'onDate';

export type SendOutcome =
  { result: 'sent' | 'ignored' | Refusal } | { result: 'failed'; error: unknown };

/**
 * Ends when the server has the message, or hasn't: then its text goes back through `messages.unsent`.
 * The answers go on appearing afterwards.
 */
export async function sendText(chat: Visit, written: string): Promise<SendOutcome> {
  const { match, messages, conversation, server, cache } = chat;
  const text = written.trim();
  if (!text || messages.underWay.get().text) return { result: 'ignored' };
  if (isOutOfEnergy(cache)) {
    messages.unsent.giveBack(written);
    return { result: 'outOfEnergy' };
  }

  const anchor = conversation.beginSending(text);
  const pendingId = messages.write('text', { text }).message_id;
  const level = levelOf(chat);
  let reply: SendMessageResponse;
  try {
    reply = await server.sendMessage(match.matchId, text, anchor);
  } catch (error) {
    const outcome = await recover(chat, pendingId, text, error);
    if (outcome.result === 'sent') await celebrateUntoldLevel(chat, level);
    conversation.endSending(outcome.result === 'sent');
    return outcome;
  }

  try {
    await takeReply(chat, pendingId, reply);
  } catch (error) {
    logger.error('[ChatDetail] A step after a sent message failed:', error);
  }
  conversation.endSending(true);
  return { result: 'sent' };
}

async function takeReply(chat: Visit, pendingId: number, reply: SendMessageResponse) {
  const { messages, conversation, relationship, cache, events } = chat;
  const { user_message, match_state, global_level_up } = reply;
  const isDelayed = reply.generation_metadata?.delayed === true;
  const answers = isDelayed ? [] : reply.character_responses;
  const isOvertaken = messages.newestId > (answers.at(-1) ?? user_message).message_id;

  messages.settle(pendingId, user_message);
  const dueAt = dueTimes(reply.delivery_delays ?? [], answers.length);
  const delivery = conversation.replies.deliver(answers, dueAt);
  void cache.invalidateQueries({ queryKey: walletKeys.energy });

  const before = getMatchState(cache, chat.match.matchId) ?? match_state;
  // A chat that was left may have been opened anew since.
  if (isOvertaken || !conversation.isOpen) void relationship.loadMatchState();
  else await putMatchState(cache, chat.match.matchId, match_state);
  const { relationship_xp, bad_xp, level_up } = match_state;
  events.gained({ level_up, global_level_up });
  if (!conversation.isOpen) return;

  if (isDelayed) conversation.awaitReply();
  void delivery.then(() => followUp(chat, reply));
  void relationship.loadStamina();
  events.progressed({
    xpGained: relationship_xp - before.relationship_xp,
    badXpChange: typeof bad_xp === 'number' ? bad_xp - (before.bad_xp ?? 0) : undefined,
    isLevelUp: Boolean(level_up),
  });
  events.sent(reply);
}

function followUp({ match, conversation, cache, events }: Visit, reply: SendMessageResponse) {
  if (!conversation.isOpen) return;
  events.narrated(reply.character_responses);
  const date = reply.pending_date;
  if (!date) return;
  if (isBackgroundPendingDate(date)) events.datePlanned(date);
  else void cache.invalidateQueries({ queryKey: dateKeys.dateStatus(match.matchId) });
}

async function recover(
  { messages, conversation, relationship, cache, events }: Visit,
  pendingId: number,
  text: string,
  error: unknown,
): Promise<SendOutcome> {
  logger.warn('Failed to send message:', error);
  const reading = conversation.sync();
  // Unless it has said no, the server may have the message all the same. Then its copy replaces ours.
  if (isTransient(error)) {
    events.replyLost();
    await reading;
  }

  const isStored = !messages.has(pendingId);
  const refusal = refusalOf(error);
  if (isStored || refusal === 'outOfEnergy') {
    void cache.invalidateQueries({ queryKey: walletKeys.energy });
  }
  if (isStored) {
    if (messages.get()[0]?.sender_type === 'user') conversation.awaitReply(LOST_REPLY_MS);
    return { result: 'sent' };
  }

  void relationship.loadMatchState();
  messages.remove(pendingId);
  messages.unsent.giveBack(text);
  if (refusal === 'resting') void relationship.loadStamina();
  return refusal ? { result: refusal } : { result: 'failed', error };
}

const levelOf = ({ cache, match }: Visit) =>
  getMatchState(cache, match.matchId)?.relationship_level;

/** Only the lost reply knew the rewards. Awaited, or the next message's level would count twice. */
async function celebrateUntoldLevel(chat: Visit, previous_level: number | undefined) {
  await waitAtMost(STATE_WAIT_MS, chat.relationship.loadMatchState());
  const new_level = levelOf(chat);
  if (previous_level && new_level && new_level > previous_level) {
    chat.events.gained({ level_up: { previous_level, new_level } });
  }
}

function refusalOf(error: unknown): Refusal | null {
  const { detail, response, type } = asFailure(error);
  const reason = String(detail ?? response?.data?.detail ?? '');
  if (reason.includes('date is in progress')) return 'onDate';
  if (/currently resting/i.test(reason)) return 'resting';
  const isDepleted = String(type).endsWith('/energy-depleted');
  return isDepleted || /you've used all your messages/i.test(reason) ? 'outOfEnergy' : null;
}
