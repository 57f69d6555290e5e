import { settings } from '@/platform/settings';

/** The app's listing on the store's web site. */
export const STORE_URLS = { android: settings.storeUrl, ios: '' };
/** Opens the listing inside the store's own app. */
export const STORE_REVIEW_URLS = { android: settings.storeReviewUrl, ios: '' };
