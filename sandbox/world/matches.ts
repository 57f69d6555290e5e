/*
 * Keeps the player's relationships and turns one into the records that describe a chat and its
 * place in the chat list. chatSummary takes its shared fields from matchState, so both follow the
 * same rules. Level and rest are worked out at each call, from the match's XP and stamina and the
 * clock.
 */
import { randomUUID } from 'node:crypto';

import type { ChatSummary, MatchState } from '@/chat/types';

import type { Character } from './characters';
import { isGenerating, previewOf } from './chat/messages';
import { STRAIN } from './chat/strain';
import type { Match } from './chat/types';
import type { Clock } from './Clock';
import { levelAt, spanOf } from './levels';
import type { Player } from './players';
import { perPlayer } from './players';
import { rested, staminaRecord } from './stamina';

/** A player's relationships, newest first. */
export const matchesOf = perPlayer((): Match[] => []);

export const matchWith = (player: Player, characterId: string) =>
  matchesOf(player).find(({ character }) => character.id === characterId);

/**
 * The new match is only built, not entered in matchesOf. That list is newest first, so whoever
 * adds it has to put it in front.
 */
export function newMatch(character: Character, clock: Clock): Match {
  return {
    id: randomUUID(),
    character,
    createdAt: clock.iso(),
    xp: 0,
    badXp: 0,
    broken: false,
    stamina: rested(clock),
    alwaysNarrate: null,
    messages: [],
    lastMessageId: 0,
    changedAt: new Map(),
    revision: 0,
    readUpTo: 0,
    unanswered: [],
    uploads: new Map(),
    memory: { turns: 0, suggestions: 0, said: [], narration: 'wrap_narration' },
    plans: [],
    activeDate: null,
    dates: [],
    nextDateAtTurn: 0,
  };
}

export function matchState(match: Match, clock: Clock): MatchState {
  const level = levelAt(match.xp);
  // relationship_xp is the total, but xp_to_next_level is the span of the whole level: 10 XP on
  // level 1 reports 50, not the 40 still to go.
  return {
    match_id: match.id,
    character_id: match.character.id,
    state: match.broken ? 'broken' : 'active',
    is_critical: match.badXp >= STRAIN.critical,
    stamina: staminaRecord(match.stamina, clock),
    relationship_level: level,
    relationship_xp: match.xp,
    xp_to_next_level: spanOf(level),
    bad_xp: match.badXp,
    apology_cost: STRAIN.apologyCostGems,
    active_date: match.activeDate,
    first_message_pending: match.messages.length === 0,
    always_narrate: match.alwaysNarrate,
    theme_color: '#E91E63',
    match_created_at: match.createdAt,
  };
}

export function chatSummary(match: Match, clock: Clock, avatarUrl: string): ChatSummary {
  const { state, is_critical, stamina, relationship_level, active_date, first_message_pending } =
    matchState(match, clock);
  const last = match.messages.at(-1);
  // Only the character's own messages past readUpTo count as unread, not notices. A match without
  // messages is new and has null as its last message, and one without a stamina record shows as
  // online.
  return {
    match_id: match.id,
    character_id: match.character.id,
    character_name: match.character.name,
    avatar_url: avatarUrl,
    unread_count: match.messages.filter(
      (message) => message.sender_type === 'character' && message.message_id > match.readUpTo,
    ).length,
    first_message_pending,
    relationship_level,
    availability: stamina?.is_resting ? 'resting' : 'online',
    state,
    is_critical,
    has_generating_image: match.messages.some(isGenerating),
    is_new: !last,
    last_message: last
      ? {
          content: previewOf(last),
          timestamp: last.timestamp,
          // The list knows only the two of them: a notice counts as the character's.
          sender_type: last.sender_type === 'user' ? 'user' : 'character',
        }
      : null,
    active_date,
    stamina,
  };
}
