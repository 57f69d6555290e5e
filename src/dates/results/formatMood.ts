import type { Translate } from '@/i18n/translator.types';

/** A mood without a text of its own is spelled out: slow_burn becomes Slow Burn. */
export function formatMood(mood: string, translate: Translate): string {
  const defaultValue = mood.replace(/_/g, ' ').replace(/\b\w/g, (first) => first.toUpperCase());
  return translate(`date.mood.${mood}`, { defaultValue });
}
