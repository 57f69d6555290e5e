/*
 * Runs the real hook inside the real `AdProvider`, against a fake server, fake ads and a fake
 * clock. `offer` renders the hook and waits until the provider has read its data; the `watch` it
 * returns taps and then plays the ad's events. Tests then look at the hook's state, the requests
 * made and the cached queries. `beforeEach` renews the shared fakes, so answers and counts start
 * afresh.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react-native';
import type { ContextType, ReactNode } from 'react';

import { adConsent } from '@/platform/adConsent';
import { attribution } from '@/platform/attribution';
import { firebaseAnalytics } from '@/platform/firebaseAnalytics';
import { network } from '@/platform/network';
import { rewardedAds } from '@/platform/rewardedAds';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { providers, testQueryClient } from '@/testing/providers';

import { configureConsentFlow, resetConsent } from './adConsentFlow';
import { AdProvider, useAdContext } from './AdProvider';
import { AdService } from './adService';
import { ADS_OFFERED, fakeAds } from './fakeAds';
import type { AdPlacement } from './types';
import { useRewardedAd } from './useRewardedAd';

const CLAIM = 'POST /api/ads/claim';
const VERDICT = 'GET /api/ads/claim-status';
const REJECT = 'POST /api/ads/reject-claim';
/**
 * The plus and the slash need escaping in a query: a bare plus would arrive as a space. The check
 * of the verdict's query would catch that.
 */
const claim_token = 'token+of/claim';

let api: FakeApi;
let ads: ReturnType<typeof fakeAds>;
let reported: jest.SpyInstance;
let isFocused: boolean;

beforeEach(() => {
  jest.useFakeTimers();
  api = fakeApi(ADS_OFFERED);
  ads = fakeAds();
  reported = jest.spyOn(firebaseAnalytics, 'logEvent').mockResolvedValue();
  jest.spyOn(attribution, 'logEvent').mockResolvedValue();
  isFocused = true;
});
afterEach(() => jest.restoreAllMocks());

/**
 * Reads the variable at each call, so a test can move the screen out of view after rendering.
 */
const navigation = { isFocused: () => isFocused } as ContextType<typeof NavigationContext>;
const OnScreen = ({ children }: { children: ReactNode }) => (
  <NavigationContext value={navigation}>
    <AdProvider>{children}</AdProvider>
  </NavigationContext>
);

async function offer(placement: AdPlacement = 'energy', matchId?: string) {
  const queryClient = testQueryClient();
  const { result, unmount } = await renderHook(
    () => useRewardedAd({ placement, matchId }),
    providers({ queryClient, inner: OnScreen }),
  );
  // Two rounds, because the allowance is asked for only after the features have arrived and been
  // drawn.
  await pass(50);
  await pass(50);
  // The 10 ms let the claim be answered and the ad be created, as events need an ad to reach.
  // Called without events, it leaves the ad silent.
  async function watch(...events: Parameters<typeof ads.emit>) {
    await act(async () => void result.current.watch());
    await pass(10);
    await ads.emit(...events);
  }
  return { ad: result, watch, unmount, queryClient };
}

// Null counts like a missing number: `energy_reward` falls back to 10 and the absent
// `swipe_refill` to 5, while `daily_cap` keeps the server's 3.
test('an ad grants the usual where the server names no number', async () => {
  api.answer({ 'GET /api/features': { ad_config: { energy_reward: null, daily_cap: 3 } } });
  const { result } = await renderHook(useAdContext, providers({ inner: AdProvider }));
  await pass(50);
  expect(result.current.adConfig).toEqual({ energy_reward: 10, swipe_refill: 5, daily_cap: 3 });
});

