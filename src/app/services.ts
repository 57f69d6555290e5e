// The files that declare a player's storage keys: a sign-out must find them all, used or not.
import '@/dates/keys';
import '@/notifications/keys';
import '@/onboarding/constants';
import '@/wallet/keys';

import { focusManager } from '@tanstack/react-query';

import { hydrateLaunchedLanguages } from '@/account/launchedLanguages';
import {
  googleTagProvider,
  metaPixelProvider,
  tiktokPixelProvider,
} from '@/analytics/pixelProviders';
import { firebaseAnalyticsProvider } from '@/analytics/providers';
import { trackingDispatcher } from '@/analytics/trackingDispatcher';
import { AuthEventEmitter } from '@/api/authEvents';
import { failover } from '@/api/failover';
import { StorageService } from '@/api/storage';
import { typingEtaStore } from '@/api/typingEta';
import { appsFlyerProvider, installReferrerProvider } from '@/attribution/providers';
import { setErrorReporter } from '@/core/diagnostics';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { LostCalls } from '@/core/LostCalls';
import { productAnalytics } from '@/platform/productAnalytics';
import { toastManager } from '@/ui/toastManager';

import { serverDataCache } from './serverDataCache';

/** Ties the services together while the code loads, once in a process. */
export function connectServices(): void {
  void hydrateLaunchedLanguages();
  [
    appsFlyerProvider,
    installReferrerProvider,
    firebaseAnalyticsProvider,
    metaPixelProvider,
    googleTagProvider,
    tiktokPixelProvider,
  ].forEach((provider) => trackingDispatcher.registerProvider(provider));
  setErrorReporter(productAnalytics.capture);
  // The system may end the app while it is in the background.
  foregroundCoordinator.onBackground(productAnalytics.flush);
  const lostCalls = new LostCalls(failover);
  lostCalls.start();
  AuthEventEmitter.onCallLost(lostCalls.note);
  // Left alone, the cache would hear of a return in a browser only.
  focusManager.setEventListener((onFocus) => foregroundCoordinator.onRefresh(() => onFocus(), 2));
  // Nothing of one account shows to the next.
  AuthEventEmitter.onAuthCleared(() => {
    serverDataCache.clear();
    toastManager.clear();
  });
}

/** What can wait until the first screen is drawn. */
export async function startServices(): Promise<void> {
  // Left to its first use, it would have no answer yet for the first chat that opens.
  void typingEtaStore.hydrate();
  try {
    await StorageService.initialize();
  } catch (error) {
    logger.error('[App] Failed to initialize services:', error);
  }
  try {
    await trackingDispatcher.initialize();
  } catch (error) {
    logger.error('[App] Failed to initialize tracking providers:', error);
  }
}
