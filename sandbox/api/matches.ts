import type { FastifyRequest } from 'fastify';

import { replyIfChanged } from '../http/conditional';
import type { Endpoints } from '../http/endpoints';
import { portraitUrl } from '../http/imageUrl';
import { notFound } from '../http/problems';
import { signedIn } from '../http/signedIn';
import type { PageRequest } from '../world/matches';
import { chatSummary, matchesOf, matchState, messagePage } from '../world/matches';
import type { World } from '../world/World';

export interface OfMatch {
  Params: { matchId: string };
}

/** The signed-in player's match that the path names. */
export function ownMatch(world: World, request: FastifyRequest<OfMatch>) {
  const matches = matchesOf(signedIn(world, request));
  const match = matches.find(({ id }) => id === request.params.matchId);
  if (!match) {
    throw notFound('Match');
  }
  return match;
}

const PAGE_REQUEST = {
  type: 'object',
  properties: {
    skip: { type: 'integer', minimum: 0, default: 0 },
    limit: { type: 'integer', minimum: 1, maximum: 100, default: 50 },
    before_message_id: { type: 'integer', minimum: 1 },
    after_message_id: { type: 'integer', minimum: 1 },
    since: { type: 'number', minimum: 0 },
    include_state: { type: 'boolean', default: false },
  },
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

  app.get<OfMatch & { Querystring: PageRequest & { include_state: boolean } }>(
    '/api/matches/:matchId/chat/messages',
    { schema: { querystring: PAGE_REQUEST } },
    (request, reply) => {
      const { include_state: withState, ...wanted } = request.query;
      const match = ownMatch(world, request);
      const state = withState && { match_state: matchState(match, clock) };
      // The tag stands for the whole page, so a read of its news alone can be answered by 304.
      const { skip, limit, before_message_id } = wanted;
      const { messages } = messagePage(match, clock, { skip, limit, before_message_id });
      return replyIfChanged(
        request,
        reply,
        { ...messagePage(match, clock, wanted), ...state },
        { messages, ...state },
      );
    },
  );
};
