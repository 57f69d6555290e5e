/*
 * Decides how a date comes about, whether the player asks for it or the character proposes it.
 * dateStatus and request both go by blockOf, so what the player is shown and what a request does
 * follow the same rules. Either way in leads to plan, which picks a scenario and adds the outing
 * to the match. The checks belong to the callers: plan itself makes none.
 */
import type { DateBlockReason, DateRequestResult, DateStatus } from '@/dates/types';

import { addMessage, text } from '../chat/messages';
import { STRAIN, takeToHeart } from '../chat/strain';
import { cueIn } from '../chat/topics';
import type { Chat, Match, Message } from '../chat/types';
import { book } from '../ledger';
import { levelAt } from '../levels';
import { perPlayer } from '../players';
import { wakesAt } from '../stamina';

import { SCENARIOS } from './scenarios';
import { offer, progressOf, writing } from './story';
import type { DatePace, Outing } from './types';

/**
 * answersBetween is counted in turns of the match's memory, and is added when a date is completed.
 */
export const DATES = { minLevel: 2, costGems: 50, answersBetween: 3 };

/**
 * Chosen by how many dates the match already has, so the order matters: “Again?” comes second
 * because it needs at least one earlier date. With three dates the first line returns.
 */
const ACCEPTING = [
  'Yes. I was beginning to think that I would have to ask. Give me a moment, I have an idea.',
  'Again? Good. I know just the place, and I am not telling you.',
  'You had me at the question mark. Let me arrange something.',
];
const TOO_TIRED =
  'I would fall asleep on your shoulder, and not in the charming way. Ask me when I have rested?';
const TOO_HURT = 'Not just now. I am still a little sore. But I like that you asked, so ask again.';
const PROPOSING =
  'I have been thinking. We have talked for long enough: come out with me. I will see to everything.';

/**
 * One is enough to look for, since request and proposeAtLevel both refuse to plan a second while
 * one is waiting.
 */
export const plannedDate = ({ dates }: Match) => dates.find(({ stage }) => stage === 'planned');

function blockOf({ player, match }: Chat): DateBlockReason | undefined {
  // The order is the precedence, as only the first reason that holds is reported: a player below
  // level 2 who also lacks gems hears min_level, not insufficient_gems. Any truthy value counts as
  // holding, which is why a date itself can stand in the list.
  const blocks: [DateBlockReason, unknown][] = [
    ['relationship_broken', match.broken],
    ['min_level', levelAt(match.xp) < DATES.minLevel],
    ['active_date', match.activeDate],
    ['pending_date', plannedDate(match)],
    ['bad_xp', match.badXp >= STRAIN.cold],
    ['cooldown', match.memory.turns < match.nextDateAtTurn],
    ['insufficient_gems', player.gems < DATES.costGems],
  ];
  return blocks.find(([, holds]) => holds)?.[0];
}

export function dateStatus(chat: Chat): DateStatus {
  const { player, match, clock } = chat;
  const [block, planned] = [blockOf(chat), plannedDate(match)];
  // pending_date is null when nothing is planned. While a planned date is still being written, or
  // if that failed, it is an object with awaiting_start false.
  return {
    can_request_date: !block,
    request_blocked_reason: block ?? null,
    current_level: levelAt(match.xp),
    min_level: DATES.minLevel,
    gem_cost: DATES.costGems,
    user_gem_balance: player.gems,
    pending_date: planned ? { awaiting_start: progressOf(planned, clock) === 'ready' } : null,
  };
}

/** The one that the wish speaks of, else the one that these two have seen least. */
function scenarioFor({ dates }: Match, wish: string) {
  // Counts dates at every stage, so a skipped one makes its scenario less fresh too.
  const times = (id: string) => dates.filter(({ scenario }) => scenario.id === id).length;
  // Sorts a copy, as sort would otherwise reorder the shared list for everybody. Ties keep the
  // order of SCENARIOS: a new pair without a wish gets cooking, and museum the next time.
  const freshFirst = [...SCENARIOS].sort((a, b) => times(a.id) - times(b.id));
  // The wish is tried in the same fresh-first order, so among several scenarios that fit it, the
  // least seen wins. A fitting scenario is taken even if it is the most seen of all.
  return freshFirst.find(({ cues }) => cueIn(wish, cues)) ?? freshFirst[0]!;
}

