import type { Character, Trait } from './characters';
import { levelAt } from './levels';
import { matchesOf } from './matches';
import type { Player } from './players';
import { perPlayer } from './players';

export const TRAITS: Trait[] = [
  'authenticity',
  'boldness',
  'depth',
  'warmth',
  'steadiness',
  'spark',
];

export const AT_FIRST = 40;
const PER_LEVEL = 5;

/** Values set by a switch, which hold whatever the player does. */
export const fixedTraitsOf = perPlayer((): Partial<Record<Trait, number>> => ({}));

/** People rub off: each level with a character raises the traits that the character is known for. */
export function traitOf(player: Player, trait: Trait): number {
  const levels = matchesOf(player)
    .filter(({ character }) => trait in character.traits)
    .reduce((sum, { xp }) => sum + levelAt(xp) - 1, 0);
  return fixedTraitsOf(player)[trait] ?? Math.min(100, AT_FIRST + PER_LEVEL * levels);
}

export const meetsRequirements = (player: Player, { unlocksAt = {} }: Character) =>
  TRAITS.every((trait) => traitOf(player, trait) >= (unlocksAt[trait] ?? 0));
