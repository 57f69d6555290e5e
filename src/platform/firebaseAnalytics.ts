import type * as Package from '@react-native-firebase/analytics';

import type { FirebaseAnalytics } from './firebaseAnalytics.types';
import { hasFirebase } from './phone/firebase';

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
