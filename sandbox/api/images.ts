/*
 * Serves character portraits and persona photos from routes that share one signature check. The
 * routes sit in a registered scope of their own, so the hook added there covers them and not the
 * app's other routes. A request's path and token are verified first, and only then does a handler
 * look up the character to draw or the stored photo to send.
 */
import type { FastifyInstance } from 'fastify';

import type { Endpoints } from '../http/endpoints';
import { notFound, Problem } from '../http/problems';
import { personasOf } from '../world/players';
import { drawPortrait, drawVeiled } from '../world/portraits';
import type { World } from '../world/World';

import type { OfCharacter } from './characters';

export interface Sizing {
  token?: string;
  w?: number;
  h?: number;
}

const SIDE = { type: 'integer', minimum: 1, maximum: 4096 };
export const SIZING = {
  type: 'object',
  properties: { token: { type: 'string' }, w: SIDE, h: SIDE, q: { type: 'integer' }, f: {} },
};

export function requireSignedAddress(host: FastifyInstance, world: World): void {
  host.addHook<{ Querystring: Sizing }>('preHandler', async (request, reply) => {
    // The query is cut off because it carries the token itself. One signed path therefore serves
    // every size.
    const [path = ''] = request.url.split('?');
    if (!world.signer.verify(path, request.query.token ?? '')) {
      throw new Problem(403, 'This address is not valid.');
    }
    // A browser may reuse a picture for 86,400 seconds, which is one day. Replacing a persona's
    // photo changes the version in its path, so the new one is still fetched at once.
    void reply.headers({
      'Cache-Control': 'private, max-age=86400',
      'X-Content-Type-Options': 'nosniff',
    });
  });
}

/** The image host. Portraits come in the size asked for; uploaded photos as they were sent. */
export const images: Endpoints = (app, world) => {
  void app.register(async (host) => {
    requireSignedAddress(host, world);

    // Both folders get the same lookup and sizing, and differ only in the function that draws.
    for (const [folder, draw] of Object.entries({ characters: drawPortrait, veiled: drawVeiled })) {
      host.get<OfCharacter & { Params: { picture: string }; Querystring: Sizing }>(
        `/images/${folder}/:characterId/:picture`,
        { schema: { querystring: SIZING } },
        (request, reply) => {
          const character = world.cast.withId(request.params.characterId);
          if (!character) {
            throw notFound('Character');
          }
          const { w: width, h: height } = request.query;
          return reply
            .type('image/svg+xml')
            .send(draw(character, Number(request.params.picture), { width, height }));
        },
      );
    }

    host.get<{ Params: { id: string; version: string }; Querystring: Sizing }>(
      '/images/personas/:id/:version',
      { schema: { querystring: SIZING } },
      (request, reply) => {
        const { id, version } = request.params;
        // The address names no player, so the personas of all players are searched, including ones
        // that are not active.
        const avatar = world.players
          .all()
          .flatMap(personasOf)
          .find(({ persona_id }) => String(persona_id) === id)?.avatar;
        // Only the current version is served: after a second upload, version 1 answers 404.
        // Without an avatar the left side is the text "undefined", which a path could match, so
        // the avatar is tested as well.
        if (String(avatar?.version) !== version || !avatar) {
          throw notFound('Picture');
        }
        return reply.type(avatar.type).send(avatar.bytes);
      },
    );
  });
};
