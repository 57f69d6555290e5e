/*
 * Registers devices for pushes, pages through the pushes a player has received and records which
 * were opened. The history is the player's own list from PushService, whose items are changed in
 * place, so the next page read shows the marks. A player's first registration also pays gems,
 * which are booked in the ledger.
 */
import type { FastifyRequest } from 'fastify';

import type {
  PushHistoryQuery,
  PushHistoryReply,
  PushRegistrationResult,
} from '@/notifications/types';

import type { Endpoints } from '../http/endpoints';
import { signedIn } from '../http/signedIn';
import { book } from '../world/ledger';
import { perPlayer } from '../world/players';
import { pushesOf } from '../world/PushService';

const FIRST_REGISTRATION_GEMS = 50;

const TOKEN = { type: 'string', minLength: 1, maxLength: 500 };
const REGISTRATION = { type: 'object', required: ['token'], properties: { token: TOKEN } };

/**
 * Validation fills in the defaults, which is why the handler can treat both numbers as present.
 */
const PAGE = {
  type: 'object',
  properties: {
    skip: { type: 'integer', minimum: 0, default: 0 },
    limit: { type: 'integer', minimum: 1, maximum: 100, default: 50 },
  },
};

/**
 * Kept for each player and not for each token, so a second phone or a repeated registration pays
 * nothing.
 */
const bonus = perPlayer(() => ({ granted: false }));

export const push: Endpoints = (app, world) => {
  app.post<{ Body: { token: string } }>(
    '/api/push/register',
    { schema: { body: REGISTRATION } },
    (request): PushRegistrationResult => {
      const player = signedIn(world, request);
      world.push.register(request.body.token, player);
      // The amount is settled before granted is set; the other way round, even the first
      // registration would come to 0. The first call gives 50 and later ones 0, which are not
      // booked.
      const gems = bonus(player).granted ? 0 : FIRST_REGISTRATION_GEMS;
      bonus(player).granted = true;
      if (gems > 0) {
        book(player, gems, 'notifications');
      }
      return { gems_granted: gems, gem_balance: player.gems };
    },
  );

  app.get<{ Querystring: Required<PushHistoryQuery> }>(
    '/api/push/notifications',
    { schema: { querystring: PAGE } },
    (request): PushHistoryReply => {
      const all = pushesOf(signedIn(world, request));
      const { skip, limit } = request.query;
      const notifications = all.slice(skip, skip + limit);
      // With 3 pushes, a skip of 1 and a limit of 1 end at 2, so more remain. A skip of 2 ends at
      // 3 and has_more is false. A skip past the end gives an empty page.
      return { notifications, total: all.length, has_more: skip + limit < all.length };
    },
  );

  // Both routes for a tapped push end here. The first opening time is kept on later calls, and a
  // push that was only marked as seen gets its time now. An id outside the player's history
  // answers success false.
  function open(request: FastifyRequest<{ Params: { id: string } }>) {
    const all = pushesOf(signedIn(world, request));
    const tapped = all.find(({ notification_id }) => notification_id === request.params.id);
    if (tapped) {
      tapped.opened = true;
      tapped.opened_at ??= world.clock.iso();
    }
    return { success: tapped !== undefined };
  }
  app.post('/api/push/notifications/:id/opened', open);
  app.patch('/api/push/notifications/:id/actioned', open);

  app.delete<{ Querystring: { token: string } }>(
    '/api/push/unregister',
    { schema: { querystring: REGISTRATION } },
    (request) => {
      world.push.unregister(request.query.token, signedIn(world, request));
      return { success: true };
    },
  );
};
