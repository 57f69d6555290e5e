/*
 * Plays both the ad network and the server's answers about ads. fakeAds makes rewardedAds.createAd
 * return a fake ad, whose callbacks gather in a set; emit and pay then call those that belong to
 * an event. Both do so inside act, so they must be awaited for React's updates to be done before
 * the test looks at the screen.
 */
import { act } from '@testing-library/react-native';

import { rewardedAds } from '@/platform/rewardedAds';
import type { PaidEvent } from '@/platform/rewardedAds.types';

type AdEvent = 'loaded' | 'earned' | 'error' | 'closed' | 'paid';

/** What a server that offers ads answers. */
export const ADS_OFFERED = {
  'GET /api/features': {
    rewarded_ads_enabled: true,
    ad_config: { energy_reward: 10, rewarded_ad_unit_android: 'unit' },
  },
  'GET /api/ads/status': { enabled: true, remaining: 3 },
  'POST /api/ads/claim': { claim_token: 'token+of/claim' },
  'GET /api/ads/claim-status': { status: 'granted' },
};

/** An ad network whose ads do nothing until the test says so. */
export function fakeAds() {
  // Every ad that createAd gives shares this set, so an event reaches the listeners of them all.
  const listeners = new Set<{ event: AdEvent; hear(detail: never): void }>();
  const on = (event: AdEvent) => (hear: (detail: never) => void) => {
    // A new record for each subscription, so that the same function can be subscribed twice and
    // each removal takes away just its own.
    const listener = { event, hear };
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };
  const show = jest.fn(async () => {});
  const createAd = jest.spyOn(rewardedAds, 'createAd').mockReturnValue({
    load() {},
    show,
    onLoaded: on('loaded'),
    onEarnedReward: on('earned'),
    onError: on('error'),
    onClosed: on('closed'),
    onPaid: on('paid'),
  });
  // Goes over a copy, so a listener that subscribes or unsubscribes while it is being called
  // doesn't change who hears this event.
  const tell = (event: AdEvent, detail?: PaidEvent) =>
    [...listeners].forEach(
      (listener) => listener.event === event && listener.hear(detail as never),
    );

  return {
    createAd,
    show,
    emit: (...events: AdEvent[]) => act(async () => events.forEach((event) => tell(event))),
    pay: (revenue: PaidEvent) => act(async () => tell('paid', revenue)),
  };
}
