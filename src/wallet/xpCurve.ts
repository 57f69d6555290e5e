export const MAX_RELATIONSHIP_LEVEL = 100;

/** The total XP at which a level begins. The server rounds the same doubles: level 3 is 114, not 115. */
export const xpThresholdForLevel = (level: number): number =>
  level <= 1 ? 0 : Math.floor(50 * 1.15 ** (level - 2) * (level - 1));

/** `xpToNextLevel` is the whole span of the level, not what is left of it. */
export function progressInLevel(level: number, xp: number, xpToNextLevel?: number | null) {
  if (level >= MAX_RELATIONSHIP_LEVEL) return { progress: 1, current: 0, needed: 0 };
  const base = xpThresholdForLevel(level);
  const current = xp - base;
  const needed = xpToNextLevel || xpThresholdForLevel(level + 1) - base;
  return { progress: current > 0 ? Math.min(1, current / needed) : 0, current, needed };
}
