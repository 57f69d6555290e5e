import type { ZodiacSign } from './types';

export interface ZodiacSignInfo {
  sign: ZodiacSign;
  icon: string;
  /** English, for when no translation is at hand. */
  tagline: string;
}

type MonthAndDay = [month: number, day: number];

interface ZodiacDateRange extends ZodiacSignInfo {
  from: MonthAndDay;
  to: MonthAndDay;
}

const row = (
  sign: ZodiacSign,
  from: MonthAndDay,
  to: MonthAndDay,
  icon: string,
  tagline: string,
): ZodiacDateRange => ({ sign, from, to, icon, tagline });

const CAPRICORN = ['♑', 'Ambitious, disciplined, patient'] as const;

/** Both ends are included. Capricorn spans the turn of the year. */
export const ZODIAC_DATE_RANGES: readonly ZodiacDateRange[] = [
  row('capricorn', [1, 1], [1, 19], ...CAPRICORN),
  row('aquarius', [1, 20], [2, 18], '♒', 'Independent, innovative, humanitarian'),
  row('pisces', [2, 19], [3, 20], '♓', 'Intuitive, artistic, compassionate'),
  row('aries', [3, 21], [4, 19], '♈', 'Bold, ambitious, competitive'),
  row('taurus', [4, 20], [5, 20], '♉', 'Reliable, patient, devoted'),
  row('gemini', [5, 21], [6, 20], '♊', 'Curious, expressive, witty'),
  row('cancer', [6, 21], [7, 22], '♋', 'Nurturing, protective, intuitive'),
  row('leo', [7, 23], [8, 22], '♌', 'Confident, dramatic, passionate'),
  row('virgo', [8, 23], [9, 22], '♍', 'Analytical, practical, helpful'),
  row('libra', [9, 23], [10, 22], '♎', 'Diplomatic, graceful, fair-minded'),
  row('scorpio', [10, 23], [11, 21], '♏', 'Intense, passionate, determined'),
  row('sagittarius', [11, 22], [12, 21], '♐', 'Adventurous, optimistic, philosophical'),
  row('capricorn', [12, 22], [12, 31], ...CAPRICORN),
];

/** The sign of a local calendar date. Only an invalid date matches no row. */
export function getZodiacSign(date: Date): ZodiacSignInfo {
  const dayOfYear = ordinal([date.getMonth() + 1, date.getDate()]);
  const match = ZODIAC_DATE_RANGES.find(
    ({ from, to }) => ordinal(from) <= dayOfYear && dayOfYear <= ordinal(to),
  );
  const { sign, icon, tagline } = match ?? ZODIAC_DATE_RANGES[0]!;
  return { sign, icon, tagline };
}

const ordinal = ([month, day]: MonthAndDay) => month * 100 + day;

/** In English. The keys of its translations end with it. */
export const signName = (sign: ZodiacSign) =>
  (sign.charAt(0).toUpperCase() + sign.slice(1)) as Capitalize<ZodiacSign>;

/** Has the symbol before it drawn in the text's colour, and not as an emoji. */
export const AS_TEXT = '\uFE0E';
