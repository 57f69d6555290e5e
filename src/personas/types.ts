import type { Gender, ZodiacSign } from '@/onboarding/types';

/** Who the user is to the characters. */
export interface Persona {
  persona_id: number;
  name: string;
  avatar_url?: string | null;
  /** The user's own words for their look. */
  avatar_description?: string | null;
  bio?: string | null;
  gender?: Gender | null;
  interested_genders: Gender[];
  zodiac_sign?: ZodiacSign | null;
  /** The IANA name of the zone. */
  timezone?: string | null;
  /** Calendar date, YYYY-MM-DD. */
  date_of_birth?: string | null;
  /** The birthday may be changed once: this is when it was. */
  birthday_edited_at: string | null;
}

/** What is left out keeps its value. */
export interface PersonaUpdate extends Partial<Omit<Persona, 'persona_id' | 'avatar_url'>> {
  has_unseen_profile_content?: boolean;
}

export type NewPersona = Pick<
  Persona,
  | 'name'
  | 'avatar_description'
  | 'bio'
  | 'gender'
  | 'zodiac_sign'
  | 'interested_genders'
  | 'timezone'
>;

export type TraitKey = 'authenticity' | 'boldness' | 'depth' | 'warmth' | 'steadiness' | 'spark';

export interface DatingPersonaState {
  /** From 0 to 100; what is missing counts as 0. */
  traits: Partial<Record<TraitKey, { value?: number | null } | null>>;
}

export interface TraitScore {
  display_name: string;
  /** From 0 to 100. */
  value: number;
  level: 'low' | 'mid' | 'high';
  /** The server can't score the trait yet. */
  is_calculating: boolean;
}

export interface PersonaArchetype {
  /** An emoji. */
  icon: string;
  name: string;
  tagline: string;
  is_revealed: boolean;
}

export type VibeSectionKey =
  'core_identity' | 'how_you_connect' | 'shadow_side' | 'evolution' | 'dating_philosophy';

export interface TraitChange {
  /** Anything but "up" is a fall. */
  direction: string;
  trait: string;
  from: string | number;
  to: string | number;
}

export interface VibeSection {
  unlocked: boolean;
  content: string;
  /** Only in "evolution". */
  changes?: TraitChange[] | null;
  /** This and the rest only in "dating_philosophy". */
  mantra?: string | null;
  values?: string[] | null;
  needs?: string | null;
  offers?: string | null;
  struggles?: string | null;
}

export interface PersonalityProfile {
  archetype: PersonaArchetype;
  data_collection_status: { is_early_stage: boolean };
  /** The time may be empty. */
  last_updated: { timestamp?: string | null };
  traits: Record<TraitKey, TraitScore>;
  sections: Partial<Record<VibeSectionKey, VibeSection | null>>;
  /** One for each section that is still locked, in the order in which they are shown. */
  locked_sections?: { unlock_level: number }[] | null;
}

export interface PersonaInsight {
  /** An emoji. */
  icon: string;
  title: string;
  content: string;
}
