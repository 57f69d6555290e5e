/*
 * Answers the client's questions about characters: the categories, a searchable list, a deck to
 * swipe through and a single profile. The handlers pick characters from the world's cast, and
 * `characterRecord` turns them into the client's format. That record depends on the player as well
 * as the character, because it says whether the character is unlocked for them. `namedCharacter`
 * is the shared way to resolve a character from a path, including the rule on who may see them.
 */
import type { FastifyRequest } from 'fastify';

import type { Character as CharacterRecord, ExploreCategory } from '@/discovery/types';

import type { Endpoints } from '../http/endpoints';
import { portraitUrl } from '../http/imageUrl';
import { notFound } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { PROFILE_PICTURES } from '../world/album';
import { CATEGORIES, category } from '../world/categories';
import type { Character } from '../world/characters';
import { deal, isUnlocked, isWanted } from '../world/deck';
import { matchWith } from '../world/matches';
import type { Player } from '../world/players';
import type { World } from '../world/World';

export const taglineOf = ({ age, work }: Character) => `${age} · ${work}`;

/** A character as the client reads it. */
function characterRecord(
  world: World,
  request: FastifyRequest,
  player: Player,
  character: Character,
): CharacterRecord & Pick<Character, 'age' | 'gender'> {
  const { id, name, age, gender, bio, categories, tags, unlocksAt, creator } = character;
  // Either a creator's name or a creation record in the cast marks a character as made by a user,
  // so `is_user_created` can be true while `creator_username` is undefined. With no `unlocksAt`,
  // the last spread adds nothing and the key is left out.
  return {
    character_id: id,
    name,
    age,
    gender,
    tagline: taglineOf(character),
    description: bio,
    avatars: Array.from({ length: PROFILE_PICTURES }, (_, picture) =>
      portraitUrl(world, request, character, picture),
    ),
    categories: categories.map((key) => ({ key, label: category(key).label })),
    char_metadata: { tags },
    is_user_created: creator !== undefined || world.cast.creationOf(id) !== undefined,
    creator_username: creator,
    is_unlocked: isUnlocked(player, character),
    ...(unlocksAt && { unlock_requirements: { traits: unlocksAt } }),
  };
}

export interface OfCharacter {
  Params: { characterId: string };
}

/** The character whom the path names, if the signed-in player may know of them. */
export function namedCharacter(world: World, request: FastifyRequest<OfCharacter>): Character {
  const player = signedIn(world, request);
  const character = world.cast.withId(request.params.characterId);
  // A character hidden from the player can still be opened by someone matched with them, so an
  // existing match keeps its profile. Hidden and unknown ids get the same refusal.
  if (
    !character ||
    (world.cast.isHiddenFrom(player, character) && !matchWith(player, character.id))
  ) {
    throw notFound('Character');
  }
  return character;
}

/**
 * Fastify's default validator turns the query text into a number and fills in the default, which
 * is why the handlers can treat `limit` as always present.
 */
const LIMIT = { type: 'integer', minimum: 1, maximum: 100 };

const SEARCH = {
  type: 'object',
  properties: { categories: { type: 'string' }, limit: { ...LIMIT, default: 100 } },
};

/**
 * The upper bound follows the category list, so an id within range always has an entry.
 */
const DECK = {
  type: 'object',
  properties: {
    category_id: { type: 'integer', minimum: 1, maximum: CATEGORIES.length },
    popular_customs: { type: 'boolean' },
    limit: { ...LIMIT, default: 10 },
  },
};

export const characters: Endpoints = (app, world) => {
  // Without a wanted key everybody passes. Otherwise the whole string must equal one of the
  // character's keys.
  const inCategory = (wanted?: string) =>
    world.cast
      .all()
      .filter(({ categories }) => !wanted || categories.some((key) => key === wanted));

  const list = (request: FastifyRequest, player: Player, found: Character[]) => ({
    characters: found.map((character) => characterRecord(world, request, player, character)),
  });

  app.get('/api/categories', (request): { categories: ExploreCategory[] } => {
    signedIn(world, request);
    // The public id is the position plus one, so reordering `CATEGORIES` changes what an id means.
    // The deck takes the one off again: id 3 reads index 2.
    return {
      categories: CATEGORIES.map(({ key, label }, index) => ({ id: index + 1, key, label })),
    };
  });

  app.get<{ Querystring: { categories?: string; limit: number } }>(
    '/api/characters',
    { schema: { querystring: SEARCH } },
    (request) => {
      const player = signedIn(world, request);
      const { categories, limit } = request.query;
      // Filtering comes before the cut, so the limit counts characters the player wants and not
      // those dropped for them.
      const found = inCategory(categories).filter((character) => isWanted(player, character));
      // The app never asks for more than 100, and a crowd is there to fill its grid.
      return list(request, player, world.cast.isCrowded ? found : found.slice(0, limit));
    },
  );

  app.get<{ Querystring: { category_id?: number; popular_customs?: boolean; limit: number } }>(
    '/api/characters/deck',
    { schema: { querystring: DECK } },
    (request) => {
      const player = signedIn(world, request);
      const { category_id, popular_customs, limit } = request.query;
      // `popular_customs` wins, and a category sent along with it is ignored. It keeps characters
      // with a creator, except those the player made. One without a creation record has no owner
      // to compare and so stays in.
      const pile = popular_customs
        ? world.cast
            .all()
            .filter(({ id, creator }) => creator && world.cast.creationOf(id)?.owner !== player)
        : inCategory(category_id ? CATEGORIES[category_id - 1]?.key : undefined);
      // The whole pile goes to `deal` and the cut follows, so the limit applies to the dealt
      // cards.
      return list(request, player, deal(player, pile, world.clock).slice(0, limit));
    },
  );

  // Does not catch `/api/characters/deck`, because Fastify's router prefers a fixed path to a
  // parameter, whatever the order of registration.
  app.get<OfCharacter>('/api/characters/:characterId', (request) =>
    characterRecord(world, request, signedIn(world, request), namedCharacter(world, request)),
  );
};
