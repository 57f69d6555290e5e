import type { FastifyRequest } from 'fastify';

import type { Endpoints } from '../http/endpoints';
import { imageUrl } from '../http/imageUrl';
import { notFound, Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import type { Persona } from '../world/players';
import type { World } from '../world/World';

/** The first bytes of the pictures that a player may upload. */
const PICTURE_TYPES = [
  { type: 'image/jpeg', start: 'ffd8ff' },
  { type: 'image/png', start: '89504e470d0a1a0a' },
  { type: 'image/webp', start: '52494646' },
];

export function avatarUrl(world: World, request: FastifyRequest, persona: Persona): string | null {
  const { persona_id: id, avatar } = persona;
  return avatar && imageUrl(world, request, `/images/personas/${id}/${avatar.version}`);
}

export const personas: Endpoints = (app, world) => {
  const ownPersona = (request: FastifyRequest<{ Params: { personaId: string } }>) => {
    const { persona } = signedIn(world, request);
    if (String(persona.persona_id) !== request.params.personaId) {
      throw notFound('Persona');
    }
    return persona;
  };

  app.post<{ Params: { personaId: string }; Body: FormData | undefined }>(
    '/api/personas/:personaId/avatar',
    async (request) => {
      const persona = ownPersona(request);
      const file = request.body instanceof FormData ? request.body.get('file') : null;
      const bytes = file instanceof Blob ? Buffer.from(await file.arrayBuffer()) : Buffer.alloc(0);
      const picture = PICTURE_TYPES.find(({ start }) =>
        bytes.toString('hex', 0, 8).startsWith(start),
      );
      if (!picture) {
        throw new Problem(400, 'Please choose a JPEG, PNG or WebP picture.', {
          code: 'INVALID_IMAGE',
        });
      }
      persona.avatar = { type: picture.type, bytes, version: (persona.avatar?.version ?? 0) + 1 };
      return { message: 'Photo uploaded!', avatar_url: avatarUrl(world, request, persona) };
    },
  );

  app.delete<{ Params: { personaId: string } }>('/api/personas/:personaId/avatar', (request) => {
    const persona = ownPersona(request);
    if (!persona.avatar) {
      throw notFound('Photo');
    }
    persona.avatar = null;
    return { success: true };
  });
};