test('two taps make one claim, and a verdict at the fifth asking one grant', async () => {
  const { ad, watch, queryClient } = await offer();
  // The query must exist in the cache, or there would be no state in which to see it invalidated.
  queryClient.setQueryData(['energy'], { energy: 0 });
  // Four replies that decide nothing, a 404 and an empty one among them. Once they are used up,
  // the fifth asking gets "granted".
  const verdicts = [{ status: 'pending' }, refusal(404), {}, { status: 'pending' }];
  api.answer({ [VERDICT]: () => verdicts.shift() ?? { status: 'granted' } });
  expect(ad.current.isReady).toBe(true);

  await act(async () => void [ad.current.watch(), ad.current.watch()]);
  // This taps a third time while the first claim is under way, and still only one claim is made.
  await watch('loaded');
  expect(api.askedFor(CLAIM)).toMatchObject([{ body: { placement: 'energy', context_id: null } }]);
  expect(ads.createAd.mock.calls).toEqual([['unit', { customData: claim_token, userId: 'anna' }]]);
  await ads.pay({ value: 0.000123 });
  // An error after the reward takes nothing away.
  await ads.emit('earned', 'error', 'closed');
  // Only the first payment is reported: 0.000123 times a million gives the 123 micros expected
  // below, and this one adds no second entry.
  await ads.pay({ value: 1 });
  await pass(9000);
  expect(ad.current).toMatchObject({ state: 'waiting_ssv', hasAdFailure: false });
  expect(queryClient.getQueryState(['energy'])?.isInvalidated).toBe(false);

  // Long enough for more askings than five, so the count below also shows that a grant ends them.
  await pass(60_000);
  expect(ad.current.state).toBe('granted');
  expect(api.askedFor(VERDICT).map(({ query }) => query)).toEqual(Array(5).fill({ claim_token }));
  expect(queryClient.getQueryState(['energy'])?.isInvalidated).toBe(true);
  // Once at the start and once more after the grant, which uses up part of the allowance.
  expect(api.askedFor('GET /api/ads/status')).toHaveLength(2);
  expect(api.askedFor(REJECT)).toEqual([]);
  expect(api.askedFor('POST /api/ads/report-revenue').map(({ body }) => body)).toEqual([
    { claim_token, revenue_micros: 123, currency: 'USD', precision: 0 },
  ]);
  // In this order, since the ad was closed long before the server confirmed the reward.
  const events = [
    ['ad_closed', { placement: 'energy', was_rewarded: true }],
    [
      'ad_rewarded',
      { placement: 'energy', network_name: 'AdMob', ecpm_cents: 0, claim_token_prefix: 'token+of' },
    ],
  ];
  expect(reported.mock.calls).toEqual(events);
  expect(jest.mocked(attribution.logEvent).mock.calls).toEqual(events);
});

test('an ad for stamina names its match, and counts as rewarded when closed after the grant', async () => {
  const { watch, queryClient } = await offer('stamina', 'm7');
  queryClient.setQueryData(['matchState', 'm7'], {});
  await watch('loaded', 'earned');
  // Enough for the first asking and its grant, so that the close comes after the flow has
  // finished.
  await pass(2100);
  await ads.emit('closed');
  expect(api.askedFor(CLAIM)[0]?.body).toEqual({ placement: 'stamina', context_id: 'm7' });
  expect(queryClient.getQueryState(['matchState', 'm7'])?.isInvalidated).toBe(true);
  expect(reported).toHaveBeenLastCalledWith('ad_closed', {
    placement: 'stamina',
    was_rewarded: true,
    match_id: 'm7',
  });
});

// Each row gives the server's answers, the ad's events, the state and error they lead to, and how
// often the verdict is asked for. A rejection settles it at the first asking; a server that never
// decides is asked 30 times, and then the state is "pending" without an error.
test.each([
  ['a refused claim', { [CLAIM]: refusal(409) }, [], 'error', 'unknown-error', 0],
  ['an ad closed halfway', {}, ['loaded', 'closed'], 'error', 'ad-closed-without-reward', 0],
  [
    'a refused reward',
    { [VERDICT]: { status: 'rejected' } },
    ['loaded', 'earned'],
    'error',
    'ssv-rejected',
    1,
  ],
  ['a silent server', { [VERDICT]: {} }, ['loaded', 'earned'], 'pending', null, 30],
] as const)(
  '%s grants nothing and counts as no failure of the ads',
  async (_name, answers, events, state, error, askings) => {
    const { ad, watch } = await offer();
    api.answer(answers);
    await watch(...events);
    // Outlasts all 30 askings, so the counts below are final.
    await pass(200_000);
    expect(ad.current).toMatchObject({ state, error, isReady: true, hasAdFailure: false });
    expect(api.askedFor(VERDICT)).toHaveLength(askings);
    // Only the read at the start: without a grant the allowance isn't read again.
    expect(api.askedFor('GET /api/ads/status')).toHaveLength(1);
  },
);

test('the second error in a row pauses the offer, the third ends it, a reward forgives them', async () => {
  const { ad, watch } = await offer();
  await watch('error');
  // The reward sets the count back to zero, so the next error is a first one again and leaves the
  // offer ready.
  await watch('loaded', 'earned', 'closed');
  await pass(2100);
  expect(ad.current.hasAdFailure).toBe(false);

  await watch('error');
  expect(ad.current).toMatchObject({ error: 'ad-load-failed', isReady: true, hasAdFailure: true });
  // An ad that loads but can't be shown counts as an error too, here the second in a row.
  ads.show.mockRejectedValueOnce(new Error('No activity'));
  await watch('loaded');
  // The pause lasts 30 seconds: the offer is still closed just before that, and open 200 ms later.
  await pass(29_900);
  expect(ad.current.isReady).toBe(false);
  await pass(200);
  expect(ad.current.isReady).toBe(true);

  await watch('error');
  // Ten minutes, far beyond the pause, to tell an ended offer from a paused one.
  await pass(600_000);
  expect(ad.current.isReady).toBe(false);
  // One for each of the four watches that failed. The rewarded one gave no claim back.
  expect(api.askedFor(REJECT).map(({ body }) => body)).toEqual(Array(4).fill({ claim_token }));
});

