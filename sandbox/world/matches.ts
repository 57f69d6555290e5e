import { randomUUID } from 'node:crypto';

import type { ChatMessage, ChatSummary, MatchState, MessagePage } from '@/chat/types';

import type { Character } from './characters';
import type { Clock } from './Clock';
import { levelAt, spanOf } from './levels';
import { perPlayer } from './players';
import type { Stamina } from './stamina';
import { rested, staminaRecord } from './stamina';

export interface Match {
  id: string;
  character: Character;
  createdAt: string;
  xp: number;
  badXp: number;
  broken: boolean;
  stamina: Stamina;
  alwaysNarrate: boolean | null;
  /** Oldest first. */
  messages: ChatMessage[];
  /** When a message was last written or changed, for reads that ask only for news. */
  changedAt: Map<number, number>;
  readUpTo: number;
}

/** A player's relationships, newest first. */
export const matchesOf = perPlayer((): Match[] => []);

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
    changedAt: new Map(),
    readUpTo: 0,
  };
}

export function addMessage(
  match: Match,
  at: number,
  message: Pick<ChatMessage, 'sender_type' | 'sender_id' | 'type' | 'contents'>,
): ChatMessage {
  const added: ChatMessage = {
    message_id: (match.messages.at(-1)?.message_id ?? 0) + 1,
    match_id: match.id,
    received_reactions: [],
    timestamp: new Date(at).toISOString(),
    ...message,
  };
  match.messages.push(added);
  match.changedAt.set(added.message_id, at);
  return added;
}

export function matchState(match: Match, clock: Clock): MatchState {
  const level = levelAt(match.xp);
  return {
    match_id: match.id,
    character_id: match.character.id,
    state: match.broken ? 'broken' : 'active',
    is_critical: match.badXp >= 80,
    stamina: staminaRecord(match.stamina, clock),
    relationship_level: level,
    relationship_xp: match.xp,
    xp_to_next_level: spanOf(level),
    bad_xp: match.badXp,
    apology_cost: 100,
    active_date: null,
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
    has_generating_image: false,
    is_new: !last,
    last_message: last
      ? {
          content: last.contents.text ?? '',
          timestamp: last.timestamp,
          // The list knows only the two of them: a notice counts as the character's.
          sender_type: last.sender_type === 'user' ? 'user' : 'character',
        }
      : null,
    active_date,
    stamina,
  };
}

export interface PageRequest {
  skip: number;
  limit: number;
  before_message_id?: number;
  after_message_id?: number;
  since?: number;
}

/** One page, newest first. A read that names a moment or a message gets only what is new. */
export function messagePage(match: Match, clock: Clock, request: PageRequest): MessagePage {
  const { skip, limit, before_message_id: before = Infinity, after_message_id: after } = request;
  const isNews = ({ message_id: id }: ChatMessage) =>
    (after === undefined && request.since === undefined) ||
    (after !== undefined && id > after) ||
    (request.since !== undefined && (match.changedAt.get(id) ?? 0) >= request.since * 1000);
  const matching = match.messages
    .filter((message) => message.message_id < before && isNews(message))
    .reverse();
  return {
    messages: matching.slice(skip, skip + limit),
    total: match.messages.length,
    has_more: matching.length > skip + limit,
    server_time: Math.floor(clock.now() / 1000),
  };
}
