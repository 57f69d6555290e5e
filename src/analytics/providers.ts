import { logger } from '@/core/logger';
import { attribution } from '@/platform/attribution';
import { firebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValueStore } from '@/platform/keyValueStore';

import type { TrackingEventParams, TrackingProvider } from './types';

export const appsFlyerProvider = {
  name: 'appsflyer',
  platforms: ['ios', 'android'],
  async initialize() {},
  setUserId: (userId) => attribution.setUserId(userId),
  clearUserId() {},
  logEvent(name: string, params: TrackingEventParams = {}) {
    attribution
      .logEvent(name, params)
      .catch((error) => logger.warn('[AppsFlyer] logEvent failed:', error));
  },
  /** With the push token the service can tell that the app was uninstalled. */
  updateServerUninstallToken(token: string) {
    try {
      attribution.setPushToken(token);
    } catch (error) {
      logger.warn('[AppsFlyer] updateServerUninstallToken failed:', error);
    }
  },
} satisfies TrackingProvider & { updateServerUninstallToken(token: string): void };

export const firebaseAnalyticsProvider = {
  name: 'firebase_analytics',
  platforms: ['ios', 'android'],
  async initialize() {},
  setUserId: (userId) => attempt('setUserId', () => firebaseAnalytics.setUserId(userId)),
  clearUserId: () => attempt('clearUserId', () => firebaseAnalytics.setUserId(null)),
  /** The address stays on the device. */
  setUserEmail() {},
  logEvent: (name: string, params?: TrackingEventParams) =>
    attempt('logEvent', () => firebaseAnalytics.logEvent(name, params)),
} satisfies TrackingProvider;

function attempt(what: string, call: () => Promise<void>): void {
  call().catch((error) => logger.warn(`[FirebaseAnalytics] ${what} failed:`, error));
}

const FIRST_MESSAGE_KEY = '@has_sent_first_message';

/** Once for the installation, whoever is signed in. */
export async function trackFirstMessageIfNeeded(): Promise<void> {
  try {
    if (await keyValueStore.get(FIRST_MESSAGE_KEY)) return;
    await keyValueStore.set(FIRST_MESSAGE_KEY, 'true');
    firebaseAnalyticsProvider.logEvent('first_message');
  } catch (error) {
    logger.warn('[FirebaseAnalytics] trackFirstMessageIfNeeded failed:', error);
  }
}

const idleProvider = (name: string, platform: 'android' | 'web'): TrackingProvider => ({
  name,
  platforms: [platform],
  async initialize() {},
  setUserId() {},
  clearUserId() {},
});

export const installReferrerProvider = idleProvider('install_referrer', 'android');
export const metaPixelProvider = idleProvider('meta_pixel', 'web');
export const googleTagProvider = idleProvider('google_tag', 'web');
export const tiktokPixelProvider = idleProvider('tiktok_pixel', 'web');
