import type AppsFlyer from 'react-native-appsflyer';

import type { Attribution } from './attribution.types';

const load = () => (require('react-native-appsflyer') as { default: typeof AppsFlyer }).default;

// Without a callback of its own the package writes every answer to the console.
const ignore = () => undefined;

export const attribution: Attribution = {
  onInstallConversion(listener) {
    load().onInstallConversionData(({ status, data }) => {
      // A failure comes the same way, with its text in place of the data.
      if (status === 'success') listener(data);
    });
  },
  onDeepLink: (listener) => void load().onDeepLink(() => listener()),
  start: ({ devKey, appId }) =>
    new Promise((resolve, reject) => {
      load().initSdk(
        {
          devKey,
          appId,
          isDebug: false,
          onInstallConversionDataListener: true,
          onDeepLinkListener: true,
          timeToWaitForATTUserAuthorization: 60,
        },
        () => resolve(),
        (error) => reject(new Error(String(error))),
      );
    }),
  getDeviceId: () =>
    new Promise((resolve, reject) => {
      load().getAppsFlyerUID((error, id) => (error ? reject(error) : resolve(id || null)));
    }),
  async getAdvertisingId() {
    const { getAdvertisingId } =
      require('expo-tracking-transparency') as typeof import('expo-tracking-transparency');
    return getAdvertisingId();
  },
  setUserId: (userId) => load().setCustomerUserId(userId, ignore),
  async logEvent(name, params) {
    await load().logEvent(name, params);
  },
  setPushToken: (token) => load().updateServerUninstallToken(token, ignore),
};
