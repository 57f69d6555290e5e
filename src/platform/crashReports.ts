import type * as Package from '@react-native-firebase/crashlytics';

import { hasFirebase } from './phone/firebase';

/** In a build without the service every call does nothing. */
export interface CrashReports {
  setCollectionEnabled(enabled: boolean): Promise<void>;
  setUserId(userId: string): Promise<void>;
  setAttribute(name: string, value: string): Promise<void>;
  recordError(error: Error): void;
  log(message: string): void;
}

const load = () => require('@react-native-firebase/crashlytics') as typeof Package;

export const crashReports: CrashReports = {
  async setCollectionEnabled(enabled) {
    if (!hasFirebase()) return;
    const { getCrashlytics, setCrashlyticsCollectionEnabled } = load();
    await setCrashlyticsCollectionEnabled(getCrashlytics(), enabled);
  },
  async setUserId(userId) {
    if (!hasFirebase()) return;
    const { getCrashlytics, setUserId } = load();
    await setUserId(getCrashlytics(), userId);
  },
  async setAttribute(name, value) {
    if (!hasFirebase()) return;
    const { getCrashlytics, setAttribute } = load();
    await setAttribute(getCrashlytics(), name, value);
  },
  recordError(error) {
    if (!hasFirebase()) return;
    const { getCrashlytics, recordError } = load();
    recordError(getCrashlytics(), error);
  },
  log(message) {
    if (!hasFirebase()) return;
    const { getCrashlytics, log } = load();
    log(getCrashlytics(), message);
  },
};
