import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer, TabActions } from '@react-navigation/native';
import type { QueryClient } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { Alert } from 'react-native';

import { navigationRef } from '@/core/navigation';
import { localNotifications } from '@/platform/localNotifications';
import { drawFewFrames, pass } from '@/testing/clock';
import { countEndless } from '@/testing/countEndless';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { providers, testQueryClient } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastManager } from '@/ui/toastManager';

import { AdProvider } from './AdProvider';
import { statusWith } from './checkin/samples';
import { ADS_OFFERED, fakeAds } from './fakeAds';
import { StoreScreen } from './StoreScreen';

const NOW = Date.parse('2030-01-01T00:00:00Z');
const STATE = 'GET /api/users/me/state';
const CLAIM = 'POST /api/store/daily-gems/claim';
const GEM_AD = 'GET /api/ads/store-gems-status';

const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();
const stateWith = (next: string | null, gem_balance = 100) => ({
  gem_balance,
  daily_gems: { is_claimable: next === null, next_claim_available: next, amount: 20 },
});
const AD_READY = {
  available: true,
  daily_cap_remaining: 3,
  next_available_at: null,
  cooldown_hours: 4,
  gem_reward: 10,
};
const adIn = (seconds: number) => ({
  ...AD_READY,
  available: false,
  next_available_at: inSeconds(seconds),
});

let api: FakeApi;
let queryClient: QueryClient;
let alert: jest.SpiedFunction<typeof Alert.alert>;
let toast: jest.SpyInstance;

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  drawFewFrames();
  api = fakeApi({ ...ADS_OFFERED, [STATE]: stateWith(null), [GEM_AD]: AD_READY });
  alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  toast = jest.spyOn(toastManager, 'show').mockImplementation(() => {});
});
afterEach(() => jest.restoreAllMocks());

const Tabs = createBottomTabNavigator();
const drawn = jest.fn();

async function open(initialParams?: object) {
  const wallet = new TestWallet({ hasLoaded: false, isLoading: true });
  queryClient = testQueryClient();
  await render(
    <Profiler id="app" onRender={drawn}>
      <NavigationContainer ref={navigationRef}>
        <Tabs.Navigator tabBar={() => null} screenOptions={{ headerShown: false }}>
          <Tabs.Screen name="Store" component={StoreScreen} initialParams={initialParams} />
          <Tabs.Screen name="Swipe">{() => null}</Tabs.Screen>
        </Tabs.Navigator>
      </NavigationContainer>
    </Profiler>,
    providers({ wallet, queryClient, inner: AdProvider }),
  );
  await pass(50);
  await pass(50);
  return wallet;
}

const claimButton = () => screen.getByRole('button', { name: 'Claim 20 daily gems' });

async function claim() {
  await fireEvent.press(claimButton());
  await pass(50);
}

const loseReply = () => Promise.reject(new TypeError('Network request failed'));

describe('the daily gems', () => {
  test('are not claimable before the wallet is there, but when their countdown ends', async () => {
    const late = lateReply();
    api.answer({ [STATE]: late.reply });
    const wallet = await open({ scrollTo: 'gems' });
    expect(screen.getByText('Loading…')).toBeVisible();
    late.send(stateWith(inSeconds(90.5)));
    await pass(50);
    expect(screen.getByLabelText('Daily gems available in 00:01:30')).toBeVisible();
    expect(wallet.get().hasCountdownEnded).toBe(false);

    const reads = api.askedFor(STATE).length;
    await pass(92_000);
    await pass(50);
    expect(api.askedFor(STATE)).toHaveLength(reads + 1);
    expect(claimButton()).toBeEnabled();
    expect(wallet.get().hasCountdownEnded).toBe(true);
    expect(navigationRef.getCurrentRoute()?.params).toEqual({ scrollTo: undefined });
  });

  const tomorrow = inSeconds(86_400);
  test.each([
    [
      'answered',
      () => ({
        amount_claimed: 20,
        gem_balance: 120,
        next_claim_available: tomorrow,
        next_claim_at: tomorrow,
      }),
    ],
    ['granted without a reply', loseReply],
  ])('are celebrated and remembered when the claim is %s', async (_name, reply) => {
    const schedule = jest.spyOn(localNotifications, 'schedule');
    const wallet = await open();
    api.answer({ [CLAIM]: reply, [STATE]: stateWith(tomorrow, 120) });
    await claim();
    await pass(5000);
    expect(toast.mock.calls).toEqual([['success', { text1: 'Claimed 20 gems!' }]]);
    expect(wallet.get().gemBalance).toBe(120);
    expect(screen.getByLabelText(/^Daily gems available in 23:59/)).toBeVisible();
    expect(JSON.stringify(schedule.mock.calls)).toMatch(new RegExp(`daily-gems.*${tomorrow}`));
    expect(alert).not.toHaveBeenCalled();
  });

  test('are not taken for granted when the claim got lost on its way', async () => {
    expectConsoleError(/Failed to claim daily gems/);
    await open();
    api.answer({ [CLAIM]: loseReply });
    await claim();
    await pass(5000);
    expect(alert.mock.calls.map(([title]) => title)).toEqual(['Claim Failed']);
    expect(toast).not.toHaveBeenCalled();
  });

  test.each([
    [61, 'Your daily gems will be available in 2 minutes.', 1],
    [60, 'Your daily gems will be available in 1 minute.', 1],
    [0, 'Could not claim daily gems. Please try again.', 0],
  ])(
    'refused with %i s to go, stay busy until the alert is read',
    async (seconds_remaining, message, reads) => {
      expectConsoleError(/Failed to claim daily gems/);
      await open();
      api.answer({ [CLAIM]: refusal(400, { detail: { seconds_remaining } }) });
      const before = api.askedFor(STATE).length;
      await claim();
      await claim();
      expect(api.askedFor(CLAIM)).toHaveLength(1);
      expect(alert.mock.calls.map(([, text]) => text)).toEqual([message]);

      await act(() => alert.mock.lastCall?.[2]?.[0]?.onPress?.());
      await pass(50);
      expect(api.askedFor(STATE)).toHaveLength(before + reads);
      expect(claimButton()).toBeEnabled();
      expect(toast).not.toHaveBeenCalled();
    },
  );
});

