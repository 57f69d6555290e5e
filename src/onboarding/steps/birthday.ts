export interface Birthday {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
}

export const MINIMUM_AGE = 18;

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

/** On the device's own calendar. Whoever was born on a leap day gets older on the first of March. */
export function ageOn(today: Date, { year, month, day }: Birthday): number {
  const thisMonth = today.getMonth() + 1;
  const isAhead = thisMonth < month || (thisMonth === month && today.getDate() < day);
  return today.getFullYear() - year - (isAhead ? 1 : 0);
}
