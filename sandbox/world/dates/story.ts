/*
 * Plays a scenario as a growing list of turns and reports how far it has got. `enter` writes the
 * first turn; `choose` books an answer on the latest turn, updates the date's warmth, offences and
 * echo, and appends the next turn. `choose` does not check the answer, so `takes` has to be asked
 * first. Nothing is written in the background: a turn is complete when it is appended, and two
 * timestamps compared with the clock decide whether it may be shown yet. The date itself holds the
 * state, and `activate` copies a summary of it into the match.
 */
import { randomUUID } from 'node:crypto';

import type { ChoiceResult, DateDetails, DateSceneRecord } from '@/dates/types';

import type { Chat } from '../chat/types';
import type { Clock } from '../Clock';

import { hear } from './ownWords';
import type { Scene } from './scenarios/types';
import type { DatePace, Outing, Turn, Writing } from './types';
import { hasWalkedOut, verdictOf } from './verdict';

/**
 * The keys must match the values of `character.gender`. There is no subject form, so scenario
 * texts have to do without one. "lifts {their} chin" becomes "lifts his chin" for a male
 * character.
 */
const PRONOUNS = {
  female: { them: 'her', their: 'her' },
  male: { them: 'him', their: 'his' },
  'non-binary': { them: 'them', their: 'their' },
};

/**
 * Works on a copy of the text, so one scenario can serve dates with different characters.
 */
export function fill({ match: { character } }: Chat, text: string): string {
  const words = { name: character.name, ...PRONOUNS[character.gender] };
  // The pattern admits just the three keys of `words`, so the lookup finds a value for each match;
  // anything else in braces stays as written. Because the replacement is a function, a dollar sign
  // in a name is inserted literally.
  return text.replace(/\{(name|them|their)\}/g, (_, word: keyof typeof words) => words[word]);
}

/**
 * Both marks are points in time, not durations. Called with 5000 and 3000 at time 10000, it is
 * reported as failed before 13000, as generating before 15000, and as ready from then on. Without
 * `failsMs` the first mark is already reached, so no failure is reported.
 */
export function writing(clock: Clock, takesMs: number, failsMs = 0): Writing {
  return { failsUntil: clock.now() + failsMs, readyAt: clock.now() + takesMs };
}

export function progressOf({ failsUntil, readyAt }: Writing, clock: Clock) {
  // Readiness is tested first, so it wins even if the failing period were the longer one. A
  // failure passes by itself as the clock moves on.
  if (clock.now() >= readyAt) {
    return 'ready';
  }
  return clock.now() < failsUntil ? 'failed' : 'generating';
}

/**
 * Has to run before the new turn is pushed, because the present length of the list is the number
 * of the turn to come. Both callers do so by passing the result as an argument to `addTurn`.
 */
function sceneWriting(date: Outing, pace: DatePace, clock: Clock): Writing {
  const turn = date.turns.length;
  if (pace === 'slow') {
    return writing(clock, 12000);
  }
  // At the mixed pace only dates with an even id stumble, and only at turn 4, which is the last
  // scene of a scenario with five. The outcome depends on id and turn alone, so it can be
  // repeated.
  if (pace === 'failing' || (pace === 'mixed' && turn === 4 && date.id % 2 === 0)) {
    return writing(clock, 5000, 3000);
  }
  // Zero milliseconds means ready at once, since `progressOf` accepts the very moment of
  // `readyAt`. Every pace not handled above ends here, and so do the other turns of the mixed one.
  return writing(clock, pace === 'mixed' && turn === 2 ? 2500 : 0);
}

/**
 * Expects the date to include the latest answer already, because the walk-out, the verdict and the
 * echo are all read from it. When no scene is left, the ending supplies the text and the turn has
 * no choices.
 */
function addTurn(chat: Chat, date: Outing, time: Writing, sequel?: string, detour?: Scene): Turn {
  const { scenario, turns } = date;
  const turn_number = turns.length;
  // Walking out comes before everything, even a detour just chosen. A detour gets the number of
  // the scene it replaces: taken at turn 1 it becomes turn 2, and turn 3 goes on with `scenes[3]`.
  // With five scenes, turn 5 finds none and becomes the closing turn.
  const scene = hasWalkedOut(date) ? undefined : (detour ?? scenario.scenes[turn_number]);
  const { outcome, xp, ending } = verdictOf(date);
  const { narrative, line } = scene ?? ending;
  // This is false or undefined except in the last regular scene, and the filter below then drops
  // it, leaving no blank paragraph.
  const echo = scene && turn_number === scenario.scenes.length - 1 && date.echo;
  // A lingering scenario leaves its closing turn open, without choices but not marked as an
  // ending. A walk-out ends the date in either case.
  const is_ending = !scene && (!scenario.lingers || hasWalkedOut(date));
  const record: DateSceneRecord = {
    scene_id: randomUUID(),
    turn_number,
    narrative: fill(chat, [sequel, narrative, echo].filter(Boolean).join('\n\n')),
    character_dialogue: fill(chat, line),
    choices: scene?.answers.map(({ text }, at) => ({ id: idAt(at), text: fill(chat, text) })) ?? [],
    is_ending,
    ...(is_ending && { outcome, relationship_delta: xp }),
    status: 'ready',
  };
  // The scene is kept beside the record because the record shows only ids and texts; `choose`
  // needs the warmth, sequel, echo and detour as well.
  const turn = { ...time, record, scene };
  turns.push(turn);
  return turn;
}

