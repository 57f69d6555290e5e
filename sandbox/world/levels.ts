import type { GlobalLevelUp, LevelUpData } from '@/wallet/types';

import type { Character } from './characters';
import type { Clock } from './Clock';
import { book } from './ledger';
import { loreOf } from './lore';
import { tell, type News } from './notifications';
import type { Player } from './players';

/** The total XP at which a level begins. Players and relationships climb the same curve. */
export function thresholdOf(level: number): number {
  return level <= 1 ? 0 : Math.floor(50 * 1.15 ** (level - 2) * (level - 1));
}

export function levelAt(xp: number): number {
  let level = 1;
  while (level < 100 && xp >= thresholdOf(level + 1)) {
    level++;
  }
  return level;
}

/** The XP that the level spans, from its own threshold to the next one. */
export const spanOf = (level: number) => thresholdOf(level + 1) - thresholdOf(level);

const gemsFor = (level: number) => (level % 5 === 0 ? 25 : 10);

interface Relationship {
  character: Character;
  xp: number;
}

/**
 * Adds XP to a relationship and to its player, and grants what new levels bring. Returns what a
 * reply says of them. It tells the player's balance, so take any price first.
 */
export function gainXp(player: Player, match: Relationship, xp: number, clock: Clock) {
  return {
    level_up: raiseRelationship(player, match, xp),
    global_level_up: raisePlayer(player, Math.max(0, xp), clock),
  };
}

function raiseRelationship(
  player: Player,
  match: Relationship,
  xp: number,
): LevelUpData | undefined {
  const previous_level = levelAt(match.xp);
  // A bad date costs XP but no level, whose gems could else be earned twice.
  match.xp = Math.max(thresholdOf(previous_level), match.xp + xp);
  const new_level = levelAt(match.xp);
  if (new_level === previous_level) {
    return undefined;
  }
  let gems_earned = 0;
  for (let level = previous_level + 1; level <= new_level; level++) {
    gems_earned += gemsFor(level);
  }
  book(player, gems_earned, 'level');
  return {
    previous_level,
    new_level,
    rewards: { gems_earned, gem_balance: player.gems },
    unlocked_lorebook: loreOf(match.character, new_level, previous_level),
  };
}

function raisePlayer(player: Player, xp_earned: number, clock: Clock): GlobalLevelUp | undefined {
  const previous_level = levelAt(player.xp);
  player.xp += xp_earned;
  const new_level = levelAt(player.xp);
  if (new_level === previous_level) {
    return undefined;
  }
  const news: News = {
    type: 'global_level_up',
    title: `You reached level ${new_level}`,
    body: 'See how far you have come.',
    category: 'achievements',
    action: { target: 'profile' },
    icon: 'trophy',
  };
  tell(player, news, clock.iso());
  return { previous_level, new_level, xp_earned };
}
