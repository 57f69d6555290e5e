export interface Birthday {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
}

export const MINIMUM_AGE = 18;
export const TYPICAL_AGE = 25;

export const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

export const CURRENT_YEAR = new Date().getFullYear();
export const BIRTH_YEARS = upTo(100).map((age) => CURRENT_YEAR + 1 - age);

const twoDigits = (number: number) => String(number).padStart(2, '0');

export const formatDateISO = (year: number, month: number, day: number): string =>
  `${year}-${twoDigits(month)}-${twoDigits(day)}`;

export function parseDateISO(text: string): Birthday {
  const [year = 0, month = 1, day = 1] = text.split('-').map(Number);
  return { year, month, day };
}

/** The zeroth day of the next month. */
export const daysInMonth = ({ year, month }: Birthday): number =>
  new Date(year, month, 0).getDate();

/** A day that the new month lacks becomes its last one. */
export function withPart(birthday: Birthday, part: Partial<Birthday>): Birthday {
  const next = { ...birthday, ...part };
  return { ...next, day: Math.min(next.day, daysInMonth(next)) };
}

/** At noon: where summer time begins at midnight, an engine may put that midnight on the day before. */
export const toLocalDate = ({ year, month, day }: Birthday): Date =>
  new Date(year, month - 1, day, 12);

/** On the device's own calendar. Whoever was born on a leap day gets older on the first of March. */
export function ageOn(today: Date, { year, month, day }: Birthday): number {
  const thisMonth = today.getMonth() + 1;
  const isAhead = thisMonth < month || (thisMonth === month && today.getDate() < day);
  return today.getFullYear() - year - (isAhead ? 1 : 0);
}
