/*
 * Hands user ids and events to a sandbox reporter instead of Firebase, and has no instance id to
 * give.
 */
import { reporter } from './browser/sandboxDevice';
import type { FirebaseAnalytics } from './firebaseAnalytics';

const report = reporter('firebase');

export const firebaseAnalytics: FirebaseAnalytics = {
  setUserId: async (userId) => report('setUserId', userId),
  logEvent: async (name, params) => report(name, params),
  getAppInstanceId: async () => null,
};