test('an ad that never answers frees the offer, and a reward that comes late still counts', async () => {
  const { ad, watch } = await offer();
  await watch();
  // The ad has 30 seconds to load. After that the watch has failed, and a late "loaded" must not
  // open it.
  await pass(30_000);
  await ads.emit('loaded');
  expect(ad.current).toMatchObject({ state: 'error', error: 'ad-load-failed' });
  expect(ads.show).not.toHaveBeenCalled();

  await watch('loaded');
  // Shown but never closed, the ad is given up within two minutes, which makes the offer idle. Its
  // listeners still work, so the reward below is confirmed as usual.
  await pass(120_000);
  expect(ad.current.state).toBe('idle');
  await ads.emit('earned', 'closed');
  await pass(2100);
  expect(ad.current.state).toBe('granted');
});

test('no ad opens once its screen is out of view or gone', async () => {
  const { ad, watch, unmount } = await offer();
  await watch();
  isFocused = false;
  await ads.emit('loaded');
  expect(ad.current.state).toBe('idle');

  isFocused = true;
  const claim = lateReply();
  api.answer({ [CLAIM]: claim.reply });
  await watch();
  await unmount();
  // The token arrives when the hook is already gone, so nothing may come of it. The check on
  // `show` covers both halves of the test.
  claim.send({ claim_token });
  await pass(10);
  await ads.emit('loaded');
  expect(ads.show).not.toHaveBeenCalled();
});

// Each row replaces one answer and leaves the others as offered, so a single reason is enough to
// withhold the ad. The last row has ads switched on but no `ad_config`.
test.each([
  ['no ads are left', { 'GET /api/ads/status': { enabled: true, remaining: 0 } }],
  ['this player gets none', { 'GET /api/ads/status': { enabled: false, remaining: 3 } }],
  ['there is no ad unit', { 'GET /api/features': { rewarded_ads_enabled: true } }],
])('no ad is offered when %s', async (_name, answers) => {
  api.answer(answers);
  expect((await offer()).ad.current.isReady).toBe(false);
});

test.each(['GET /api/features', 'GET /api/ads/status'])(
  'ads are offered when the network is back after %s has failed',
  async (read) => {
    // Has to be in place before rendering, to record the listeners that are registered then.
    const onChange = jest.spyOn(network, 'onChange');
    api.answer({ [read]: refusal(400) });
    const { ad } = await offer();
    await pass(5000);
    expect(ad.current.isReady).toBe(false);

    api.answer(ADS_OFFERED);
    const online = { type: 'wifi', isConnected: true, isInternetReachable: true } as const;
    // Plays the part of the device by telling every recorded listener that it is online.
    for (const [tell] of onChange.mock.calls) tell(online);
    // Features, allowance and redrawing follow one another, so one round wouldn't do.
    for (let step = 0; step < 3; step++) await pass(50);
    expect(ad.current.isReady).toBe(true);
  },
);

test('while ads are switched off, neither the SDK nor the allowance is touched', async () => {
  const load = jest.spyOn(rewardedAds, 'isSupported');
  // An empty reply names no flags, and a missing flag counts as off.
  api.answer({ 'GET /api/features': {} });
  await offer();
  expect(load).not.toHaveBeenCalled();
  expect(api.calls()).toEqual(['GET /api/features']);
});

test('consent and the SDK start once for all who ask, and again only after a failure', async () => {
  const consent = jest.spyOn(adConsent, 'configure').mockRejectedValueOnce(new Error('offline'));
  const start = jest.spyOn(rewardedAds, 'start').mockRejectedValueOnce(new Error('offline'));
  const service = new AdService();
  const begin = () => configureConsentFlow().then(() => service.init());
  // Consent is remembered outside the service, so a new `AdService` alone wouldn't start afresh.
  resetConsent();

  await expect(begin()).rejects.toThrow('offline');
  expect(service.createRewardedAd('unit', claim_token)).toBeNull();
  await Promise.all([begin(), begin()]);
  await begin();
  // Four rounds of `begin` make two calls of each: the one set up to fail, and one more that
  // serves the rest.
  expect([consent.mock.calls.length, start.mock.calls.length]).toEqual([2, 2]);
  expect(service.createRewardedAd('unit', claim_token)).not.toBeNull();
});
