import type { FastifyRequest } from 'fastify';

import type { Player } from '../world/players';
import type { World } from '../world/World';

import { Problem } from './problems';

const accountGone = () =>
  new Problem(404, 'This account no longer exists.', { code: 'USER_NOT_FOUND' });

/** The player whose access token the request carries; without a valid one the reply is a 401. */
export function signedIn(world: World, request: FastifyRequest): Player {
  const token = request.headers.authorization?.match(/^Bearer (.+)$/)?.[1] ?? '';
  const claims = world.signer.read('access', token);
  if (!claims) {
    throw new Problem(401, 'The access token is missing or no longer valid.', {
      code: 'UNAUTHORIZED',
    });
  }
  const player = world.players.withId(String(claims.user_id));
  if (!player) {
    throw accountGone();
  }
  return player;
}
