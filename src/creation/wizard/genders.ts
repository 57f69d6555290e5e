/*
 * Lists the genders on offer with their text keys, and finds the key for a given gender.
 */
import type { CharacterGender } from '../types';

export const CHARACTER_GENDER_OPTIONS = [
  { value: 'male', label: 'Male', textKey: 'characterCreation.genderMale' },
  { value: 'female', label: 'Female', textKey: 'characterCreation.genderFemale' },
  { value: 'non-binary', label: 'Non-binary', textKey: 'characterCreation.genderNonBinary' },
] as const;

/**
 * A value that isn't in the list gets the non-binary text.
 */
export const genderTextKey = (gender: CharacterGender) =>
  CHARACTER_GENDER_OPTIONS.find(({ value }) => value === gender)?.textKey ??
  'characterCreation.genderNonBinary';
