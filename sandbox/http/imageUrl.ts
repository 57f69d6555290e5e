import type { FastifyRequest } from 'fastify';

import type { Character } from '../world/characters';
import type { World } from '../world/World';

/** The address of a picture. Its token lets whoever holds the address see this picture alone. */
export function imageUrl(world: World, request: FastifyRequest, path: string): string {
  const url = new URL(path, `${request.protocol}://${request.host}`);
  url.searchParams.set('token', world.signer.sign(url.pathname));
  return url.href;
}

export const portraitUrl = (
  world: World,
  request: FastifyRequest,
  { id }: Character,
  picture = 0,
) => imageUrl(world, request, `/images/characters/${id}/${picture}`);
