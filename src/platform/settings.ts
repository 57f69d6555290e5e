/*
 * Gathers the app's settings once, when the module loads, from the Expo config and from what the
 * page has set. Each is checked for its type, so the rest of the app gets a string or a boolean
 * and never undefined.
 */
import Constants from 'expo-constants';

import type { Settings } from './settings.types';

declare global {
  /** Set by a page that serves the browser app from another address than it was built for. */
  var appSettings: Record<string, unknown> | undefined;
}

/**
 * The later spread wins: an apiBaseUrl in appSettings replaces the built one, and keys it doesn't
 * name keep theirs. The page must set appSettings before this module loads.
 */
const values: Record<string, unknown> = {
  ...Constants.expoConfig?.extra,
  ...globalThis.appSettings,
};

function text(key: string): string {
  const value = values[key];
  // An absent key, null or a number becomes an empty string, which callers can treat as not set.
  return typeof value === 'string' ? value : '';
}

/**
 * The switch at the end needs a real true; the text 'true' leaves it off.
 */
export const settings: Settings = {
  apiBaseUrl: text('apiBaseUrl'),
  apiFallbackUrls: text('apiFallbackUrls'),
  cfImagesUrl: text('cfImagesUrl'),
  googleClientId: text('googleClientId'),
  googleIosClientId: text('googleIosClientId'),
  appleClientId: text('appleClientId'),
  firebaseConfig: text('firebaseConfig'),
  firebaseVapidKey: text('firebaseVapidKey'),
  posthogApiKey: text('posthogApiKey'),
  posthogHost: text('posthogHost'),
  appsFlyerDevKey: text('appsFlyerDevKey'),
  appsFlyerAppId: text('appsFlyerAppId'),
  appsFlyerOneLinkSubdomain: text('appsFlyerOneLinkSubdomain'),
  metaPixelId: text('metaPixelId'),
  googleMeasurementId: text('googleMeasurementId'),
  tiktokPixelId: text('tiktokPixelId'),
  onboardingVideoBaseUrl: text('onboardingVideoBaseUrl'),
  legalSiteUrl: text('legalSiteUrl'),
  webAppUrl: text('webAppUrl'),
  storeUrl: text('storeUrl'),
  storeReviewUrl: text('storeReviewUrl'),
  staffEmailDomain: text('staffEmailDomain'),
  relayEmailDomain: text('relayEmailDomain'),
  enableSuggestReply: values.enableSuggestReply === true,
};
