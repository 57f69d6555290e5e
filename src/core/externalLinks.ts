import { settings } from '@/platform/settings';

/** English pages stand at the root of the site, the others under their language. */
export const LEGAL_PAGE_LANGUAGES = ['en', 'fr', 'de', 'ja', 'zh-Hans', 'zh-Hant', 'ko', 'ar'];

export const getTermsUrl = (languageCode?: string): string => getPageUrl('terms', languageCode);
export const getPrivacyUrl = (languageCode?: string): string => getPageUrl('privacy', languageCode);

function getPageUrl(page: string, languageCode = 'en'): string {
  const isTranslated = languageCode !== 'en' && LEGAL_PAGE_LANGUAGES.includes(languageCode);
  return `${settings.legalSiteUrl}${isTranslated ? `/${languageCode}` : ''}/${page}`;
}

/** The app's listing on the store's web site. */
export const STORE_URLS = { android: settings.storeUrl, ios: '' };
/** Opens the listing inside the store's own app. */
export const STORE_REVIEW_URLS = { android: settings.storeReviewUrl, ios: '' };
