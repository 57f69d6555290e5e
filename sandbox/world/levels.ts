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
