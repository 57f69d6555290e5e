/*
 * Looks up the symbol of a gender or a sign, with ◇ or ⭐ for an unknown one.
 */
import { ZODIAC_DATE_RANGES } from '@/onboarding/zodiac';

const GENDER_SYMBOLS: Record<string, string> = { male: '♂', female: '♀', 'non-binary': '⚧' };

export const genderSymbol = (gender: string) => GENDER_SYMBOLS[gender] ?? '◇';

export const signSymbol = (sign: string) =>
  ZODIAC_DATE_RANGES.find((range) => range.sign === sign)?.icon ?? '⭐';
