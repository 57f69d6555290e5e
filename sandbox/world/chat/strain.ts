import type { Topic } from './topics';
import type { Match } from './types';

/** The app draws a sad face for each point, and has room for 15. */
export const STRAIN = { cold: 6, critical: 12, breaking: 15, apologyCostGems: 100 };

/** Whatever else is said eases the strain by one. */
const CHANGES: Partial<Record<Topic, number>> = { insult: 4, pushy: 0, sorry: -3, compliment: -2 };

export function setStrain(match: Match, points: number): void {
  match.badXp = Math.max(0, Math.min(STRAIN.breaking, points));
  match.broken = match.badXp === STRAIN.breaking;
  if (match.broken) {
    match.unanswered = [];
  }
}

export function takeToHeart(match: Match, topic: Topic): void {
  if (!match.broken) {
    setStrain(match, match.badXp + (CHANGES[topic] ?? -1));
  }
}
