/*
 * Forwards user ids and events to Firebase Analytics where the build has it. Each method asks
 * `hasFirebase` first and only then loads the package, whose import here is for types alone and
 * leaves nothing at run time.
 */
import type * as Package from '@react-native-firebase/analytics';

import { hasFirebase } from './phone/firebase';

export type FirebaseEventParams = Readonly<Record<string, string | number | boolean | undefined>>;

/** In a build without the service every call does nothing. */
export interface FirebaseAnalytics {
  setUserId(userId: string | null): Promise<void>;
  logEvent(name: string, params?: FirebaseEventParams): Promise<void>;
  getAppInstanceId(): Promise<string | null>;
}

/**
 * A `require` inside a function puts off evaluating the package until a method needs it; later
 * calls get the cached module.
 */
const load = () => require('@react-native-firebase/analytics') as typeof Package;

export const firebaseAnalytics: FirebaseAnalytics = {
  async setUserId(userId) {
    if (!hasFirebase()) return;
    const { getAnalytics, setUserId } = load();
    await setUserId(getAnalytics(), userId);
  },
  async logEvent(name, params) {
    if (!hasFirebase()) return;
    const { getAnalytics, logEvent } = load();
    await logEvent(getAnalytics(), name, params);
  },
  async getAppInstanceId() {
    if (!hasFirebase()) return null;
    const { getAnalytics, getAppInstanceId } = load();
    return getAppInstanceId(getAnalytics());
  },
};
