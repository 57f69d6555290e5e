/*
 * Lets the signed-in player read, change and delete their own account. The player is found from
 * the request's session, so no route takes an id. Reading adds the level and its progress to the
 * account's fields, while a change answers with the account alone.
 */
import type { UserAccount } from '@/api/types';

import type { Endpoints } from '../http/endpoints';
import { signedIn } from '../http/signedIn';
import type { Player } from '../world/players';
import { userState } from '../world/wallet';

/**
 * A language of null becomes undefined, so the field drops out of the JSON answer instead of
 * appearing as null.
 */
export function account(player: Player): UserAccount {
  return {
    user_id: player.userId,
    email: player.email,
    created_at: player.createdAt,
    auth_provider: 'google',
    name: player.name,
    language: player.language ?? undefined,
    last_login: player.lastLogin,
    is_active: player.active,
  };
}

/**
 * The pattern takes two or three letters and then optional parts after hyphens: 'en' and 'pt-BR'
 * pass, 'english' does not.
 */
const CHANGES = {
  type: 'object',
  properties: {
    name: { type: 'string', minLength: 1, maxLength: 100 },
    language: { type: 'string', pattern: '^[A-Za-z]{2,3}(-[A-Za-z0-9]{2,8})*$' },
  },
};

export const users: Endpoints = (app, world) => {
  app.get('/api/users/me', (request): UserAccount => {
    const player = signedIn(world, request);
    const { global_level, global_xp_progress } = userState(player, world.clock);
    return { ...account(player), global_level, global_xp_progress };
  });

  app.delete('/api/users/me', (request) => {
    const player = signedIn(world, request);
    world.sessions.closeAll(player);
    world.players.remove(player);
    return { success: true };
  });

  app.patch<{ Body: { name?: string; language?: string } }>(
    '/api/users/me',
    { schema: { body: CHANGES } },
    (request) => {
      const player = signedIn(world, request);
      // A field left out keeps its old value. An empty name cannot get here, since the schema asks
      // for at least one character.
      player.name = request.body.name ?? player.name;
      player.language = request.body.language ?? player.language;
      return account(player);
    },
  );
};
