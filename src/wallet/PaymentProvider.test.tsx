import { act, renderHook } from '@testing-library/react-native';

import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import {
  getCharacterCreationFreeBalance,
  PaymentProvider,
  usePayment,
  useWallet,
} from './PaymentProvider';
import { payOnce } from './payOnce';
import type { UserState } from './types';
import type { Wallet } from './Wallet';

const STATE: UserState = {
  gem_balance: 250,
  global_level: 3,
  global_xp: 150,
  global_xp_progress: {
    current_xp: 150,
    xp_for_current_level: 100,
    xp_for_next_level: 300,
    progress_percent: 25,
  },
  daily_gems: { is_claimable: true, next_claim_available: null, amount: 20 },
  feature_credits: [{ feature_type: 'character_creation', balance: 1, next_grant_at: null }],
  available_promos: ['free_date_selfie'],
};

const GET_STATE = 'GET /api/users/me/state';

let api: FakeApi;

beforeEach(() => {
  jest.useFakeTimers();
  api = fakeApi({ [GET_STATE]: STATE, 'GET /api/store/banners': { banners: [{ title: 'A' }] } });
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

async function openWallet() {
  const player = new Player();
  const { result } = await renderHook(
    () => usePayment(),
    providers({ player, inner: PaymentProvider }),
  );
  return { wallet: result, player };
}

test('a signed-in user sees what the server says, and a refresh without news changes nothing', async () => {
  const { wallet } = await openWallet();
  expect(wallet.current).toMatchObject({ isLoading: true, gemBalance: 0, featureCredits: [] });
  await act(() => AuthEventEmitter.emitAuthSuccess());
  await pass(200);
  expect(api.calls()).toEqual(['GET /api/check-in/status', GET_STATE, 'GET /api/store/banners']);
  expect(wallet.current).toMatchObject({
    isLoading: false,
    gemBalance: 250,
    globalLevel: 3,
    isDailyGemsClaimable: true,
    isFreeDateSelfieAvailable: true,
    storeBanners: [{ title: 'A' }],
  });
  expect(getCharacterCreationFreeBalance(wallet.current.featureCredits)).toBe(1);

  const before = wallet.current;
  sandboxDevice.reports.length = 0;
  foregroundCoordinator.triggerForeground();
  await pass(3000);
  expect(JSON.stringify(sandboxDevice.reports)).toContain('"refresh_count":2,"ms_since_last":100');
  foregroundCoordinator.triggerForeground();
  await pass(0);
  expect(sandboxDevice.reports).toHaveLength(1);
  expect(api.askedFor(GET_STATE)).toHaveLength(3);
  expect(wallet.current).toBe(before);
});

test('whoever waits for the gems doesn’t wait for the banners', async () => {
  const banners = lateReply();
  api.answer({ 'GET /api/store/banners': banners.reply });
  const { wallet } = await openWallet();
  const onRefreshed = jest.fn();
  void wallet.current.refreshUserState().then(onRefreshed);
  await pass(50);
  expect(onRefreshed).toHaveBeenCalled();
  expect(wallet.current).toMatchObject({ gemBalance: 250, isLoading: false, storeBanners: [] });
  banners.send({ banners: [{ title: 'Late' }] });
  await pass(50);
  expect(wallet.current.storeBanners).toEqual([{ title: 'Late' }]);
});

test('a server that fails is asked three times, and what was known stays', async () => {
  expectConsoleError(/attempt 1/, /attempt 2/, /attempt 3/);
  const { wallet } = await openWallet();
  await pass(200);
  api.answer({ [GET_STATE]: refusal(500) });
  api.asked.length = 0;
  await act(async () => {
    const refresh = wallet.current.refreshUserState();
    await pass(1100);
    await refresh;
  });
  expect(api.calls()).toEqual(Array(3).fill(GET_STATE));
  expect(wallet.current).toMatchObject({ gemBalance: 250, isLoading: false });
});

test('what could not be read is read once the server answers again', async () => {
  expectConsoleError(/attempt 1/, /attempt 2/, /attempt 3/);
  const GET_ITEMS = 'GET /api/check-in/status';
  api.answer({ [GET_STATE]: refusal(500), [GET_ITEMS]: refusal(500) });
  const { wallet } = await openWallet();
  await pass(2000);
  const inventory = { ai_photo: 1 };
  api.answer({ [GET_STATE]: STATE, [GET_ITEMS]: { enabled: true, inventory } });
  await act(() => foregroundCoordinator.triggerRefresh());
  await pass(100);
  expect(wallet.current).toMatchObject({ gemBalance: 250, checkInInventory: inventory });
});

test('a wallet whose first read has failed asks again by itself', async () => {
  expectConsoleError(/attempt 1/, /attempt 2/, /attempt 3/);
  api.answer({ [GET_STATE]: refusal(429) });
  const { wallet } = await openWallet();
  await pass(2000);
  api.answer({ [GET_STATE]: STATE });
  await pass(60_000);
  expect([wallet.current.gemBalance, api.askedFor(GET_STATE).length]).toEqual([250, 4]);
});

test('the next account sees nothing of the last one, not even through a late reply', async () => {
  const { wallet, player } = await openWallet();
  await pass(200);
  const late = lateReply();
  api.answer({ [GET_STATE]: late.reply });
  void wallet.current.refreshUserState();
  await pass(0);

  await player.signOut();
  expect(wallet.current).toMatchObject({ gemBalance: 0, storeBanners: [], hasLoaded: false });

  await player.become('bob');
  late.send(STATE);
  await pass(50);
  expect(wallet.current).toMatchObject({ gemBalance: 0, hasLoaded: false });
});

async function openWithSlowRead() {
  const { wallet } = await openWallet();
  await pass(200);
  const late = lateReply();
  api.answer({ [GET_STATE]: late.reply });
  void wallet.current.refreshUserState();
  await pass(0);
  return { wallet, late };
}

test('of two reads that overlap the newer question counts, not the newer answer', async () => {
  const { wallet, late } = await openWithSlowRead();
  api.answer({ [GET_STATE]: { ...STATE, gem_balance: 300 } });
  await act(() => wallet.current.refreshUserState());
  late.send(STATE);
  await pass(50);
  expect(wallet.current.gemBalance).toBe(300);
});

type Booking = 'updateGemBalance' | 'consumePromo' | 'claimDailyGems' | 'claimDailyCheckIn';

test.each<[string, (wallet: Pick<Wallet, Booking>) => Promise<unknown>]>([
  ['a purchase', async (wallet) => wallet.updateGemBalance(270)],
  ['a free selfie', async (wallet) => wallet.consumePromo('free_date_selfie')],
  ['the daily gems', (wallet) => wallet.claimDailyGems()],
  ['a check-in that is being revealed', (wallet) => wallet.claimDailyCheckIn()],
])('a slow refresh from before %s does not undo it', async (_name, change) => {
  const { wallet, late } = await openWithSlowRead();

  const after = { ...STATE, gem_balance: 270, global_level: 4 };
  api.answer({
    [GET_STATE]: after,
    'POST /api/store/daily-gems/claim': after,
    'POST /api/check-in/claim': after,
  });
  await act(async () => void (await change(wallet.current)));
  late.send(STATE);
  await pass(50);
  await act(() => wallet.current.commitDailyCheckIn());
  expect(wallet.current).toMatchObject({ gemBalance: 270, globalLevel: 4 });
});

test('the slow reply to a purchase does not undo the one that was made after it', async () => {
  api.answer({ [GET_STATE]: { ...STATE, gem_balance: 100 } });
  const wallet = new TestWallet({ gemBalance: 200 });
  const slow = lateReply();
  const first = payOnce(wallet, slow.reply, async () => false);
  wallet.updateGemBalance(100);
  slow.send({});
  await first;
  wallet.updateGemBalance(150);
  await pass(50);
  expect(wallet.get().gemBalance).toBe(100);
});

test('after a sign-out nobody asks the server any more', async () => {
  expectConsoleError(/attempt 1/);
  api.answer({ [GET_STATE]: refusal(500) });
  const { player } = await openWallet();
  await pass(200);
  await player.signOut();
  foregroundCoordinator.triggerForeground();
  await pass(5000);
  expect(api.calls()).toEqual(['GET /api/check-in/status', GET_STATE]);
});

test('a sign-out that is under way lets no refresh out', async () => {
  const { wallet } = await openWallet();
  await pass(200);
  StorageService.renewSessionSignal();
  void wallet.current.refreshUserState();
  await pass(200);
  expect(api.askedFor(GET_STATE)).toHaveLength(1);
});

test('claimed gems, spent gems and earned XP show at once', async () => {
  const { wallet } = await openWallet();
  await pass(200);
  api.answer({
    'POST /api/store/daily-gems/claim': {
      gem_balance: 270,
      amount_claimed: 20,
      next_claim_available: '2030-01-01',
    },
  });
  await act(async () => void (await wallet.current.claimDailyGems()));
  expect(wallet.current).toMatchObject({
    gemBalance: 270,
    isDailyGemsClaimable: false,
    dailyGems: { amount: 20, next_claim_available: '2030-01-01' },
  });
  await act(() => wallet.current.onDailyGemsCountdownComplete());
  expect(wallet.current.isDailyGemsClaimable).toBe(true);

  await act(() => {
    wallet.current.updateGemBalance((gems) => gems - 50);
    wallet.current.updateGemBalance((gems) => gems - 50);
    wallet.current.consumePromo('free_date_selfie');
    wallet.current.updateGlobalXp(null, 25);
  });
  expect(wallet.current).toMatchObject({
    gemBalance: 170,
    isFreeDateSelfieAvailable: false,
    globalXp: 175,
    globalXpProgress: { current_xp: 175, progress_percent: 37.5 },
  });
});

test('daily gems whose countdown has ended are claimable until the server names a new time', async () => {
  const opensAt = (next_claim_available: string) => ({
    [GET_STATE]: { ...STATE, daily_gems: { is_claimable: false, next_claim_available } },
  });
  api.answer(opensAt('2030-01-01'));
  const { wallet } = await openWallet();
  await pass(200);
  await act(() => wallet.current.onDailyGemsCountdownComplete());
  await act(() => wallet.current.refreshUserState());
  expect(wallet.current.isDailyGemsClaimable).toBe(true);

  api.answer(opensAt('2030-01-02'));
  await act(() => wallet.current.refreshUserState());
  expect(wallet.current.isDailyGemsClaimable).toBe(false);
});

test.each([
  ['past the level', null, 500, { globalLevel: 3, globalXp: 650 }, 100],
  ['nothing', null, -5, { globalLevel: 3, globalXp: 150 }, 25],
  [
    'a new level',
    { previous_level: 3, new_level: 4, xp_earned: 160 },
    7,
    { globalLevel: 4, globalXp: 310 },
    0,
  ],
])('XP: %s', async (_name, levelUp, earned, expected, progress_percent) => {
  const { wallet } = await openWallet();
  await pass(200);
  await act(() => wallet.current.updateGlobalXp(levelUp, earned));
  expect(wallet.current).toMatchObject(expected);
  expect(wallet.current.globalXpProgress).toMatchObject({ progress_percent });
});

test('ten gains of XP draw who shows XP ten times, and nobody else', async () => {
  const wallet = new TestWallet();
  const readers = [
    jest.fn(() => usePayment((state) => state.globalXp)),
    jest.fn(() => usePayment((state) => state.gemBalance)),
    jest.fn(() => useWallet().refreshUserState),
  ];
  for (const reader of readers) await renderHook<unknown, void>(reader, providers({ wallet }));
  readers.forEach((reader) => reader.mockClear());
  for (let gain = 0; gain < 10; gain++) await act(() => wallet.updateGlobalXp(null, 5));
  expect(readers.map((reader) => reader.mock.calls.length)).toEqual([10, 0, 0]);
});

test('the daily check-in opens when its time comes', async () => {
  const next_claim_at = new Date(Date.now() + 10_000).toISOString();
  api.answer({ [GET_STATE]: { ...STATE, daily_check_in: { claimable: false, next_claim_at } } });
  const { wallet } = await openWallet();
  await pass(5000);
  expect(wallet.current.isDailyCheckInClaimable).toBe(false);
  await pass(7000);
  expect(wallet.current.isDailyCheckInClaimable).toBe(true);
});
