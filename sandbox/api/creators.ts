/*
 * Lets creators list, inspect, publish, match with and discard the characters they have made,
 * claim a handle, and be looked up by it. Routes on a single character go through own, which
 * searches the signed-in player's creations, and the list and detail replies build on each other
 * from tile to record. A handle ties the two halves together: it is needed before a character goes
 * public, and a creator's page finds characters by it. The helpers above the routes are exported
 * in part so that other endpoints can follow the same rules.
 */
import type { FastifyRequest } from 'fastify';

import type {
  CharacterVisibility,
  CreatorProfileReply,
  CustomCharacter,
  CustomCharacterDetail,
  MyCharactersPage,
  OwnedMatch,
} from '@/creation/types';

import { bodyWith } from '../http/bodies';
import type { Endpoints } from '../http/endpoints';
import { imageUrl, portraitUrl } from '../http/imageUrl';
import { notFound, Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { PROFILE_PICTURES } from '../world/album';
import type { Creation } from '../world/Cast';
import { category } from '../world/categories';
import type { Character } from '../world/characters';
import { CHARACTERS } from '../world/characters';
import { startMatch } from '../world/chat/startMatch';
import { creatorOf, faultOfHandle } from '../world/creation/handles';
import { historyOf } from '../world/deck';
import { matchWith } from '../world/matches';
import type { Player } from '../world/players';
import type { World } from '../world/World';

import type { OfCharacter } from './characters';
import { taglineOf } from './characters';

export const CREATION_API = '/api/v1/character-creation';
export const VISIBILITY = { enum: ['private', 'public'] };

const CHARACTER = `${CREATION_API}/characters/:characterId`;

const PAGE = {
  type: 'object',
  properties: {
    limit: { type: 'integer', minimum: 1, maximum: 100 },
    cursor: { type: 'integer', minimum: 0 },
  },
};

const holderOf = (world: World, handle: string) =>
  world.players.all().find((player) => creatorOf(player).handle === handle);

/**
 * Handles that appear as creators in CHARACTERS count as taken too, although no player needs to
 * hold them.
 */
const isInUse = (world: World, handle: string) =>
  holderOf(world, handle) !== undefined || CHARACTERS.some(({ creator }) => creator === handle);

/**
 * A handle is final, so an existing one is reported first, even when the same handle is sent
 * again. Form comes next and availability last, and nothing changes until all three checks have
 * passed.
 */
export function claimHandle(world: World, player: Player, handle: string): void {
  const creator = creatorOf(player);
  if (creator.handle) {
    throw new Problem(409, `Your handle is @${creator.handle}.`, {
      code: 'ALREADY_SET',
      fields: { username: creator.handle },
    });
  }
  const fault = faultOfHandle(handle);
  if (fault) {
    throw new Problem(422, fault[1], { code: fault[0] });
  }
  if (isInUse(world, handle)) {
    throw new Problem(409, 'This handle is taken.', { code: 'USERNAME_TAKEN' });
  }
  creator.handle = handle;
  // Characters may be made before their creator has a handle. They get it here, or the creator's
  // page, which compares this field, would miss them.
  world.cast.madeBy(player).forEach(({ character }) => (character.creator = handle));
}

export function requireHandle(player: Player): void {
  if (!creatorOf(player).handle) {
    throw new Problem(422, 'Pick a creator handle first.', { code: 'USERNAME_REQUIRED' });
  }
}

/** A creator needs no luck, and no like, to meet their own character. */
export function ownedMatch({ clock }: World, player: Player, character: Character): OwnedMatch {
  // An earlier match is reused, so asking twice opens no second chat. Its first message is then
  // reported as expected now.
  const earlier = matchWith(player, character.id);
  const { match, first_message_expected_at } = earlier
    ? { match: earlier, first_message_expected_at: clock.iso() }
    : startMatch(player, character, clock);
  return { match_id: match.id, first_message_expected_at };
}

/** Finished characters as their creator manages them, handles, and creators' pages. */
export const creators: Endpoints = (app, world) => {
  // Someone else's character gives the same 404 as one that does not exist.
  function own(request: FastifyRequest<OfCharacter>): Creation {
    const creation = world.cast
      .madeBy(signedIn(world, request))
      .find(({ character }) => character.id === request.params.characterId);
    if (!creation) {
      throw notFound('Character');
    }
    return creation;
  }

  const tile = (request: FastifyRequest, character: Character) => ({
    character_id: character.id,
    name: character.name,
    tagline: taglineOf(character),
    reference_image_url: portraitUrl(world, request, character),
  });

  function record(request: FastifyRequest, creation: Creation): CustomCharacter {
    const { character, owner, visibility, strangersLikes } = creation;
    // The stored count of strangers' likes is topped up with real right swipes: 12 strangers and 2
    // players give a like_count of 14.
    const admirers = world.players
      .all()
      .filter((player) => historyOf(player).swipes.get(character.id)?.action === 'right');
    return {
      ...tile(request, character),
      visibility,
      like_count: strangersLikes + admirers.length,
      has_match: matchWith(owner, character.id) !== undefined,
    };
  }

  app.get<{ Querystring: { limit?: number; cursor?: number } }>(
    `${CREATION_API}/me/characters`,
    { schema: { querystring: PAGE } },
    (request): MyCharactersPage => {
      // Infinity makes both optional: without a cursor each number is below it, and without a
      // limit the slice runs to the end.
      const { limit = Infinity, cursor = Infinity } = request.query;
      // Relies on madeBy listing higher numbers first. With numbers 7, 5 and 2 and a limit of 2,
      // the first page is 7 and 5, its cursor is 5, and the next page holds 2.
      const rest = world.cast
        .madeBy(signedIn(world, request))
        .filter((creation) => world.cast.numberOf(creation) < cursor);
      const page = rest.slice(0, limit);
      // A next page exists only if something is left over, so a list that fits the limit exactly
      // gives null. As the limit is at least 1, a longer list always leaves the page a last entry
      // to take the number from.
      return {
        characters: page.map((creation) => record(request, creation)),
        next_cursor: rest.length > limit ? String(world.cast.numberOf(page.at(-1)!)) : null,
      };
    },
  );

  app.get<OfCharacter>(CHARACTER, (request): CustomCharacterDetail => {
    const creation = own(request);
    const { character } = creation;
    return {
      ...record(request, creation),
      description: character.bio,
      tags: character.categories.map((key) => ({ key, label: category(key).label })),
      gallery_image_urls: Array.from({ length: PROFILE_PICTURES }, (_, picture) =>
        portraitUrl(world, request, character, picture),
      ),
    };
  });

  app.post<OfCharacter & { Body: { visibility: CharacterVisibility } }>(
    `${CHARACTER}/visibility`,
    bodyWith('visibility', VISIBILITY),
    (request) => {
      const creation = own(request);
      const { visibility } = request.body;
      // Publishing has conditions, and publishing twice is a conflict. Making a character private
      // has none and may be repeated.
      if (visibility === 'public') {
        requireHandle(creation.owner);
        if (creation.visibility === 'public') {
          throw new Problem(409, 'This character is public already.', { code: 'ALREADY_PUBLIC' });
        }
      }
      creation.visibility = visibility;
      return { visibility };
    },
  );

  app.post<OfCharacter>(`${CHARACTER}/match`, (request) => {
    const { owner, character } = own(request);
    return ownedMatch(world, owner, character);
  });

  app.delete<OfCharacter>(CHARACTER, (request, reply) => {
    // The creation is flagged, not removed, so chats that already exist can go on using the
    // character.
    own(request).isDiscarded = true;
    return reply.code(204).send();
  });

  app.get<{ Params: { username: string } }>(
    `${CREATION_API}/u/:username/characters`,
    (request): CreatorProfileReply => {
      signedIn(world, request);
      const { username } = request.params;
      // A handle known from CHARACTERS alone passes this check without a holder, so the persona
      // below may be undefined and the page then has no avatar.
      if (!isInUse(world, username)) {
        throw notFound('Creator');
      }
      const persona = holderOf(world, username)?.persona;
      // The filter compares creators and nothing else. Keeping private characters off the page is
      // left to what world.cast.all() returns.
      return {
        default_avatar_url: persona?.avatar
          ? imageUrl(
              world,
              request,
              `/images/personas/${persona.persona_id}/${persona.avatar.version}`,
            )
          : undefined,
        characters: world.cast
          .all()
          .filter(({ creator }) => creator === username)
          .map((character) => tile(request, character)),
      };
    },
  );

  app.post<{ Body: { username: string } }>(
    '/api/v1/users/me/username',
    bodyWith('username', { type: 'string' }),
    (request) => {
      // Any refusal is thrown from here, so the handle is echoed only after it has been set.
      claimHandle(world, signedIn(world, request), request.body.username);
      return { username: request.body.username };
    },
  );
};
