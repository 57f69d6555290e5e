import { translator } from '@/i18n/translator';
import type { Translate } from '@/i18n/translator.types';

import { findTrait, TRAIT_LEVEL_TEXTS } from '../traits';
import type { TraitScore } from '../types';

import type { TraitCardProps } from './TraitCard';

export const inEnglish = translator.getFixedT('en');

/** What a card says of a trait. */
export function explain(
  t: Translate,
  key: string,
  { display_name: name, value, level, is_calculating }: TraitScore,
): TraitCardProps {
  const trait = findTrait(key);
  const heading = { emoji: trait?.emoji ?? '•', name };
  if (is_calculating) return { ...heading, message: t('persona.stillCalculating') };
  const message = trait
    ? t(TRAIT_LEVEL_TEXTS[trait.key][level])
    : `Your ${name.toLowerCase()} is at ${value}%`;
  return { ...heading, percent: value, message };
}
