const DAY_MS = 86_400_000;

const midnightOf = (time: string | Date) => new Date(time).setHours(0, 0, 0, 0);

/** By the local calendar; 0 for a time that is still ahead or can't be read. */
export function daysSince(time: string | Date, now = new Date()): number {
  // Rounded, since the days on which the clocks change have 23 or 25 hours.
  const days = Math.round((midnightOf(now) - midnightOf(time)) / DAY_MS);
  return days > 0 ? days : 0;
}
