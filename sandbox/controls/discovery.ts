/*
 * Arranges what a player is dealt and how their likes turn out, and sets the size of the crowd.
 * The deck route applies its changes to the player's likes, swipe history and fixed traits, then
 * deals a deck and returns its ids. That way the caller sees the effect of the change in the same
 * answer. The crowd belongs to the whole world and not to one player.
 */
import type { Endpoints } from '../http/endpoints';
import type { Trait } from '../world/characters';
import type { LikeOutcome } from '../world/deck';
import { deal, historyOf, nextOutcome } from '../world/deck';
import { likesOf, setLikes } from '../world/likes';
import { fixedTraitsOf, traitOf, TRAITS } from '../world/traits';

import type { OfPlayer } from './players';
import { namedPlayer } from './players';

interface Changes {
  likes?: number;
  next_like?: LikeOutcome;
  traits?: Partial<Record<Trait, number>>;
  forget_swipes?: boolean;
}

/**
 * Trait names are checked against the world's own list, and each value must lie between 0 and 100.
 */
const CHANGES = {
  type: 'object',
  additionalProperties: false,
  properties: {
    likes: { type: 'integer', minimum: 0 },
    next_like: { enum: ['match', 'no_match'] },
    traits: {
      type: 'object',
      propertyNames: { enum: TRAITS },
      additionalProperties: { type: 'number', minimum: 0, maximum: 100 },
    },
    forget_swipes: { type: 'boolean' },
  },
};

const CROWD = {
  type: 'object',
  required: ['size'],
  properties: { size: { type: 'integer', minimum: 0, maximum: 500 } },
};

/** Whom a player is dealt, and what comes of their likes. */
export const discovery: Endpoints = (app, world) => {
  const { clock } = world;

  app.patch<OfPlayer & { Body: Changes }>(
    '/sandbox/players/:email/deck',
    { schema: { body: CHANGES } },
    (request) => {
      const player = namedPlayer(world, request);
      const { likes, next_like, traits, forget_swipes } = request.body;
      const history = historyOf(player);
      // A 0 has to get through, as it is how a player is put out of likes.
      if (likes !== undefined) {
        setLikes(player, likes, clock);
      }
      // Empties the collection in the history itself, so whatever else holds that history sees the
      // swipes gone too.
      if (forget_swipes) {
        history.swipes.clear();
      }
      history.nextLike = next_like ?? history.nextLike;
      // Only the traits named in the body are overwritten. Without traits this copies nothing,
      // since Object.assign skips undefined.
      Object.assign(fixedTraitsOf(player), traits);
      return {
        likes: likesOf(player, clock).left,
        next_like: nextOutcome(player),
        traits: Object.fromEntries(TRAITS.map((trait) => [trait, traitOf(player, trait)])),
        deck: deal(player, world.cast.all(), clock).map(({ id }) => id),
      };
    },
  );

  app.post<{ Body: { size: number } }>('/sandbox/crowd', { schema: { body: CROWD } }, (request) => {
    world.cast.setCrowd(request.body.size);
    // Counts the whole cast, so the number can differ from the size that was asked for.
    return { characters: world.cast.all().length };
  });
};
