/*
 * Turns server replies about a date into the shapes the app holds: a ready date, a chat message or
 * an ending. An ending has two sources, the closing scene alone or the date's full details, and
 * both give the same shape. Nothing here fetches or stores.
 */
import type { ActiveDate, ChatMessage, MatchRef } from '@/chat/types';

import { DEFAULT_ESTIMATED_TURNS, findLatestReadyScene } from '../surface';
import type {
  DateDetails,
  DateEndingState,
  DateSceneRecord,
  DateSkipResult,
  PendingDateStatus,
  PreparingDate,
  ReadyDate,
} from '../types';

/** Even without a scenario: the card is the only way back to the composer. */
export function readyDateOf(
  reply: PendingDateStatus,
  awaited: PreparingDate | null,
): ReadyDate | null {
  // The reply's own id wins over the awaited one. With neither, the result is null even if the
  // reply reports a pending date.
  const dateInstanceId = reply.date_instance_id ?? awaited?.dateInstanceId;
  if (!reply.has_pending_date || dateInstanceId === undefined) return null;
  return {
    dateInstanceId,
    scenario: reply.scenario ?? { title: '', setting: '' },
    triggerSource:
      reply.trigger_source === 'user_request' ? 'user_requested' : 'character_initiated',
  };
}

/**
 * Taking created_at out of the spread means the message carries that time only as timestamp.
 */
export const acknowledgmentOf = (
  { created_at, ...told }: NonNullable<DateSkipResult['acknowledgment_message']>,
  { matchId, characterId }: MatchRef,
): ChatMessage => ({
  ...told,
  match_id: matchId,
  sender_id: characterId,
  type: 'text',
  received_reactions: [],
  timestamp: created_at,
});

/**
 * Completion is taken for granted here, and a scene without a relationship_delta counts as 0.
 */
export const endingOfScene = (date: ActiveDate, scene: DateSceneRecord): DateEndingState => ({
  date_instance_id: date.date_instance_id,
  scenario_name: date.setting,
  scenario_title: date.title,
  current_turn: scene.turn_number,
  estimated_turns: DEFAULT_ESTIMATED_TURNS,
  is_complete: true,
  outcome: scene.outcome,
  current_scene: scene,
  scenes_history: [],
  relationship_delta: scene.relationship_delta ?? 0,
});

/**
 * Unlike endingOfScene, this copies is_complete, so the result can describe an unfinished date.
 */
export const endingOfDetails = (details: DateDetails): DateEndingState => ({
  date_instance_id: details.date_instance_id,
  scenario_name: details.setting,
  scenario_title: details.title,
  current_turn: details.current_turn,
  estimated_turns: details.estimated_turns ?? DEFAULT_ESTIMATED_TURNS,
  is_complete: details.is_complete,
  outcome: details.outcome,
  current_scene: findLatestReadyScene(details.scenes_history),
  scenes_history: details.scenes_history,
  relationship_delta: details.relationship_delta,
  summary: details.synopsis,
});
