/*
 * Fits the Google Mobile Ads package to the RewardedAds interface. The package is required inside
 * the calls and not at import, so an app without its native part can still load this module.
 * Callers should ask isSupported first, since start and createAd let a failed load through.
 */
import type * as Package from 'react-native-google-mobile-ads';

import type { PaidEvent, RewardedAds } from './rewardedAds.types';

const load = () => require('react-native-google-mobile-ads') as typeof Package;

export const rewardedAds: RewardedAds = {
  isSupported() {
    try {
      // Requiring the package throws where its native part is absent, and that becomes false.
      return Boolean(load());
    } catch {
      return false;
    }
  },
  async start() {
    await load().default().initialize();
  },
  createAd(adUnitId, { customData, userId }) {
    const { AdEventType, RewardedAd, RewardedAdEventType } = load();
    // The verification data is fixed here, so another user or other custom data needs a new ad.
    const ad = RewardedAd.createForAdRequest(adUnitId, {
      serverSideVerificationOptions: { customData, userId },
    });
    return {
      load: () => ad.load(),
      show: async () => ad.show(),
      onLoaded: (listener) => ad.addAdEventListener(RewardedAdEventType.LOADED, () => listener()),
      onEarnedReward: (listener) =>
        ad.addAdEventListener(RewardedAdEventType.EARNED_REWARD, () => listener()),
      onError: (listener) => ad.addAdEventListener(AdEventType.ERROR, listener),
      onClosed: (listener) => ad.addAdEventListener(AdEventType.CLOSED, () => listener()),
      onPaid: (listener) =>
        ad.addAdEventListener(AdEventType.PAID, (event) =>
          listener(event as unknown as PaidEvent | undefined),
        ),
    };
  },
};
