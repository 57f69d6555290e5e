import { sandboxDevice } from './browser/sandboxDevice';
import type { FirebaseAnalytics } from './firebaseAnalytics.types';

const report = (name: string, data?: unknown) =>
  void sandboxDevice.reports.push({ service: 'firebase', name, data });

export const firebaseAnalytics: FirebaseAnalytics = {
  setUserId: async (userId) => report('setUserId', userId),
  logEvent: async (name, params) => report(name, params),
  getAppInstanceId: async () => null,
};
