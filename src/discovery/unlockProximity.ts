import type { Character } from './types';

/** By the key of a trait: its value, alone or in a record. */
export type UserTraits = Record<string, number | { value?: number } | null | undefined>;

export interface TraitProgress {
  trait: string;
  required: number;
  current: number;
  /** From 0 to 100. */
  progress: number;
  isMet: boolean;
}

export interface UnlockProximity {
  isUnlocked: boolean;
  /** The mean of the traits' progress. */
  overallProgress: number;
  traitProgress: TraitProgress[];
  /** Of the traits that aren't met, the one that has come furthest. */
  closestTrait?: string;
  message?: string;
}

/** How near a player's personality has come to what a locked character asks for. */
export function calculateUnlockProximity(
  requirements: Character['unlock_requirements'],
  userTraits?: UserTraits,
): UnlockProximity {
  const traitProgress = userTraits
    ? Object.entries(requirements?.traits ?? {}).flatMap(([trait, required]) =>
        typeof required === 'number' ? [progressOf(trait, required, userTraits[trait])] : [],
      )
    : [];
  const unmet = traitProgress.filter(({ isMet }) => !isMet);
  if (unmet.length === 0) return { isUnlocked: true, overallProgress: 100, traitProgress };

  const closest = unmet.reduce((best, next) => (next.progress > best.progress ? next : best));
  return {
    isUnlocked: false,
    overallProgress:
      traitProgress.reduce((sum, { progress }) => sum + progress, 0) / traitProgress.length,
    traitProgress,
    closestTrait: closest.trait,
    message: adviceOn(closest),
  };
}

function progressOf(trait: string, required: number, held: UserTraits[string]): TraitProgress {
  const current = typeof held === 'number' ? held : (held?.value ?? 0);
  const isMet = current >= required;
  return { trait, required, current, isMet, progress: isMet ? 100 : (current / required) * 100 };
}

function adviceOn({ trait, required, current }: TraitProgress): string {
  // Without it 70 − 66.1 would read 3.9000000000000057.
  const gap = Number((required - current).toPrecision(12));
  const label = traitLabel(trait);
  if (gap <= 5) return `Almost there! Just ${gap} more ${label} needed`;
  return gap <= 15 ? `Boost your ${label} to unlock` : `Focus on ${label} to progress`;
}

export const traitLabel = (trait: string): string => trait.charAt(0).toUpperCase() + trait.slice(1);

export const formatProgress = (percent: number): string => `${Math.round(percent)}%`;

export function getProgressColor(percent: number): string {
  if (percent >= 100) return '#4CD964';
  if (percent >= 75) return '#FFD700';
  return percent >= 50 ? '#FFA500' : '#FF6B6B';
}