test('a banner shows its picture or its words, and the time left while there is some', async () => {
  api.answer({
    'GET /api/store/banners': {
      banners: [
        { image_url: 'https://example.com/a.png', title: 'Unseen', ends_at: inSeconds(93_784.5) },
        { title: 'Sale', subtitle: 'Today', ends_at: inSeconds(7384.5) },
        { title: 'Over', ends_at: inSeconds(-1) },
      ],
    },
  });
  await open();
  expect(screen.getByTestId('store-banner-0')).toHaveTextContent('1d 2h 3m');
  expect(screen.getByTestId('store-banner-0-image')).toBeVisible();
  expect(screen.getByTestId('store-banner-1')).toHaveTextContent('SaleToday2h 3m 4s');
  expect(screen.getByTestId('store-banner-2')).toHaveTextContent('Over');
});

test('in another tab nothing moves and nothing is drawn, but its countdowns end in time', async () => {
  api.answer({
    [STATE]: stateWith(inSeconds(90.5)),
    [GEM_AD]: adIn(7510),
    'GET /api/check-in/status': statusWith(),
  });
  const wallet = await open();
  const openTab = (tab: 'Store' | 'Swipe') =>
    act(() => navigationRef.dispatch(TabActions.jumpTo(tab)));
  expect(countEndless()).toBe(3);

  await openTab('Swipe');
  expect(countEndless()).toBe(0);
  await pass(1000);
  drawn.mockClear();
  await pass(29_000);
  expect(drawn).not.toHaveBeenCalled();

  await openTab('Store');
  expect(countEndless()).toBe(3);
  expect(screen.getByLabelText('Daily gems available in 00:01:00')).toBeVisible();

  await openTab('Swipe');
  await pass(62_000);
  expect(wallet.get().hasCountdownEnded).toBe(true);
});

describe('the ad for gems', () => {
  const card = () => screen.getByTestId('store-gem-ad-card');
  async function watch() {
    await fireEvent.press(screen.getByRole('button', { name: 'Watch ad for 10 gems' }));
    await pass(10);
  }

  test.each([
    [{ ...AD_READY, daily_cap_remaining: 0 }, /4hCome back tomorrow$/],
    [adIn(7510), /Next gems in2h 5m$/],
    [adIn(2710), /Next gems in45m$/],
    [adIn(59), /Next gems inless than a minute$/],
    [{ ...AD_READY, available: false }, /every 4h$/],
  ])('says why it has to wait: %#', async (status, text) => {
    api.answer({ [GEM_AD]: status });
    await open();
    expect(card()).toHaveTextContent(text);
  });

  test('pays, waits, and comes back by itself, also when the server is a little behind', async () => {
    const ads = fakeAds();
    const wallet = await open();
    await watch();
    api.answer({ [STATE]: stateWith(null, 110), [GEM_AD]: adIn(10) });
    await ads.emit('loaded', 'earned', 'closed');
    await pass(2100);
    expect(wallet.get().gemBalance).toBe(110);
    expect(card()).toHaveTextContent(/Next gems in/);

    await pass(9000);
    await pass(50);
    expect(api.askedFor(GEM_AD)).toHaveLength(3);
    api.answer({ [GEM_AD]: AD_READY });
    await pass(31_000);

    for (let failures = 0; failures < 2; failures++) {
      await watch();
      await ads.emit('error');
    }
    expect(card()).toHaveTextContent(/Ads unavailable right now$/);
  });

  test("stays busy until the reward of the day's last ad is there", async () => {
    const ads = fakeAds();
    await open();
    await watch();
    api.answer({
      'GET /api/ads/status': { enabled: true, remaining: 0 },
      'GET /api/ads/claim-status': {},
    });
    await ads.emit('loaded', 'earned', 'closed');
    // As the return from the ad does.
    void queryClient.invalidateQueries();
    await pass(50);
    expect(screen.getByRole('button', { name: 'Watch ad for 10 gems' })).toBeBusy();

    api.answer({
      [GEM_AD]: { ...AD_READY, available: false, daily_cap_remaining: 0 },
      'GET /api/ads/claim-status': { status: 'granted' },
    });
    await pass(2100);
    expect(card()).toHaveTextContent(/Come back tomorrow$/);
  });
});
