import type { FastifyRequest } from 'fastify';

import type { Character } from '../world/characters';
import type { World } from '../world/World';

/** Under which name the app reaches this server. */
export type Origin = Pick<FastifyRequest, 'protocol' | 'host'>;

/** The address of a picture or a sound. Its token lets whoever holds it have this file alone. */
export function imageUrl(world: World, origin: Origin, path: string): string {
  const url = new URL(path, `${origin.protocol}://${origin.host}`);
  url.searchParams.set('token', world.signer.sign(url.pathname));
  return url.href;
}

export const portraitUrl = (world: World, origin: Origin, { id }: Character, picture = 0) =>
  imageUrl(world, origin, `/images/characters/${id}/${picture}`);

/** A picture that is still locked: its colours, and no more than a shape. */
export const veiledUrl = (world: World, origin: Origin, { id }: Character, picture: number) =>
  imageUrl(world, origin, `/images/veiled/${id}/${picture}`);
