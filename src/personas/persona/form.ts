/*
 * Turns a persona into the form's answers, checks them and turns them into the body to save.
 */
import { getDeviceTimeZone } from '@/api/clientInfo';
import type { Gender, ZodiacSign } from '@/onboarding/types';

import type { NewPersona, Persona } from '../types';

export interface PersonaForm {
  name: string;
  look: string;
  bio: string;
  gender?: Gender;
  interests: Gender[];
  sign?: ZodiacSign;
  timezone?: string;
}

/** What is empty is left out, so an edit can't clear a field. */
export type PersonaBody = Partial<NewPersona> & Pick<NewPersona, 'name'>;

/**
 * Without a persona, the form starts empty but for the device's timezone. A stored persona that
 * has none gets undefined instead, so an edit of something else doesn't save a zone that nobody
 * chose.
 */
export const formOf = (persona?: Persona): PersonaForm => ({
  name: persona?.name ?? '',
  look: persona?.avatar_description ?? '',
  bio: persona?.bio ?? '',
  gender: persona?.gender ?? undefined,
  interests: persona?.interested_genders ?? [],
  sign: persona?.zodiac_sign ?? undefined,
  timezone: persona ? persona.timezone || undefined : getDeviceTimeZone(),
});

/**
 * Gives a translation key, or null if the form can be saved. The name comes first, and one of
 * spaces alone counts as missing.
 */
export function complaintAbout({ name, interests }: PersonaForm, isNew: boolean) {
  if (!name.trim()) return 'persona.nameRequired';
  return isNew && interests.length === 0 ? 'persona.interestedGenderRequired' : null;
}

export const bodyOf = (form: PersonaForm): PersonaBody => ({
  name: form.name.trim(),
  avatar_description: form.look.trim() || undefined,
  bio: form.bio.trim() || undefined,
  gender: form.gender || undefined,
  zodiac_sign: form.sign || undefined,
  timezone: form.timezone,
  interested_genders: form.interests.length > 0 ? form.interests : undefined,
});
