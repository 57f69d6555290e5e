import type { FastifyRequest } from 'fastify';

import type { Persona as PersonaRecord } from '@/personas/types';

import type { Endpoints } from '../http/endpoints';
import { imageUrl } from '../http/imageUrl';
import { notFound } from '../http/problems';
import { readPicture } from '../http/readPicture';
import { signedIn } from '../http/signedIn';
import type { Persona } from '../world/players';
import type { World } from '../world/World';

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

  app.get<{ Params: { personaId: string } }>(
    '/api/personas/:personaId',
    (request): PersonaRecord => {
      const persona = ownPersona(request);
      return {
        persona_id: persona.persona_id,
        name: persona.name ?? '',
        avatar_url: avatarUrl(world, request, persona),
        bio: persona.bio ?? undefined,
        gender: persona.gender ?? undefined,
        interested_genders: persona.interested_genders,
        zodiac_sign: persona.zodiac_sign ?? undefined,
        date_of_birth: persona.date_of_birth ?? undefined,
        birthday_edited_at: null,
      };
    },
  );

  app.post<{ Params: { personaId: string }; Body: FormData | undefined }>(
    '/api/personas/:personaId/avatar',
    async (request) => {
      const persona = ownPersona(request);
      const picture = await readPicture(request.body, 'file');
      persona.avatar = { ...picture, version: (persona.avatar?.version ?? 0) + 1 };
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
