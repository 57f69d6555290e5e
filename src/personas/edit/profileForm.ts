import type { Gender, ZodiacSign } from '@/onboarding/types';

import type { Persona, PersonaUpdate } from '../types';

export interface ProfileForm {
  name: string;
  bio: string;
  gender?: Gender;
  zodiacSign?: ZodiacSign;
  interests: Gender[];
  timezone?: string;
  /** YYYY-MM-DD. */
  birthday?: string;
}

export const formOf = (persona: Persona): ProfileForm => ({
  name: persona.name.trim(),
  bio: persona.bio?.trim() ?? '',
  gender: persona.gender || undefined,
  zodiacSign: persona.zodiac_sign || undefined,
  interests: persona.interested_genders ?? [],
  timezone: persona.timezone || undefined,
  birthday: persona.date_of_birth || undefined,
});

/** Only what the player has changed: the rest follows the persona. */
export type ProfileEdits = Partial<ProfileForm>;

/** The same interests in another order are a change too. */
export function editsIn(form: ProfileForm, persona: Persona): ProfileEdits {
  const stored = formOf(persona);
  const fields = Object.keys(stored) as (keyof ProfileForm)[];
  const edited = fields.filter((field) => String(form[field]) !== String(stored[field]));
  return Object.fromEntries(edited.map((field) => [field, form[field]]));
}

/** Once another device has used up the change of the birthday, a second one has every save refused. */
export function withEdits(persona: Persona, edits: ProfileEdits): ProfileForm {
  const stored = formOf(persona);
  const { birthday, zodiacSign } = stored;
  return { ...stored, ...edits, ...(persona.birthday_edited_at && { birthday, zodiacSign }) };
}

/** An empty field is left out, and so keeps what the server has. */
export function updateOf(form: ProfileForm, persona: Persona): PersonaUpdate {
  const usesUpBirthdayChange =
    form.birthday !== formOf(persona).birthday && !persona.birthday_edited_at;
  return {
    name: form.name.trim(),
    bio: form.bio.trim() || undefined,
    gender: form.gender,
    zodiac_sign: form.zodiacSign,
    timezone: form.timezone,
    interested_genders: form.interests.length > 0 ? form.interests : undefined,
    date_of_birth: form.birthday,
    birthday_edited_at: usesUpBirthdayChange ? new Date().toISOString() : undefined,
  };
}

/** The last one stays. */
export function toggleInterest(interests: Gender[], gender: Gender): Gender[] {
  if (!interests.includes(gender)) return [...interests, gender];
  return interests.length > 1 ? interests.filter((other) => other !== gender) : interests;
}
