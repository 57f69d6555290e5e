import type { Persona, PersonalityProfile, TraitScore } from './types';

/** For tests and the gallery. */
export const SAM: Persona = {
  persona_id: 1,
  name: 'Sam',
  bio: 'Fixes bicycles.',
  gender: 'non-binary',
  interested_genders: ['female', 'male'],
  zodiac_sign: 'leo',
  birthday_edited_at: null,
};

const score = (display_name: string, value: number, level: TraitScore['level']): TraitScore => ({
  display_name,
  value,
  level,
  is_calculating: false,
});

const LOCKED = { unlocked: false, content: '' };

export const PERSONALITY: PersonalityProfile = {
  archetype: {
    icon: '🌊',
    name: 'The Deep Diver',
    tagline: 'Skip the weather.',
    is_revealed: true,
  },
  data_collection_status: { is_early_stage: false },
  last_updated: { timestamp: '' },
  traits: {
    authenticity: score('True Colors', 62, 'mid'),
    boldness: score('First Move', 50, 'mid'),
    depth: score('Soul Dive', 90, 'high'),
    warmth: score('Safe Harbor', 70, 'high'),
    steadiness: score('Anchor', 25, 'low'),
    spark: score('Magic', 45, 'mid'),
  },
  sections: {
    core_identity: { unlocked: true, content: 'You listen.' },
    how_you_connect: LOCKED,
    shadow_side: LOCKED,
    evolution: LOCKED,
    dating_philosophy: LOCKED,
  },
  locked_sections: [{ unlock_level: 5 }, { unlock_level: 10 }],
};

export const ONE_CALCULATING: PersonalityProfile['traits'] = {
  ...PERSONALITY.traits,
  spark: { ...PERSONALITY.traits.spark, is_calculating: true },
};
