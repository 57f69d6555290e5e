/*
 * Turns the raw platform settings into the constants that the API code reads. All of it runs once,
 * while the module loads, so a setting changed later has no effect. The primary address is
 * normalized first, because the fallback list is compared with it.
 */
import { settings } from '@/platform/settings';

const LOCAL_ADDRESS = /localhost|127\.0\.0\.1|192\.168\.|10\.0\./;

/** Public servers are only spoken to over HTTPS. */
export function normalizeBaseUrl(url: string): string {
  const secured = LOCAL_ADDRESS.test(url) ? url : url.replace(/^http:\/\//, 'https://');
  return secured.replace(/\/+$/, '');
}

const API_BASE_URL = normalizeBaseUrl(settings.apiBaseUrl || 'http://localhost:8000');

const API_FALLBACK_URLS: readonly string[] = settings.apiFallbackUrls
  .split(',')
  .map((url) => url.trim())
  .filter((url) => url !== '')
  .map(normalizeBaseUrl)
  .filter((url) => url !== API_BASE_URL);

/** Only other platforms use it: a mistake in it is no reason not to start. */
function parseFirebaseConfig(text: string): Record<string, string> {
  try {
    return JSON.parse(text || '{}');
  } catch {
    return {};
  }
}

/**
 * The values are read-only to the type checker only; nothing freezes them at run time.
 */
export const CONFIG = {
  API_BASE_URL,
  API_FALLBACK_URLS,
  CF_IMAGES_URL: settings.cfImagesUrl,

  GOOGLE_CLIENT_ID: settings.googleClientId,
  GOOGLE_IOS_CLIENT_ID: settings.googleIosClientId,
  APPLE_CLIENT_ID: settings.appleClientId,
  FIREBASE_CONFIG: parseFirebaseConfig(settings.firebaseConfig),
  FIREBASE_VAPID_KEY: settings.firebaseVapidKey,
  APP_SCHEME: 'zavrin',

  /** A token counts as expired this long before its time. */
  TOKEN_EXPIRY_BUFFER: 300_000,
  TOKEN_REFRESH_INTERVAL: 600_000,

  API_TIMEOUT_DEFAULT: 60_000,
  API_TIMEOUT_SHORT: 10_000,
  API_TIMEOUT_LONG: 120_000,
  GZIP_REQUEST_MIN_BYTES: 500,

  CHAT_MESSAGE_MAX_LENGTH: 1000,

  ENABLE_GOOGLE_AUTH: true,
  SHOW_DEV_LOGIN: false,
  DEV_LOGIN_EMAIL: '',

  APPSFLYER_DEV_KEY: settings.appsFlyerDevKey,
  APPSFLYER_APP_ID: settings.appsFlyerAppId,
  APPSFLYER_ONELINK_SUBDOMAIN: settings.appsFlyerOneLinkSubdomain,
  META_PIXEL_ID: settings.metaPixelId,
  GOOGLE_MEASUREMENT_ID: settings.googleMeasurementId,
  TIKTOK_PIXEL_ID: settings.tiktokPixelId,
  TRACKED_CLICK_ID_PARAMS: ['fbclid', 'gclid', 'ttclid', 'clickid', 'cid', 'voluumclid', 'rtclid'],
} as const;
