/*
 * Turns countdowns into short texts, with finer units as the end comes nearer.
 */
import type { CountdownState } from '@/ui/useCountdownTimer';

export function promoTimeLeft({ hours, minutes, seconds }: CountdownState): string {
  // `hours` can exceed a day: 50 gives 2 days and 2 hours.
  const days = Math.floor(hours / 24);
  return days > 0 ? `${days}d ${hours % 24}h ${minutes}m` : `${hours}h ${minutes}m ${seconds}s`;
}

export function cooldownTimeLeft({ totalSeconds, hours, minutes }: CountdownState): string {
  if (totalSeconds <= 0) return 'any moment';
  if (hours > 0) return `${hours}h ${minutes}m`;
  return minutes > 0 ? `${minutes}m` : 'less than a minute';
}
