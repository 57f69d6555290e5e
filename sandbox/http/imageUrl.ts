import type { FastifyRequest } from 'fastify';

import type { World } from '../world/World';

/** The address of a picture. Its token lets whoever holds the address see this picture alone. */
export function imageUrl(world: World, request: FastifyRequest, path: string): string {
  const url = new URL(path, `${request.protocol}://${request.host}`);
  url.searchParams.set('token', world.signer.sign(url.pathname));
  return url.href;
}
