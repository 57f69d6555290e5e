import type { QueryClient, QueryKey } from '@tanstack/react-query';

import { getMatchState } from '@/chat/matchState';
import type { ActiveDate, MatchState } from '@/chat/types';
import { waitAtMost } from '@/core/timeLimit';

import { dateKeys } from '../keys';
import { isReady } from '../surface';
import type { DateDetails, DateEndingState, DateSceneRecord, DateStatus } from '../types';

export const FAILURE_CHECK_MS = 1500;

export function readAgain(cache: QueryClient, ...keys: QueryKey[]): void {
  keys.forEach((queryKey) => void cache.invalidateQueries({ queryKey }));
}

/** A read that is under way is given up: it would put back what was there before. */
export function put<T>(cache: QueryClient, queryKey: QueryKey, next: T): void {
  void cache.cancelQueries({ queryKey });
  cache.setQueryData(queryKey, next);
}

export function amend<T>(cache: QueryClient, queryKey: QueryKey, change: (held: T) => T): void {
  const held = cache.getQueryData<T>(queryKey);
  if (held !== undefined) put(cache, queryKey, change(held));
}

/**
 * A date has begun, ended or been skipped. That shows at once: were it left to the reads that follow,
 * their failure would keep the user out of the date, or out of the chat.
 */
export function putActiveDate(cache: QueryClient, matchId: string, date: ActiveDate | null): void {
  const [state, status] = [dateKeys.matchState(matchId), dateKeys.dateStatus(matchId)];
  amend<DateStatus>(cache, status, (held) => ({ ...held, pending_date: null }));
  amend<MatchState>(cache, state, (held) => ({ ...held, active_date: date }));
  readAgain(cache, state, status);
}

/** A failed write reads the match state again, which may show that only the reply got lost. */
export async function activeDateAfterFailure(cache: QueryClient, matchId: string) {
  const queryKey = dateKeys.matchState(matchId);
  await waitAtMost(FAILURE_CHECK_MS, cache.refetchQueries({ queryKey }, { cancelRefetch: false }));
  return getMatchState(cache, matchId)?.active_date;
}

export function enteredDateOf(details: DateDetails): ActiveDate {
  const { date_instance_id, title, setting, mood, current_turn } = details;
  return { date_instance_id, title, setting, mood: mood ?? '', current_turn, has_entered: true };
}

/** The date has reached this scene. With `keepsReady`, one that can be read already stays as it is. */
export function withScene(
  details: DateDetails,
  scene: DateSceneRecord,
  { keepsReady = false } = {},
): DateDetails {
  return {
    ...details,
    scenes_history: placed(details.scenes_history, scene, keepsReady),
    current_turn: scene.turn_number,
    is_complete: scene.is_ending,
    outcome: scene.outcome ?? details.outcome,
  };
}

function placed(
  history: DateDetails['scenes_history'],
  scene: DateSceneRecord,
  keepsReady: boolean,
): DateSceneRecord[] {
  const scenes = history ?? [];
  const held = scenes.find(({ turn_number }) => turn_number === scene.turn_number);
  if (!held) return [...scenes, scene];
  if (keepsReady && isReady(held)) return scenes;
  return scenes.map((each) => (each === held ? scene : each));
}

/** The old form of a reply tells the whole date, under other names. */
export function detailsOf(state: DateEndingState): DateDetails {
  const { scenario_name, scenario_title, summary, current_scene, scenes_history, ...same } = state;
  return {
    ...same,
    title: scenario_title,
    setting: scenario_name,
    synopsis: summary,
    scenes_history: current_scene ? placed(scenes_history, current_scene, true) : scenes_history,
  };
}
