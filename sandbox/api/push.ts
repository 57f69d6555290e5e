import type { PushHistoryReply, PushRegistrationResult } from '@/notifications/types';

import type { Endpoints } from '../http/endpoints';
import { signedIn } from '../http/signedIn';
import { book } from '../world/ledger';
import { perPlayer } from '../world/players';

const FIRST_REGISTRATION_GEMS = 50;

const TOKEN = { type: 'string', minLength: 1, maxLength: 500 };
const REGISTRATION = { type: 'object', required: ['token'], properties: { token: TOKEN } };

const bonus = perPlayer(() => ({ granted: false }));

export const push: Endpoints = (app, world) => {
  app.post<{ Body: { token: string } }>(
    '/api/push/register',
    { schema: { body: REGISTRATION } },
    (request): PushRegistrationResult => {
      const player = signedIn(world, request);
      world.push.register(request.body.token, player);
      const gems = bonus(player).granted ? 0 : FIRST_REGISTRATION_GEMS;
      bonus(player).granted = true;
      if (gems > 0) {
        book(player, gems, 'notifications');
      }
      return { gems_granted: gems, gem_balance: player.gems };
    },
  );

  // The sandbox keeps no record of what it has pushed.
  app.get('/api/push/notifications', (request): PushHistoryReply => {
    signedIn(world, request);
    return { notifications: [], total: 0, has_more: false };
  });

  app.delete<{ Querystring: { token: string } }>(
    '/api/push/unregister',
    { schema: { querystring: REGISTRATION } },
    (request) => {
      world.push.unregister(request.query.token, signedIn(world, request));
      return { success: true };
    },
  );
};
