/*
 * Shows what the world holds about its players and lets a caller change, sign out, reset or remove
 * one of them. The routes for a single player find them by the email in the path, with a lookup
 * that other controls share. Reading, changing and resetting answer with the same view, built anew
 * from the live player, so the caller sees the state after the change.
 */
import type { FastifyRequest } from 'fastify';

import type { Endpoints } from '../http/endpoints';
import { notFound } from '../http/problems';
import { matchesOf } from '../world/matches';
import { onboardingStatus } from '../world/onboarding';
import { personasOf, type Player } from '../world/players';
import type { World } from '../world/World';

export interface OfPlayer {
  Params: { email: string };
}

/** The player whom the path names. */
export function namedPlayer(world: World, request: FastifyRequest<OfPlayer>): Player {
  const player = world.players.withEmail(request.params.email);
  // Throws instead of returning nothing, so the handlers can use the result without a check of
  // their own.
  if (!player) {
    throw notFound('Player');
  }
  return player;
}

/**
 * The names must be those of the player's own fields, because the body is copied onto the player
 * as it is. Whatever is not listed here is kept from being copied.
 */
const CHANGES = {
  type: 'object',
  additionalProperties: false,
  properties: {
    gems: { type: 'integer', minimum: 0 },
    xp: { type: 'integer', minimum: 0 },
    active: { type: 'boolean' },
  },
};

/** What the server knows of each player, and the knobs to change it. */
export const players: Endpoints = (app, world) => {
  // Gives a selection and not the player itself: matches shrink to an id and a name, and the
  // avatar to whether there is one.
  const view = (player: Player) => ({
    email: player.email,
    user_id: player.userId,
    name: player.name,
    language: player.language,
    active: player.active,
    gems: player.gems,
    xp: player.xp,
    has_photo: player.persona.avatar !== null,
    onboarding: onboardingStatus(player, null),
    push_tokens: world.push.tokensOf(player),
    matches: matchesOf(player).map(({ id, character }) => ({ match_id: id, with: character.name })),
  });

  app.get('/sandbox/players', () => ({ players: world.players.all().map(view) }));

  app.get<OfPlayer>('/sandbox/players/:email', (request) => view(namedPlayer(world, request)));

  // The app finds out when its access token has expired.
  app.delete<OfPlayer>('/sandbox/players/:email/sessions', (request) => {
    world.sessions.closeAll(namedPlayer(world, request));
    return { success: true };
  });

  // Object.assign changes the player in place and returns the same object, which view then reads.
  // An empty body changes nothing.
  app.patch<OfPlayer & { Body: Partial<Player> }>(
    '/sandbox/players/:email',
    { schema: { body: CHANGES } },
    (request) => view(Object.assign(namedPlayer(world, request), request.body)),
  );

  app.delete<OfPlayer>('/sandbox/players/:email/personas', (request) => {
    const player = namedPlayer(world, request);
    // The old id is written after the blank fields and so wins over the blank persona's own: the
    // player keeps their persona_id and loses the rest.
    player.persona = { ...world.players.blankPersona(), persona_id: player.persona.persona_id };
    // Swaps the whole content of the existing array for one entry, so other holders of the array
    // see it too. That entry is the very object in player.persona, so the two cannot drift apart.
    personasOf(player).splice(0, Infinity, player.persona);
    return view(player);
  });

  app.delete<OfPlayer>('/sandbox/players/:email', (request) => {
    world.players.remove(namedPlayer(world, request));
    return { success: true };
  });
};
