/*
 * Judges a trimmed name by length, then characters, then capitals, and returns the first complaint
 * as translated text.
 */
import { translator } from '@/i18n/translator';

import { NAME_REGEX } from '../constants';

export const CHARACTER_NAME_MAX_LENGTH = 20;

/** What is wrong with a name. An empty one is not wrong yet. */
export function validateName(text: string, t = translator.getFixedT('en')): string | undefined {
  const name = text.trim();
  // Spreading counts code points, so "𠮷" is 1 long although its string length is 2.
  const { length } = [...name];
  if (length === 0) return undefined;
  if (length < 2) return t('characterCreation.nameTooShort');
  if (length > CHARACTER_NAME_MAX_LENGTH) {
    return t('characterCreation.nameTooLong', { max: CHARACTER_NAME_MAX_LENGTH });
  }
  if (!NAME_REGEX.test(name)) return t('characterCreation.nameInvalidChars');
  // Two letters such as "JO" may both be capitals.
  const isShouted = length > 2 && /[A-Z]/.test(name) && !/[a-z]/.test(name);
  return isShouted ? t('characterCreation.nameAllUppercase') : undefined;
}
