/*
 * Passes user ids and events on to Firebase Analytics, and reports an installation's first message
 * through the same provider. Failures end as warnings in the log, so tracking does not disturb its
 * callers.
 */
import { logger } from '@/core/logger';
import { firebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValueStore } from '@/platform/keyValueStore';

import type { TrackingEventParams, TrackingProvider } from './types';

class FirebaseAnalyticsService implements TrackingProvider {
  readonly name = 'firebase_analytics';
  readonly platforms = ['ios', 'android'] as const;

  async initialize(): Promise<void> {}

  setUserId(userId: string): void {
    attempt('setUserId', () => firebaseAnalytics.setUserId(userId));
  }

  clearUserId(): void {
    attempt('clearUserId', () => firebaseAnalytics.setUserId(null));
  }

  /** The address stays on the device. */
  setUserEmail(): void {}

  logEvent(name: string, params?: TrackingEventParams): void {
    attempt('logEvent', () => firebaseAnalytics.logEvent(name, params));
  }
}

export const firebaseAnalyticsProvider = new FirebaseAnalyticsService();

/**
 * Does not wait for the call: the caller goes on at once, and a rejection is logged later.
 */
function attempt(what: string, call: () => Promise<void>): void {
  call().catch((error) => logger.warn(`[FirebaseAnalytics] ${what} failed:`, error));
}

const FIRST_MESSAGE_KEY = '@has_sent_first_message';

/** Once for the installation, whoever is signed in. */
export async function trackFirstMessageIfNeeded(): Promise<void> {
  // The mark is written before the event is logged. If reading or writing it fails, nothing is
  // reported and the next message tries again; the other order could report the same installation
  // twice.
  try {
    if (await keyValueStore.get(FIRST_MESSAGE_KEY)) return;
    await keyValueStore.set(FIRST_MESSAGE_KEY, 'true');
    firebaseAnalyticsProvider.logEvent('first_message');
  } catch (error) {
    logger.warn('[FirebaseAnalytics] trackFirstMessageIfNeeded failed:', error);
  }
}
