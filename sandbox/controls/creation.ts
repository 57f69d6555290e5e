/*
 * Changes what a player has created and may still create: free credits, handle, extra characters,
 * and the visibility and likes of them all. One request can hold several of these, and they are
 * applied in a fixed order, with the handle first and the characters' settings last. Extra
 * characters are sketched from short lists by count, not by chance. The answer is read back from
 * the world after the changes.
 */
import type { CharacterVisibility } from '@/creation/types';

import { claimHandle, requireHandle, VISIBILITY } from '../api/creators';
import type { Endpoints } from '../http/endpoints';
import { CALLINGS } from '../world/creation/callings';
import { draftsOf, isActive, newDraft } from '../world/creation/drafts';
import { creatorOf } from '../world/creation/handles';
import { NATURES } from '../world/creation/natures';
import { characterOf, nextLook } from '../world/creation/sketch';
import type { Player } from '../world/players';
import { grantsOf } from '../world/wallet';

import type { OfPlayer } from './players';
import { namedPlayer } from './players';

/**
 * A field that is left out changes nothing, and 0 is a value like others: it takes away the free
 * credits or the likes.
 */
interface Changes {
  free_credits?: number;
  username?: string;
  /** So many more finished characters, without a match. */
  characters?: number;
  /** These two are set for all of the player's characters. */
  visibility?: CharacterVisibility;
  likes?: number;
}

const CHANGES = {
  type: 'object',
  additionalProperties: false,
  properties: {
    free_credits: { type: 'integer', minimum: 0 },
    username: { type: 'string' },
    characters: { type: 'integer', minimum: 0, maximum: 200 },
    visibility: VISIBILITY,
    likes: { type: 'integer', minimum: 0 },
  },
};

const NAMES = 'Wren Anselm Kit Odile Bram Sol Ilka Tomas Remy'.split(' ');
const GENDERS = ['female', 'male', 'non-binary'] as const;

/** What a player has created, and what they can. */
export const creation: Endpoints = (app, world) => {
  // The number of characters the owner already has picks each part, and each list starts over at
  // its end. With 10 made and 9 names, the round is 1 and the name index 1, which gives 'Anselm
  // 2', with gender index 1, 'male'. The count is taken anew on each call, so a loop gets a
  // different name each time.
  function addCharacter(owner: Player): void {
    const n = world.cast.madeBy(owner).length;
    const round = Math.floor(n / NAMES.length);
    const draft = newDraft({
      name: NAMES[n % NAMES.length] + (round > 0 ? ` ${round + 1}` : ''),
      gender: GENDERS[n % GENDERS.length]!,
      paidWith: 'gems',
      since: world.clock.now(),
    });
    const content = `${NATURES[n % NATURES.length]!.words} ${CALLINGS[n % CALLINGS.length]!.words}`;
    // The description goes into the transcript as the user's own words, before the draft is turned
    // into a character.
    draft.transcript.push({ role: 'user', content });
    world.cast.join(characterOf(draft, nextLook(draft)), owner, 'private');
  }

  app.patch<OfPlayer & { Body: Changes }>(
    '/sandbox/players/:email/creation',
    { schema: { body: CHANGES } },
    (request) => {
      const player = namedPlayer(world, request);
      const { free_credits, username, characters = 0, visibility, likes } = request.body;
      const grants = grantsOf(player);
      // The handle is claimed before the check for public visibility, so a single request can
      // choose a handle and go public. Both may throw, and they stand before the credits and
      // characters are touched.
      if (username !== undefined) {
        claimHandle(world, player, username);
      }
      if (visibility === 'public') {
        requireHandle(player);
      }
      grants.freeCharacterCreations = free_credits ?? grants.freeCharacterCreations;
      for (let n = 0; n < characters; n++) {
        addCharacter(player);
      }
      // Read after the new characters have joined, so the visibility and likes below reach those
      // as well as the older ones.
      const made = world.cast.madeBy(player);
      for (const each of made) {
        each.visibility = visibility ?? each.visibility;
        each.strangersLikes = likes ?? each.strangersLikes;
      }
      // A player without a handle or an active draft gets null in that field, not a missing field.
      return {
        free_credits: grants.freeCharacterCreations,
        username: creatorOf(player).handle ?? null,
        draft: draftsOf(player).find(isActive)?.status ?? null,
        characters: made.map(({ character }) => character.id),
      };
    },
  );
};
