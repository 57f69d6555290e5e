/*
 * Adds each API call to `world.requests` once its reply is out, when the final status is known.
 */
import type { FastifyInstance } from 'fastify';

import type { World } from '../world/World';

import { isApi } from './traffic';

/** Remembers the API calls, without the secrets they carry. */
export function logRequests(app: FastifyInstance, world: World): void {
  app.addHook('onResponse', async (request, reply) => {
    if (!isApi(request.url)) {
      return;
    }
    // Taken apart so that the stored headers lack the token, which below serves only to name the
    // player.
    const { authorization = '', ...headers } = request.headers;
    // The base merely makes the bare path parseable.
    const url = new URL(request.url, 'http://sandbox');
    url.searchParams.delete('token');
    const claims = world.signer.read('access', authorization.replace('Bearer ', ''));
    world.requests.add({
      at: world.clock.iso(),
      method: request.method,
      url: url.pathname + url.search,
      status: reply.statusCode,
      player: claims && String(claims.email),
      headers,
    });
  });
}
