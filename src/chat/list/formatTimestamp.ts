import type { Translate } from '@/i18n/translator.types';

/** How long ago, in the fewest letters. Nothing for a time that can't be read. */
export function formatTimestamp(timestamp: string, t: Translate, now: number): string {
  const time = Date.parse(timestamp);
  if (Number.isNaN(time)) return '';
  const minutes = Math.floor((now - time) / 60_000);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (minutes < 1) return t('matches.justNow');
  if (hours < 1) return t('matches.timeMinutesShort', { count: minutes });
  if (days < 1) return t('matches.timeHoursShort', { count: hours });
  if (days < 7) return t('matches.timeDaysShort', { count: days });
  return new Date(time).toLocaleDateString();
}
