/** Short enough for a badge, and never more than the user has: 99,999 is 99.9K. */
export function formatGemBalance(count: number): string {
  if (count >= 1_000_000) return `${Math.floor(count / 100_000) / 10}M`;
  if (count >= 10_000) return `${Math.floor(count / 100) / 10}K`;
  return count.toLocaleString();
}