/**
 * Serves both to hand out ids and to find the answer again, so the order of a scene's answers must
 * not change in between. There are letters for six answers; a seventh would get an empty id.
 */
const idAt = (place: number) => 'abcdef'.charAt(place);

/**
 * Writes a snapshot, not a live view, so it has to be called after the stage and the turns have
 * changed. An offered date without turns counts as being at turn 0.
 */
function activate({ match }: Chat, { id, scenario, stage, turns }: Outing): void {
  const { title, setting, mood } = scenario;
  match.activeDate = {
    date_instance_id: id,
    title,
    setting,
    mood,
    has_entered: stage === 'entered',
    current_turn: Math.max(0, turns.length - 1),
  };
}

export function offer(chat: Chat, date: Outing): void {
  date.stage = 'offered';
  activate(chat, date);
}

export function enter(chat: Chat, date: Outing, pace: DatePace): void {
  // Entering again keeps the turns there are, so the first scene is not written twice and no
  // progress is lost.
  if (date.turns.length === 0) {
    addTurn(chat, date, sceneWriting(date, pace, chat.clock));
  }
  date.stage = 'entered';
  activate(chat, date);
}

/** Whether the date's latest scene is there to be read, and takes this answer. */
export function takes(date: Outing, choiceId: string, clock: Clock): boolean {
  // Relies on at least one turn, so the date must have been entered.
  const latest = date.turns.at(-1)!;
  const ids = latest.record.choices?.map(({ id }) => id) ?? [];
  // Own words are accepted only where there are choices, so a closing turn takes no answer at all.
  const isOffered = ids.includes(choiceId) || (choiceId === 'custom' && ids.length > 0);
  return isOffered && progressOf(latest, clock) === 'ready';
}

export function choose(
  chat: Chat,
  date: Outing,
  pace: DatePace,
  choiceId: string,
  words = '',
): void {
  const { record, scene } = date.turns.at(-1)!;
  // An id that belongs to no answer, such as "custom", finds nothing, and the player's words are
  // then judged by `hear` instead.
  const answer = scene?.answers.find((_, at) => idAt(at) === choiceId);
  const heard = answer ? { ...answer, isOffence: false } : hear(chat, words, record.turn_number);
  record.user_choice_id = choiceId;
  record.custom_text = answer ? undefined : words;
  // These sums and the echo must be settled before `addTurn`, or the next turn would be built from
  // the state before this answer.
  date.warmth += heard.warmth;
  date.offences += Number(heard.isOffence);
  // An answer without an echo, or one in the player's own words, leaves the earlier echo in place.
  date.echo = answer?.echo ?? date.echo;
  addTurn(chat, date, sceneWriting(date, pace, chat.clock), heard.sequel, answer?.detour);
  activate(chat, date);
}

/** The reply to the choice made at a turn, however often it is sent. */
export function choiceResult(date: Outing, turn: number, clock: Clock): ChoiceResult {
  const recorded_choice_id = date.turns[turn]?.record.user_choice_id;
  const latest = date.turns.at(-1)!;
  const { turn_number } = latest.record;
  const progress = progressOf(latest, clock);
  if (progress === 'ready') {
    // The reply fits only if the latest turn directly follows the one asked about. For turn 2 that
    // is turn 3; if the date has moved on to turn 5, the status is "resync", and the latest scene
    // is sent along in both cases.
    const status = turn_number === turn + 1 ? 'ready' : 'resync';
    return { recorded_choice_id, status, scene: latest.record };
  }
  return {
    recorded_choice_id,
    status: progress === 'failed' ? 'failed' : 'processing',
    turn_number,
  };
}

/**
 * Holds back the text of an unready turn but keeps its id and number, so the full record can later
 * take its place. The failing period also appears as "generating" here; only `choiceResult` tells
 * the two apart.
 */
function recordOf(turn: Turn, clock: Clock): DateSceneRecord {
  if (progressOf(turn, clock) === 'ready') {
    return turn.record;
  }
  const { scene_id, turn_number } = turn.record;
  // An ending is not given away early: the flag stays false until the turn is ready.
  const blank = { narrative: '', character_dialogue: '', is_ending: false };
  return { scene_id, turn_number, ...blank, status: 'generating' };
}

/** How it went is told only once the date has been completed. */
export function detailsOf(chat: Chat, date: Outing): DateDetails {
  const { title, setting, mood, scenes } = date.scenario;
  const { outcome, xp, score, insight, ending } = verdictOf(date);
  // A skipped date does not count as completed, so it shows no outcome and a change of 0.
  const is_complete = date.stage === 'completed';
  // The estimate needs no correction for a detour, which replaces a scene and adds none. The
  // closing turn is not counted in it.
  return {
    date_instance_id: date.id,
    title,
    setting,
    mood,
    scenes_history: date.turns.map((turn) => recordOf(turn, chat.clock)),
    current_turn: Math.max(0, date.turns.length - 1),
    estimated_turns: scenes.length,
    is_complete,
    relationship_delta: is_complete ? xp : 0,
    ...(is_complete && {
      outcome,
      compatibility_score: score,
      compatibility_summary: fill(chat, insight),
      synopsis: fill(chat, ending.synopsis),
    }),
  };
}
