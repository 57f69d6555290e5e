/*
 * Picks the title and body to display for an entry: translated texts for known social types, the
 * entry's own for everything else.
 */
import type { Translate } from '@/i18n/translator.types';

import type { UnifiedNotification } from '../../types';

/**
 * Each stem stands for two translation keys: `socialLike` gives `notifications.socialLikeTitle`
 * and `notifications.socialLikeBody`.
 */
type Stem =
  `social${'ProfileView' | 'Like' | 'SuperLike' | 'Favorite' | 'DailyGem' | 'ProfileUpdated'}`;

/** The server words these in English, so the app has texts of its own for them. */
const SOCIAL_TYPE_KEYS = new Map<string, Stem>([
  ['profile_view', 'socialProfileView'],
  ['like', 'socialLike'],
  ['super_like', 'socialSuperLike'],
  ['favorite', 'socialFavorite'],
  ['daily_gem_claim', 'socialDailyGem'],
  ['profile_updated', 'socialProfileUpdated'],
]);

export function entryTexts(
  t: Translate,
  { source, notificationType, title, body, count = 1 }: UnifiedNotification,
): { title: string; body: string } {
  const stem = source === 'social' && SOCIAL_TYPE_KEYS.get(notificationType);
  if (stem) {
    return {
      title: t(`notifications.${stem}Title`, { count }),
      body: t(`notifications.${stem}Body`),
    };
  }
  // With a count of 3, "New likes" becomes "3 New likes", while "3 new likes" stays as it is.
  return { title: count > 1 && !title.includes(`${count}`) ? `${count} ${title}` : title, body };
}
