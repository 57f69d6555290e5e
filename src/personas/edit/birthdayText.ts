import { parseDateISO, toLocalDate, type Birthday } from '@/onboarding/birthday';

/** The same in every language. */
export const MONTH_NAMES = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

/** A day that no calendar has rolls over into the next month. */
export function readBirthday(text: string): Birthday {
  const date = toLocalDate(parseDateISO(text));
  return { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() };
}

export const spellBirthday = ({ year, month, day }: Birthday): string =>
  `${MONTH_NAMES[month - 1]} ${day}, ${year}`;
