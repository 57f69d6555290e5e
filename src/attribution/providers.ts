/*
 * Creates the two install attribution providers and ties them to the app's real server calls,
 * store, clock and native modules. The services themselves get all of these through their
 * constructors, which is what lets tests put fakes in their place.
 */
import { firebaseAnalyticsProvider } from '@/analytics/providers';
import { APIService } from '@/api/apiService';
import { AuthEventEmitter } from '@/api/authEvents';
import { CONFIG } from '@/api/config';
import { API_ENDPOINTS } from '@/api/endpoints';
import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { attribution } from '@/platform/attribution';
import { installReferrer } from '@/platform/installReferrer';
import { keyValueStore } from '@/platform/keyValueStore';

import { AppsFlyerService } from './install/AppsFlyerService';
import { InstallReferrerService } from './referrer/InstallReferrerService';
import { attributionSignals } from './signals';
import type { Surroundings } from './surroundings';

/**
 * Both services must share this store and these signals: the decision that the AppsFlyer side
 * stores and emits is the one that the referrer side waits for.
 */
const surroundings: Surroundings = {
  server: {
    isSignedIn: () => StorageService.isAuthenticated(),
    onSignIn: (listener) => AuthEventEmitter.onAuthSuccess(listener),
    postInstall: (payload) => APIService.post(API_ENDPOINTS.ATTRIBUTION.INSTALL, payload),
    postDevice: (payload) => APIService.post(API_ENDPOINTS.ATTRIBUTION.DEVICE, payload),
  },
  store: keyValueStore,
  signals: attributionSignals,
  // A function, as the services compare times long after they were built.
  now: () => Date.now(),
};

export const appsFlyerProvider = new AppsFlyerService({
  ...surroundings,
  sdk: attribution,
  options: { devKey: CONFIG.APPSFLYER_DEV_KEY, appId: CONFIG.APPSFLYER_APP_ID },
});

export const installReferrerProvider = new InstallReferrerService({
  ...surroundings,
  reader: installReferrer,
  onForeground: (handler) => foregroundCoordinator.onForeground(handler, 2),
  logEvent: (name, params) => firebaseAnalyticsProvider.logEvent(name, params),
});
