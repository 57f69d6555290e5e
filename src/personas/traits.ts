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

const levelTexts = <Key extends TraitKey>(key: Key) =>
  ({
    low: `persona.traits.${key}.low`,
    mid: `persona.traits.${key}.mid`,
    high: `persona.traits.${key}.high`,
  }) as const;

export const TRAIT_LEVEL_TEXTS = {
  authenticity: levelTexts('authenticity'),
  boldness: levelTexts('boldness'),
  depth: levelTexts('depth'),
  warmth: levelTexts('warmth'),
  steadiness: levelTexts('steadiness'),
  spark: levelTexts('spark'),
};

export const isCalculating = (scores: TraitScores): boolean =>
  Object.values(scores).some((score) => score.is_calculating);
