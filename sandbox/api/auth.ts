/*
 * Signs players in, renews their tokens and signs them out. Sign-in and refresh both end in
 * `tokens`, which pairs a newly issued access token with a refresh token that the caller got from
 * the world's sessions. Sign-in opens a session, refresh rotates one, and logout closes one or all
 * of them. Deactivated accounts are refused on both paths that hand out tokens.
 */
import type { AuthResponse } from '@/api/types';

import type { Endpoints } from '../http/endpoints';
import { Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import type { Player } from '../world/players';
import type { World } from '../world/World';

import { account } from './users';

/** Switches for the client, sent with every new token. */
const FLAGS = { GZIP_REQUEST_BODIES: true, DISCOVERY_FEEDBACK_THRESHOLD: 10 };

/**
 * Opens no session itself: the refresh token must come from `open` or `rotate` beforehand.
 */
export function tokens(world: World, player: Player, refreshToken: string): AuthResponse {
  // One number sets the token's lifetime and both expiry fields, so they agree. The clock takes
  // milliseconds: 900 seconds are sent as `expires_in` 900 and passed to `iso` as 900,000.
  const seconds = world.state.access_token_seconds;
  return {
    access_token: world.signer.issue(
      'access',
      { user_id: player.userId, email: player.email },
      seconds,
    ),
    refresh_token: refreshToken,
    token_type: 'bearer',
    expires_in: seconds,
    expires_at: world.clock.iso(seconds * 1000),
    active_persona_id: player.persona.persona_id,
    flags: FLAGS,
  };
}

/**
 * A function, so that each refusal throws an error of its own.
 */
const inactive = () =>
  new Problem(401, 'This account has been deactivated.', { code: 'USER_INACTIVE' });

/**
 * The minimum length turns away an empty string as well as a missing field, before the handler
 * runs.
 */
const textField = (name: string) => ({
  type: 'object',
  required: [name],
  properties: { [name]: { type: 'string', minLength: 1 } },
});

export const auth: Endpoints = (app, world) => {
  app.post<{ Body: { id_token: string } }>(
    '/api/auth/google/signin',
    { schema: { body: textField('id_token') } },
    (request): AuthResponse => {
      const identity = world.signer.read('google-id', request.body.id_token);
      if (!identity) {
        throw new Problem(401, 'The sandbox accepts only ID tokens that it issued itself.', {
          code: 'TOKEN_INVALID',
        });
      }
      const email = String(identity.email);
      const known = world.players.withEmail(email);
      // Comes before the player is created, the login time is set or a session is opened, so a
      // refused sign-in changes none of them.
      if (known && !known.active) {
        throw inactive();
      }
      // An unknown address becomes a new player at the first sign-in. `is_new_user` below
      // therefore looks at `known`, because `player` is set in both cases.
      const player = known ?? world.players.create(email, String(identity.name));
      player.lastLogin = world.clock.iso();
      return {
        ...tokens(world, player, world.sessions.open(player)),
        user: account(player),
        is_new_user: !known,
      };
    },
  );

  app.post<{ Body: { refresh_token: string } }>(
    '/api/auth/refresh',
    { schema: { body: textField('refresh_token') } },
    (request) => {
      // The rotation names the player whose account is checked next, and it supplies the refresh
      // token for the answer, which is taken from the session and not from the request.
      const session = world.sessions.rotate(request.body.refresh_token);
      if (!session) {
        throw new Problem(401, 'The refresh token is not valid.', { code: 'TOKEN_INVALID' });
      }
      if (!session.player.active) {
        throw inactive();
      }
      return tokens(world, session.player, session.refreshToken);
    },
  );

  app.post<{ Body: { refresh_token?: string; all_devices?: boolean } }>(
    '/api/auth/logout',
    (request) => {
      const player = signedIn(world, request);
      // This route has no schema, so the body may be absent, which the optional chaining allows
      // for. With `all_devices` set, a refresh token in the body is ignored.
      if (request.body?.all_devices) {
        world.sessions.closeAll(player);
      } else {
        world.sessions.close(request.body?.refresh_token ?? '');
      }
      return { success: true };
    },
  );
};
