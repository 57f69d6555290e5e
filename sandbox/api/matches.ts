/*
 * Lets the signed-in player list their matches, read or remove one, set its narration and pay for
 * an apology. Routes on a single match go through ownChat, which searches only the caller's
 * matches, so another player's id answers 404 just as an unknown one does. Handlers change the
 * player and the match in place, and later reads build their replies from those same objects.
 */
import type { FastifyRequest } from 'fastify';

import type { ApologyResponse } from '@/chat/types';

import { replyIfChanged } from '../http/conditional';
import type { Endpoints } from '../http/endpoints';
import { portraitUrl } from '../http/imageUrl';
import { notFound } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { apologise } from '../world/chat/send';
import { STRAIN } from '../world/chat/strain';
import type { Chat } from '../world/chat/types';
import { book } from '../world/ledger';
import { chatSummary, matchesOf, matchState } from '../world/matches';
import type { World } from '../world/World';

export interface OfMatch {
  Params: { matchId: string };
}

/** The signed-in player, and the match of theirs that the path names. */
export function ownChat(world: World, request: FastifyRequest<OfMatch>): Chat {
  const player = signedIn(world, request);
  const match = matchesOf(player).find(({ id }) => id === request.params.matchId);
  if (!match) {
    throw notFound('Match');
  }
  return { player, match, clock: world.clock };
}

export const ownMatch = (world: World, request: FastifyRequest<OfMatch>) =>
  ownChat(world, request).match;

const NARRATION = {
  type: 'object',
  required: ['always_narrate'],
  properties: { always_narrate: { type: 'boolean' } },
};

export const matches: Endpoints = (app, world) => {
  const { clock } = world;

  app.get('/api/matches', (request, reply) => {
    const chats = matchesOf(signedIn(world, request)).map((match) =>
      chatSummary(match, clock, portraitUrl(world, request, match.character)),
    );
    return replyIfChanged(request, reply, { chats });
  });

  app.get<OfMatch>('/api/matches/:matchId/state', (request, reply) =>
    replyIfChanged(request, reply, matchState(ownMatch(world, request), clock)),
  );

  app.delete<OfMatch>('/api/matches/:matchId', (request) => {
    const { player, match } = ownChat(world, request);
    const all = matchesOf(player);
    // ownChat has just found this match in the player's list, so indexOf does not give -1, which
    // would make splice remove the last match instead.
    all.splice(all.indexOf(match), 1);
    return { success: true };
  });

  app.patch<OfMatch & { Body: { always_narrate: boolean } }>(
    '/api/matches/:matchId/narration',
    { schema: { body: NARRATION } },
    (request) => {
      const { always_narrate } = request.body;
      ownMatch(world, request).alwaysNarrate = always_narrate;
      return { always_narrate };
    },
  );

  app.post<OfMatch>('/api/matches/:matchId/apology', (request): ApologyResponse => {
    const chat = ownChat(world, request);
    // An unbroken match is refused before the gems are looked at, so nobody pays for nothing. Both
    // refusals are returned rather than thrown, so they arrive with status 200 and the app must
    // look for the error field.
    if (!chat.match.broken) {
      return { error: 'match_not_broken', message: 'There is nothing to apologise for.' };
    }
    if (chat.player.gems < STRAIN.apologyCostGems) {
      return { error: 'insufficient_gems', required_gems: STRAIN.apologyCostGems };
    }
    // The balance was checked just above, and no await stands between the check and this payment,
    // so a second request cannot spend the same gems in the meantime.
    book(chat.player, -STRAIN.apologyCostGems, 'apology');
    return apologise(chat);
  });
};
