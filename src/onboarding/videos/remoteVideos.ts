import type { LanguageCode } from '@/i18n/languages';
import { settings } from '@/platform/settings';

import type { InterestedIn } from '../types';

import type { ReelCategory } from './films';

const PREFERENCE_VIDEO_LOCALIZED_LANGUAGES: readonly LanguageCode[] = [
  'ja',
  'ko',
  'zh-Hant',
  'zh-Hans',
];
const VIDEO_LOCALIZED_LANGUAGES: readonly LanguageCode[] = [
  ...PREFERENCE_VIDEO_LOCALIZED_LANGUAGES,
  'fr',
  'de',
  'ar',
];
const PREFERENCE_VIDEO_FILES: Record<InterestedIn, string> = {
  men: 'manvid',
  women: 'womanvid',
  everyone: 'manwomanvid',
};

/** Null where the app's own English video serves. */
export const getLocalizedSceneUri = (
  language: LanguageCode,
  category: ReelCategory,
  index: number,
): string | null =>
  VIDEO_LOCALIZED_LANGUAGES.includes(language)
    ? addressOf(`/${language}/${category}/scene-${index + 1}-${language}.mp4`)
    : null;

/** Null where the app's own English video serves. */
export const getLocalizedPreferenceUri = (
  language: LanguageCode,
  preference: InterestedIn,
): string | null =>
  PREFERENCE_VIDEO_LOCALIZED_LANGUAGES.includes(language)
    ? addressOf(`/preferences/${PREFERENCE_VIDEO_FILES[preference]}-${language}.mp4`)
    : null;

/** A build without a video store has only its own videos. */
const addressOf = (path: string): string | null =>
  settings.onboardingVideoBaseUrl ? settings.onboardingVideoBaseUrl + path : null;
