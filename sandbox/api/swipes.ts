/*
 * Turns swipes into passes, likes and matches, and sells super likes and new likes for gems. A
 * right swipe passes through the earlier decision, the lock and the likes left before it is noted
 * and its outcome drawn. A super like takes its own path, past a payment instead of the like
 * count, and joins the other at the function that starts the match. In each route the refusals
 * come before the changes, so a refused request costs nothing.
 */
import type { FastifyRequest } from 'fastify';

import type { ExploreStatus, SwipeAction, SwipeRefillResult, SwipeResult } from '@/discovery/types';

import { bodyWith } from '../http/bodies';
import type { Endpoints } from '../http/endpoints';
import { portraitUrl } from '../http/imageUrl';
import { payGems } from '../http/payGems';
import { notFound, Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import type { Character } from '../world/characters';
import { startMatch } from '../world/chat/startMatch';
import { decisionOn, isUnlocked, noteSwipe, spendLike } from '../world/deck';
import { LIKES, likesOf, setLikes } from '../world/likes';
import { matchWith } from '../world/matches';
import type { Player } from '../world/players';

import type { OfCharacter } from './characters';
import { namedCharacter } from './characters';

function requireUnlocked(player: Player, character: Character): void {
  if (!isUnlocked(player, character)) {
    throw new Problem(403, `You have not unlocked ${character.name} yet.`, {
      code: 'CHARACTER_LOCKED',
    });
  }
}

/** Passes, likes and super likes, and how many likes are left. */
export const swipes: Endpoints = (app, world) => {
  const { clock } = world;

  const canSwipe = (player: Player) => likesOf(player, clock).left > 0;

  // Starts the match as well as describing it, so it must run once per success, after all the
  // checks.
  function matched(request: FastifyRequest, player: Player, character: Character): SwipeResult {
    const { match, first_message_expected_at } = startMatch(player, character, clock);
    return {
      matched: true,
      result: 'matched',
      match: {
        match_id: match.id,
        character_id: character.id,
        character_name: character.name,
        avatar_url: portraitUrl(world, request, character),
        first_message_expected_at,
      },
    };
  }

  app.post<OfCharacter & { Body: { action: SwipeAction } }>(
    '/api/characters/:characterId/match',
    bodyWith('action', { enum: ['left', 'right'] }),
    (request): SwipeResult => {
      const player = signedIn(world, request);
      const character = namedCharacter(world, request);
      const { action } = request.body;
      const earlier = decisionOn(player, character, clock);
      // A right swipe after a left one is answered as a rejection: nothing is noted and no like is
      // spent. Other repeats, such as left after left or right after right, reach the 400 below.
      if (earlier === 'left' && action === 'right') {
        return { matched: false, result: 'rejected' };
      }
      if (earlier) {
        throw new Problem(400, `You have already swiped on ${character.name}.`);
      }
      // A pass is settled before the lock and the like count are looked at, so it works on a
      // locked character and with no likes left.
      if (action === 'left') {
        noteSwipe(player, character, action, clock);
        return { matched: false, result: 'passed' };
      }
      requireUnlocked(player, character);
      // Checked before the swipe is noted. Otherwise the refused like would stand as an earlier
      // decision and block the next try.
      if (!canSwipe(player)) {
        throw new Problem(429, 'You have run out of likes.', {
          fields: {
            error: 'SWIPE_LIMIT_REACHED',
            options: { gem_refill_cost: LIKES.refillCostGems },
            limit_reset_at: new Date(likesOf(player, clock).resetsAt).toISOString(),
          },
        });
      }
      noteSwipe(player, character, action, clock);
      // The value that spendLike returns decides the result, so a match is started only for
      // 'match'; the like counts as spent in both cases.
      return spendLike(player, clock) === 'match'
        ? matched(request, player, character)
        : { matched: false, result: 'no_match' };
    },
  );

  app.post<OfCharacter & { Body: { persona_id: number } }>(
    '/api/characters/:characterId/super-like',
    bodyWith('persona_id', { type: 'integer' }),
    (request): SwipeResult => {
      const player = signedIn(world, request);
      const character = namedCharacter(world, request);
      // The persona sent must be the one the player uses now; another id is answered as not found.
      if (request.body.persona_id !== player.persona.persona_id) {
        throw notFound('Persona');
      }
      // Only an existing match stands in the way here. Earlier swipes are not consulted, so a
      // character who was passed can still get a super like.
      if (matchWith(player, character.id)) {
        throw new Problem(409, `You already have a match with ${character.name}.`);
      }
      requireUnlocked(player, character);
      // Payment follows the refusals above, so those take no gems, and precedes the swipe and the
      // match, so neither exists if it throws.
      payGems(player, LIKES.superLikeCostGems, 'super like', {
        status: 400,
        fields: { title: 'Insufficient Gems' },
      });
      noteSwipe(player, character, 'right', clock);
      // No like is spent and no outcome drawn: a paid super like leads straight to a match. The
      // balance is read after the payment.
      return { ...matched(request, player, character), gem_balance: player.gems };
    },
  );

  app.get('/api/explore/status', (request): ExploreStatus => ({
    can_swipe: canSwipe(signedIn(world, request)),
  }));

  app.post(
    '/api/explore/refill',
    bodyWith('payment_method', { const: 'gems' }),
    (request): SwipeRefillResult => {
      const player = signedIn(world, request);
      // The request carries no key: one that is repeated after a lost reply must not be paid twice.
      if (!canSwipe(player)) {
        // A player with likes left pays nothing and gets the same answer as one who has just paid.
        // Payment comes first, so likes are renewed only if it did not throw.
        payGems(player, LIKES.refillCostGems, 'likes', { fields: { error: 'INSUFFICIENT_GEMS' } });
        setLikes(player, LIKES.free, clock);
      }
      return { can_swipe: true, gem_balance: player.gems };
    },
  );
};
