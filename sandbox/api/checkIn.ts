/*
 * Serves the status of the daily check-in and the claim itself. Both routes find the signed-in
 * player and note the time zone they sent before they ask for a result at the world's clock.
 */
import type { Endpoints } from '../http/endpoints';
import { Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { checkInStatus, claimCheckIn, noteTimeZone } from '../world/checkIn';

/**
 * An empty time zone or key is turned away by validation, before a handler runs.
 */
const TEXT = { type: 'string', minLength: 1 };
const STATUS = { type: 'object', required: ['timezone'], properties: { timezone: TEXT } };
const CLAIM = {
  type: 'object',
  required: ['timezone', 'idempotency_key'],
  properties: { timezone: TEXT, idempotency_key: TEXT },
};

export const checkIn: Endpoints = (app, world) => {
  app.get<{ Querystring: { timezone: string } }>(
    '/api/check-in/status',
    { schema: { querystring: STATUS } },
    (request) => {
      const player = signedIn(world, request);
      noteTimeZone(player, request.query.timezone);
      return checkInStatus(player, world.clock);
    },
  );

  app.post<{ Body: { timezone: string; idempotency_key: string } }>(
    '/api/check-in/claim',
    { schema: { body: CLAIM } },
    (request) => {
      const player = signedIn(world, request);
      noteTimeZone(player, request.body.timezone);
      const claimed = claimCheckIn(player, request.body.idempotency_key, world.clock);
      // A repeated key gets its earlier claim back. A new key on a day that is already claimed
      // gets nothing, which becomes the 409.
      if (!claimed) {
        throw new Problem(409, "You have already claimed today's reward.", {
          code: 'ALREADY_CLAIMED',
        });
      }
      return claimed;
    },
  );
};
