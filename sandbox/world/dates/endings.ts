/*
 * Ends an outing in one of two ways: played to its verdict, or called off. Completing it turns the
 * verdict into a card in the chat, xp and a waiting time before the next date, while skipping only
 * marks the date and leaves a message. Both change the match in place and return what the player
 * is to be told.
 */
import type { DateCompletion, DateSkipResult } from '@/dates/types';

import { addMessage, text } from '../chat/messages';
import { setStrain, STRAIN } from '../chat/strain';
import type { Chat } from '../chat/types';
import { gainXp, levelAt } from '../levels';

import { DATES } from './invitations';
import { fill } from './story';
import type { Outing } from './types';
import { hasWalkedOut, verdictOf } from './verdict';

const ANOTHER_TIME = 'Another time, then. It will keep, and so will I.';

/** Settles the date, and leaves its card in the chat. */
export function complete(chat: Chat, date: Outing): DateCompletion {
  const { player, match, clock } = chat;
  const { outcome, xp, score, insight, ending } = verdictOf(date);
  const { title, setting } = date.scenario;
  // Has to be read before the stage changes, or this date would count itself and none would ever
  // be the first. It looks at this match only, so each character can have a first date.
  const isFirst = match.dates.every(({ stage }) => stage !== 'completed');
  date.stage = 'completed';
  match.activeDate = null;
  // Finished at turn 10, the date holds off the next request through turns 10, 11 and 12, and turn
  // 13 is free again.
  match.nextDateAtTurn = match.memory.turns + DATES.answersBetween;
  if (hasWalkedOut(date)) {
    // Comes on top of the strain already there. STRAIN.cold is also the level from which blockOf
    // refuses a date for bad_xp.
    setStrain(match, match.badXp + STRAIN.cold);
  }

  const result = { relationship_delta: xp, compatibility_score: score };
  const summary = fill(chat, ending.synopsis);
  const contents = { ...result, date_instance_id: date.id, title, setting, summary, outcome };
  addMessage(chat, 'system', { type: 'date', contents });
  // Fields are evaluated from top to bottom, so gainXp runs before match.xp is read for the new
  // level and total. Keep it above them.
  return {
    ...result,
    ...gainXp(player, match, xp, clock),
    compatibility_summary: fill(chat, insight),
    new_relationship_level: levelAt(match.xp),
    new_relationship_xp: match.xp,
    analytics_events: isFirst ? ['date_completed', 'first_date_completed'] : ['date_completed'],
  };
}

/**
 * No longer planned, the date stops blocking a new request. No xp, waiting time or gems are
 * settled here.
 */
export function skip(chat: Chat, date: Outing): DateSkipResult {
  date.stage = 'skipped';
  const answer = addMessage(chat, 'character', text(ANOTHER_TIME));
  const { message_id, sender_type, contents, timestamp: created_at } = answer;
  return {
    success: true,
    acknowledgment_message: { message_id, sender_type, contents, created_at },
  };
}
