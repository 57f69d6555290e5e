import type { Translate } from '@/i18n/translator.types';

/** How long ago it was. What lies in the future is "just now": the clocks differ. */
export function getRelativeTime(t: Translate, date: Date): string {
  const minutes = Math.floor((Date.now() - date.getTime()) / 60_000);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (minutes < 1) return t('notifications.justNow');
  if (hours < 1) return t('notifications.minutesAgo', { count: minutes });
  if (days < 1) return t('notifications.hoursAgo', { count: hours });
  if (days === 1) return t('notifications.yesterday');
  return days < 7 ? t('notifications.daysAgo', { count: days }) : date.toLocaleDateString();
}
