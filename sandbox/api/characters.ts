import type { FastifyRequest } from 'fastify';

import type { Character as CharacterRecord, ExploreCategory } from '@/discovery/types';

import type { Endpoints } from '../http/endpoints';
import { portraitUrl } from '../http/imageUrl';
import { notFound } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { CATEGORIES, category } from '../world/categories';
import type { Character } from '../world/characters';
import { CHARACTERS } from '../world/characters';
import { PICTURES_EACH } from '../world/portraits';
import type { World } from '../world/World';

/** A character as the client reads it. */
export function characterRecord(
  world: World,
  request: FastifyRequest,
  character: Character,
): CharacterRecord & Pick<Character, 'age' | 'gender'> {
  const { id, name, age, gender, work, bio, categories, tags, unlocksAt } = character;
  return {
    character_id: id,
    name,
    age,
    gender,
    tagline: `${age} · ${work}`,
    description: bio,
    avatars: Array.from({ length: PICTURES_EACH }, (_, picture) =>
      portraitUrl(world, request, character, picture),
    ),
    categories: categories.map((key) => ({ key, label: category(key).label })),
    char_metadata: { tags },
    is_user_created: false,
    is_unlocked: !unlocksAt,
    ...(unlocksAt && { unlock_requirements: { traits: unlocksAt } }),
  };
}

const SEARCH = {
  type: 'object',
  properties: {
    categories: { type: 'string' },
    limit: { type: 'integer', minimum: 1, maximum: 100, default: 100 },
  },
};

export const characters: Endpoints = (app, world) => {
  app.get('/api/categories', (request): { categories: ExploreCategory[] } => {
    signedIn(world, request);
    return {
      categories: CATEGORIES.map(({ key, label }, index) => ({ id: index + 1, key, label })),
    };
  });

  app.get<{ Querystring: { categories?: string; limit: number } }>(
    '/api/characters',
    { schema: { querystring: SEARCH } },
    (request) => {
      signedIn(world, request);
      const { categories: wanted, limit } = request.query;
      const found = CHARACTERS.filter(
        ({ categories }) => !wanted || categories.some((key) => key === wanted),
      );
      return {
        characters: found
          .slice(0, limit)
          .map((character) => characterRecord(world, request, character)),
      };
    },
  );

  app.get<{ Params: { characterId: string } }>('/api/characters/:characterId', (request) => {
    signedIn(world, request);
    const character = CHARACTERS.find(({ id }) => id === request.params.characterId);
    if (!character) {
      throw notFound('Character');
    }
    return characterRecord(world, request, character);
  });
};
