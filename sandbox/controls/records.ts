/*
 * Gathers what the world holds about one player, from gems and ledger to chats and drafts, into a
 * single plain object for reading. The endpoint finds the player and `recordsOf` builds the object
 * anew on each call, picking a few fields where the full entries would be too much.
 */
import type { Endpoints } from '../http/endpoints';
import type { Match } from '../world/chat/types';
import { rewardsOf } from '../world/checkIn';
import { draftsOf } from '../world/creation/drafts';
import { answersOf } from '../world/creation/sketch';
import { historyOf } from '../world/deck';
import { ledgerOf } from '../world/ledger';
import { matchesOf } from '../world/matches';
import type { Player } from '../world/players';
import { inventoryOf } from '../world/wallet';

import type { OfPlayer } from './players';
import { namedPlayer } from './players';

/**
 * Messages of other types and empty texts are left out. A turn without a choice adds nothing, so
 * choices of 'a', null and 'b' become ['a', 'b'].
 */
const relationship = ({ character, messages, dates }: Match) => ({
  with: character.name,
  texts: messages.flatMap(({ type, sender_type, contents: { text } }) =>
    type === 'text' && text ? [{ from: sender_type, text }] : [],
  ),
  dates: dates.map(({ stage, turns }) => ({
    stage,
    choices: turns.flatMap(({ record }) => record.user_choice_id ?? []),
  })),
});

/**
 * Swipes turn from pairs into an object keyed by character id, which JSON can carry and a test can
 * ask with `id in body.swipes`.
 */
const recordsOf = (player: Player) => ({
  gems: player.gems,
  ledger: ledgerOf(player),
  items: inventoryOf(player),
  check_ins: rewardsOf(player).map(({ item_key, quantity }) => ({ item_key, quantity })),
  swipes: Object.fromEntries([...historyOf(player).swipes].map(([id, { action }]) => [id, action])),
  likes_given: historyOf(player).likesGiven,
  matches: matchesOf(player).map(relationship),
  drafts: draftsOf(player).map((draft) => ({
    name: draft.name,
    status: draft.status,
    answers: answersOf(draft),
  })),
});

/**
 * Derived from the function, so that tests reading the reply follow a change of its fields.
 */
export type Records = ReturnType<typeof recordsOf>;

/** What a player has done, as the server has it: to find what got lost, or happened twice. */
export const records: Endpoints = (app, world) => {
  app.get<OfPlayer>('/sandbox/players/:email/records', (request) =>
    recordsOf(namedPlayer(world, request)),
  );
};
