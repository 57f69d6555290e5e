/*
 * Turns a language and a count into the name of the plural form, which the translator appends to a
 * key as its suffix.
 */
import type { LanguageCode } from './languages';

type PluralCategory = 'zero' | 'one' | 'two' | 'few' | 'many' | 'other';

/**
 * Zero is excluded because 0 % 1_000_000 is 0 as well.
 */
const isMillions = (count: number) => count !== 0 && count % 1_000_000 === 0;

function arabic(count: number): PluralCategory {
  if (count === 0) return 'zero';
  if (count === 1) return 'one';
  if (count === 2) return 'two';
  // Only the last two digits count from here on: 103 gives 'few', 111 gives 'many', and 100 to 102
  // give 'other'.
  const rest = count % 100;
  if (rest >= 3 && rest <= 10) return 'few';
  return rest >= 11 ? 'many' : 'other';
}

/** The CLDR rules for whole numbers: Hermes can be without Intl.PluralRules. */
export function pluralCategory(language: LanguageCode, count: number): PluralCategory {
  switch (language) {
    case 'ar':
      return arabic(count);
    case 'ja':
    case 'ko':
    case 'zh-Hans':
    case 'zh-Hant':
      return 'other';
    case 'fr':
    case 'pt-BR':
      // Zero goes with one here, while Spanish and European Portuguese give it 'other'.
      if (count === 0 || count === 1) return 'one';
      return isMillions(count) ? 'many' : 'other';
    case 'es-ES':
    case 'es-419':
    case 'pt-PT':
      if (count === 1) return 'one';
      return isMillions(count) ? 'many' : 'other';
    case 'en':
    case 'de':
      return count === 1 ? 'one' : 'other';
  }
}
