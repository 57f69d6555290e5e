import type { TraitKey, TraitScore } from './types';

/** In the order of the radar's axes: clockwise from the top. */
export const PERSONALITY_TRAITS = [
  { key: 'authenticity', emoji: '💎', label: 'persona.trait.trueColors' },
  { key: 'boldness', emoji: '⚡', label: 'persona.trait.firstMove' },
  { key: 'depth', emoji: '🌊', label: 'persona.trait.soulDive' },
  { key: 'warmth', emoji: '💗', label: 'persona.trait.safeHarbor' },
  { key: 'steadiness', emoji: '🎈', label: 'persona.trait.anchor' },
  { key: 'spark', emoji: '✨', label: 'persona.trait.magic' },
] as const;

export type Trait = (typeof PERSONALITY_TRAITS)[number];

export type TraitScores = Partial<Record<TraitKey, TraitScore>>;

export const findTrait = (key: string) => PERSONALITY_TRAITS.find((trait) => trait.key === key);

export const traitLevelText = (key: TraitKey, level: TraitScore['level']) =>
  `persona.traits.${key}.${level}` as const;

export const isCalculating = (scores: TraitScores): boolean =>
  Object.values(scores).some((score) => score.is_calculating);
