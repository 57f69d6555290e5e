import type { SwipeAction } from '@/discovery/types';

import type { Character } from './characters';
import type { Clock } from './Clock';
import { likesOf, setLikes } from './likes';
import { matchWith } from './matches';
import type { Player } from './players';
import { perPlayer } from './players';
import { meetsRequirements } from './traits';

/** The cast is small: whoever was swiped without a match is dealt again after a day. */
const SECOND_CHANCE_MS = 24 * 3600 * 1000;

/** Nothing is left to chance: the first like is returned, and every third after it. */
const RETURNED_EVERY = 3;

export type LikeOutcome = 'match' | 'no_match';

interface History {
  /** By character. */
  swipes: Map<string, { action: SwipeAction; at: number }>;
  likesGiven: number;
  /** Set by a switch, for one like. */
  nextLike?: LikeOutcome;
}

export const historyOf = perPlayer((): History => ({ swipes: new Map(), likesGiven: 0 }));

/** How the player has decided on a character, while that still stands. */
export function decisionOn(player: Player, character: Character, clock: Clock) {
  if (matchWith(player, character.id)) {
    return 'right';
  }
  const swipe = historyOf(player).swipes.get(character.id);
  return swipe && clock.now() < swipe.at + SECOND_CHANCE_MS ? swipe.action : undefined;
}

export function isWanted({ persona }: Player, { gender }: Character): boolean {
  return persona.interested_genders.length === 0 || persona.interested_genders.includes(gender);
}

export const isUnlocked = (player: Player, character: Character) =>
  meetsRequirements(player, character) || matchWith(player, character.id) !== undefined;

export function deal(player: Player, characters: Character[], clock: Clock): Character[] {
  return characters.filter(
    (character) =>
      isWanted(player, character) &&
      isUnlocked(player, character) &&
      !decisionOn(player, character, clock),
  );
}

export function noteSwipe(player: Player, { id }: Character, action: SwipeAction, clock: Clock) {
  historyOf(player).swipes.set(id, { action, at: clock.now() });
}

export function nextOutcome(player: Player): LikeOutcome {
  const { nextLike, likesGiven } = historyOf(player);
  return nextLike ?? (likesGiven % RETURNED_EVERY === 0 ? 'match' : 'no_match');
}

export function spendLike(player: Player, clock: Clock): LikeOutcome {
  const outcome = nextOutcome(player);
  const history = historyOf(player);
  history.likesGiven++;
  history.nextLike = undefined;
  setLikes(player, likesOf(player, clock).left - 1, clock);
  return outcome;
}
