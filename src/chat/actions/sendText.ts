import { APIService } from '@/api/apiService';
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
import type { ChatMessage, SendMessageResponse } from '../types';

/** How long an answer may take whose announcement got lost. */
const LOST_REPLY_MS = 60_000;
const STATE_WAIT_MS = 3000;

type Refusal = 'outOfEnergy' | 'resting' | 'onDate';

type SendOutcome = { result: 'sent' | 'ignored' | Refusal } | { result: 'failed'; error: unknown };

/**
 * Ends when the server has the message, or hasn't: then its text goes back through `messages.unsent`.
 * The answers go on appearing afterwards.
 */
export async function sendText(chat: Visit, written: string): Promise<SendOutcome> {
  const { messages, conversation, cache, events } = chat;
  const text = written.trim();
  if (!text || messages.underWay.get().text) return { result: 'ignored' };
  if (isOutOfEnergy(cache)) {
    messages.unsent.giveBack(written);
    // By a device's clock that is behind, messages are back long before one is due.
    void cache.invalidateQueries({ queryKey: walletKeys.energy });
    return { result: 'outOfEnergy' };
  }

  const session = APIService.sessionSignal;
  const anchor = conversation.beginSending(text);
  const outcome = await send(chat, messages.write('text', { text }), anchor);
  conversation.endSending(outcome.result === 'sent');
  if (outcome.result === 'sent' && !session.aborted) events.accepted();
  return outcome;
}

async function send(chat: Visit, pending: ChatMessage, anchor?: number): Promise<SendOutcome> {
  const { match, messages, conversation, server, events } = chat;
  const { message_id, contents } = pending;
  const session = APIService.sessionSignal;
  const level = levelOf(chat);
  const { attempt } = messages.unsent;
  /** Its copy takes the place of ours, unless it is known as that of an earlier try. */
  const isStored = () => !messages.has(message_id) || messages.unsent.attempt !== attempt;

  let reply: SendMessageResponse | undefined;
  try {
    // Without an anchor the server would take a second try for a second message. So nothing goes out
    // before it has told whether it has the first.
    if (attempt && anchor === undefined) await conversation.readLatest();
    if (session.aborted) return { result: 'ignored' };
    if (isStored()) events.replyLost();
    else {
      const answer = await server.sendMessage(match.matchId, contents.text ?? '', anchor);
      // Empty, or not the server's: its own is lost, which fetch tells by a TypeError.
      if (!answer.user_message) throw new TypeError('The answer names no message');
      reply = answer;
    }
  } catch (error) {
    if (session.aborted) return { result: 'ignored' };
    logger.warn('Failed to send message:', error);
    // Unless it has said no, the server may have the message all the same.
    if (isTransient(error)) {
      events.replyLost();
      await conversation.lookUp();
    }
    if (!isStored()) {
      if (session.aborted) return { result: 'ignored' };
      messages.takeBack(pending, anchor);
      return catchUpWith(error, chat);
    }
  }
  if (!reply) {
    messages.remove(message_id);
    return goOnWithoutReply(chat, level);
  }

  try {
    await takeReply(chat, message_id, reply);
  } catch (error) {
    logger.error('[ChatDetail] A step after a sent message failed:', error);
  }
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
  // What a late answer sets off is found once that answer is here.
  if (!isDelayed) void delivery.then(() => followUp(chat, reply));
  if (!conversation.isOpen) return;

  void relationship.loadStamina();
  if (isDelayed) conversation.awaitReply();
  else {
    events.progressed({
      xpGained: relationship_xp - before.relationship_xp,
      badXpChange: typeof bad_xp === 'number' ? bad_xp - (before.bad_xp ?? 0) : undefined,
      isLevelUp: Boolean(level_up),
    });
  }
  events.sent(reply);
}

function followUp(chat: Visit, reply: SendMessageResponse) {
  const { match, conversation, relationship, cache, events } = chat;
  if (conversation.isOpen) events.narrated(reply.character_responses);
  const date = reply.pending_date;
  if (!date) return;
  if (conversation.isOpen && isBackgroundPendingDate(date)) return events.datePlanned(date);
  void cache.invalidateQueries({ queryKey: dateKeys.dateStatus(match.matchId) });
  // The state that came along may be from before the character proposed it.
  void relationship.loadMatchState();
}

async function goOnWithoutReply(chat: Visit, level: number | undefined): Promise<SendOutcome> {
  if (chat.messages.get()[0]?.sender_type === 'user') chat.conversation.awaitReply(LOST_REPLY_MS);
  await celebrateUntoldLevel(chat, level);
  return { result: 'sent' };
}

/** The screen has offered what the server didn't take, so it may be out of date. */
function catchUpWith(error: unknown, { conversation, relationship, cache }: Visit): SendOutcome {
  const refusal = refusalOf(error);
  if (isTransient(error)) conversation.doubt();
  else void conversation.sync();
  void relationship.loadMatchState();
  if (refusal === 'resting') void relationship.loadStamina();
  if (refusal === 'outOfEnergy') void cache.invalidateQueries({ queryKey: walletKeys.energy });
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