/**
 * Spread into the call to writing in plan. Only failing has a second figure, which falls halfway
 * through its 8000.
 */
const PLANNING_MS: Record<DatePace, [takes: number, fails?: number]> = {
  mixed: [4000],
  quick: [0],
  slow: [25000],
  failing: [8000, 4000],
  refusing: [4000],
};

/** An id is one date's, whoever it is with. */
const numberingOf = perPlayer(() => ({ lastId: 0 }));

/**
 * Adds a planned date without looking at blocks, gems or other dates, so callers must have done
 * so. The scenario is chosen before the new date joins the list, and so the date does not count
 * against itself.
 */
export function plan(
  { player, match, clock }: Chat,
  pace: DatePace,
  wish = '',
  isRequested = false,
): Outing {
  // The number is raised before it is used, so a player's first date has id 1, and the second has
  // 2 even with another character.
  const date: Outing = {
    ...writing(clock, ...PLANNING_MS[pace]),
    id: ++numberingOf(player).lastId,
    scenario: scenarioFor(match, wish),
    isRequested,
    stage: 'planned',
    turns: [],
    warmth: 0,
    offences: 0,
  };
  match.dates.push(date);
  return date;
}

const respond = (chat: Chat, words: string) =>
  addMessage(chat, 'character', { type: 'date_response', contents: { text: words } });

/** Only a yes costs gems. */
export function request(chat: Chat, pace: DatePace, wish?: string): DateRequestResult {
  const { player, match, clock } = chat;
  // This balance is read before anything is booked, which suits refusals because they charge
  // nothing. The answer for a yes reads player.gems again after booking.
  const refusal = { accepted: false, message: null, gems_charged: 0, gem_balance: player.gems };
  const block = blockOf(chat);
  // Leaves before anything is written, so a blocked request puts no message in the chat.
  if (block) {
    return { ...refusal, rejection_reason: block };
  }

  const contents = { action: 'request_date', user_preference: wish } as const;
  addMessage(chat, 'user', { type: 'date_request', contents });
  const isResting = wakesAt(match.stamina, clock) !== null;
  // Strain that gets this far is below STRAIN.cold, as blockOf has stopped the rest. Unlike a
  // block, this refusal leaves both the question and an answer in the chat. When the character is
  // both tired and hurt, tiredness is the reason given.
  if (isResting || match.badXp > 0) {
    takeToHeart(match, 'date');
    const message = respond(chat, isResting ? TOO_TIRED : TOO_HURT);
    return { ...refusal, message, rejection_reason: 'mood' };
  }

  // blockOf has made sure of at least 50 gems, so a player with exactly 50 ends at 0 and not
  // below.
  book(player, -DATES.costGems, 'date');
  // Picked before plan adds the new date, so that a first request finds a count of 0 and gets the
  // first line.
  const message = respond(chat, ACCEPTING[match.dates.length % ACCEPTING.length]!);
  return {
    accepted: true,
    message,
    gems_charged: DATES.costGems,
    gem_balance: player.gems,
    pending_date_status: 'pending',
    date_instance_id: plan(chat, pace, wish, true).id,
    character_name: match.character.name,
  };
}

/** At level 4 a character plans a date of their own, at 6 they have one ready, and so on in turn. */
export function proposeAtLevel(
  chat: Chat,
  level: number,
): { message: Message; pending_date: object } | undefined {
  const { match } = chat;
  // Leaves the even levels from 4 up. Gems and the waiting time after a date play no part: a
  // proposal is free, and may come sooner than a request could.
  if (level < 4 || level % 2 === 1 || match.badXp > 0 || match.activeDate || plannedDate(match)) {
    return undefined;
  }
  const message = addMessage(chat, 'character', text(PROPOSING));
  const date = plan(chat, 'mixed');
  const told = { date_instance_id: date.id };
  // Levels 4, 8 and 12 announce a date that is still pending; levels 6, 10 and 14 go on to offer
  // it at once, and report only its id.
  if (level % 4 === 0) {
    const character_name = match.character.name;
    return { message, pending_date: { ...told, status: 'pending', character_name } };
  }
  offer(chat, date);
  return { message, pending_date: told };
}
