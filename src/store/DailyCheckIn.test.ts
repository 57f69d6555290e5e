import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { localNotifications } from '@/platform/localNotifications';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { silence } from '@/testing/fakeNetwork';
import { TestWallet } from '@/testing/TestWallet';

import { FORTY_GEMS, statusWith } from './checkin/samples';

const STATUS = 'GET /api/check-in/status';
const CLAIM = 'POST /api/check-in/claim';
const STATE = 'GET /api/users/me/state';

const inMs = (ms: number) => new Date(Date.now() + ms).toISOString();
const wait = (ms = 10) => jest.advanceTimersByTimeAsync(ms);
const claimed = () => ({
  reward: FORTY_GEMS,
  gem_balance: 140,
  status: statusWith({ claimable: false, next_claim_at: inMs(8e7), next_day: 2, streak: 1 }),
  inventory: { ai_photo: 1 },
});

let api: FakeApi;
let wallet: TestWallet;
let close: () => void;
const reads = () => api.askedFor(STATUS).length;

async function open(status: object = statusWith()) {
  api = fakeApi({ [STATUS]: status, [CLAIM]: claimed(), [STATE]: { gem_balance: 155 } });
  wallet = new TestWallet({ gemBalance: 100 });
  close = wallet.open();
  await wait();
}

beforeEach(() => jest.useFakeTimers());
afterEach(async () => {
  close();
  await localNotifications.cancelAll();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('nothing of a reward shows before the commit, whatever is read meanwhile', async () => {
  await open();
  await wallet.claimDailyCheckIn();
  await wallet.refreshUserState();
  expect(wallet.get()).toMatchObject({ gemBalance: 100, isDailyCheckInClaimable: true });
  expect(await localNotifications.getScheduled()).toEqual([]);

  wallet.commitDailyCheckIn();
  expect(wallet.get()).toMatchObject({
    gemBalance: 155,
    isDailyCheckInClaimable: false,
    checkInInventory: { ai_photo: 1 },
  });
  await wait();
  expect(await localNotifications.getScheduled()).toHaveLength(1);

  wallet.updateGemBalance(5);
  wallet.commitDailyCheckIn();
  expect(wallet.get().gemBalance).toBe(5);
});

test.each([
  ['can be read', () => claimed().status],
  ['can’t', () => refusal(500)],
])(
  'a claimed reward is no longer on offer after its reveal, though the reply lacks a status that %s',
  async (_, read) => {
    await open();
    const { status, ...reply } = claimed();
    api.answer({ [CLAIM]: reply, [STATUS]: read() });
    await wallet.claimDailyCheckIn();
    await wait();
    expect([reads(), wallet.get().isDailyCheckInClaimable]).toEqual([2, true]);
    wallet.commitDailyCheckIn();
    expect(wallet.get().isDailyCheckInClaimable).toBe(false);
  },
);

test('a claim whose reply lacks a status undoes none that told of tomorrow', async () => {
  await open();
  const { status, ...reply } = claimed();
  api.answer({ [CLAIM]: refusal(504), [STATUS]: status });
  await expect(wallet.claimDailyCheckIn('the same')).rejects.toMatchObject({ status: 504 });
  await wallet.refreshDailyCheckIn();
  api.answer({ [CLAIM]: reply, [STATUS]: refusal(500) });
  await wallet.claimDailyCheckIn('the same');
  wallet.commitDailyCheckIn();
  expect(wallet.get().checkInStatus).toMatchObject(status);
});

test('nor does one bring back a reward whose time had come while no status could be read', async () => {
  await open(statusWith({ claimable: false, next_claim_at: inMs(90_000) }));
  const { status, ...reply } = claimed();
  api.answer({ [CLAIM]: reply, [STATUS]: refusal(500) });
  await wait(92_000);
  expect(wallet.get().isDailyCheckInClaimable).toBe(true);
  await wallet.claimDailyCheckIn();
  wallet.commitDailyCheckIn();
  expect(wallet.get().isDailyCheckInClaimable).toBe(false);
});

test('without any status after a claim no streak is at risk, and the wallet leads to the next', async () => {
  jest.setSystemTime(new Date(2030, 0, 1, 12));
  await open(statusWith({ streak: 3 }));
  const { status, ...reply } = claimed();
  api.answer({ [CLAIM]: reply, [STATUS]: refusal(400) });
  await wallet.claimDailyCheckIn();
  wallet.commitDailyCheckIn();
  await wait();
  expect(await localNotifications.getScheduled()).toEqual([]);

  const { claimable, next_claim_at } = status;
  api.answer({ [STATUS]: status, [STATE]: { daily_check_in: { claimable, next_claim_at } } });
  await wallet.refreshUserState();
  await wait();
  expect(wallet.get().checkInStatus).toEqual(status);
});

test('daily gems that arrive during a reveal are still there after it', async () => {
  await open();
  api.answer({ 'POST /api/store/daily-gems/claim': { gem_balance: 155 } });
  await wallet.claimDailyCheckIn();
  await wallet.claimDailyGems();
  await wait();
  wallet.commitDailyCheckIn();
  expect(wallet.get().gemBalance).toBe(155);
});

test.each([
  ['and no read gets through', 140, 125, silence],
  ['but was paid before the claim', 125, 85, { gem_balance: 125 }],
])(
  'a purchase that is answered during a reveal %s is not undone',
  async (_, afterClaim, told, state) => {
    await open();
    api.answer({ [CLAIM]: { ...claimed(), gem_balance: afterClaim }, [STATE]: state });
    await wallet.claimDailyCheckIn();
    wallet.updateGemBalance(told);
    await wait();
    wallet.commitDailyCheckIn();
    expect(wallet.get().gemBalance).toBe(125);
  },
);

test('a status that could not be read is asked for again once the wallet has its answer', async () => {
  await open(refusal(400));
  api.answer({
    [STATUS]: statusWith({ inventory: { stamina_refill: 1 } }),
    [STATE]: { daily_check_in: { claimable: true, next_claim_at: null } },
  });
  await wallet.refreshUserState();
  await wait();
  expect(wallet.get().checkInInventory).toEqual({ stamina_refill: 1 });
});

test('a refused claim lets go of what it held back', async () => {
  await open();
  const late = lateReply();
  api.answer({ [CLAIM]: late.reply });
  const claim = wallet.claimDailyCheckIn();
  await wallet.refreshUserState();
  late.send(refusal(409));
  await expect(claim).rejects.toMatchObject({ status: 409 });
  expect(wallet.get().gemBalance).toBe(155);
});

test('a reply after the commit shows at once, and a read that it overtook is dropped', async () => {
  await open();
  const oldStatus = lateReply();
  api.answer({ [STATUS]: oldStatus.reply });
  const read = wallet.refreshDailyCheckIn();
  const claim = wallet.claimDailyCheckIn();
  wallet.commitDailyCheckIn();
  await claim;
  api.answer({ [STATUS]: claimed().status });
  oldStatus.send(statusWith());
  await read;
  expect(wallet.get()).toMatchObject({ gemBalance: 140, isDailyCheckInClaimable: false });
});

test('when its time has come it opens, and a server that disagrees is asked five times more', async () => {
  await open(statusWith({ claimable: false, next_claim_at: inMs(90_000) }));
  await wait(91_400);
  expect([reads(), wallet.get().isDailyCheckInClaimable]).toEqual([1, false]);
  await wait(200);
  for (const count of [2, 3, 4, 5, 6]) {
    expect([reads(), wallet.get().isDailyCheckInClaimable]).toEqual([count, true]);
    await wait(2000);
  }
  await wait(60_000);
  expect([reads(), wallet.get().isDailyCheckInClaimable]).toEqual([7, false]);
});

test.each([
  ['switched off', () => statusWith({ enabled: false })],
  ['a month away', () => statusWith({ claimable: false, next_claim_at: inMs(30 * 864e5) })],
  ['without a date', () => statusWith({ claimable: false, next_claim_at: 'soon' })],
])('a check-in that is %s stays shut and quiet', async (_, status) => {
  await open(status());
  await wait(60_000);
  expect([reads(), wallet.get().isDailyCheckInClaimable]).toEqual([1, false]);
});

test('many reasons to ask share one read, and a server without a check-in is asked no more', async () => {
  await open();
  api.answer({ [STATE]: { daily_check_in: { claimable: false, next_claim_at: null } } });
  await wallet.refreshUserState();
  await wait();
  expect(reads()).toBe(2);

  api.answer({ [STATUS]: refusal(404) });
  foregroundCoordinator.triggerForeground();
  foregroundCoordinator.triggerRefresh();
  await wallet.refreshDailyCheckIn();
  await wallet.refreshDailyCheckIn();
  expect(reads()).toBe(3);
});

test('an item in use is off offer until a status tells that left after it was paid with', async () => {
  const [held, used] = [{ ai_photo: 2 }, { ai_photo: 1 }];
  await open(statusWith({ inventory: held }));
  const payment = lateReply();
  void wallet.useItem('ai_photo', payment.reply());
  expect(wallet.get().checkInInventory).toEqual(used);
  await wallet.refreshDailyCheckIn();
  expect(wallet.get().checkInInventory).toEqual(used);

  const early = lateReply();
  api.answer({ [STATUS]: early.reply });
  void wallet.refreshDailyCheckIn();
  await wait();
  api.answer({ [STATUS]: refusal(504) });
  payment.send({});
  early.send(statusWith({ inventory: held }));
  await wait();
  expect(wallet.get().checkInInventory).toEqual(used);

  // The server has taken none after all.
  api.answer({ [STATUS]: statusWith({ inventory: held }) });
  foregroundCoordinator.triggerRefresh();
  await wait();
  expect(wallet.get().checkInInventory).toEqual(held);
});

test('a sign-out leaves no reminder, and what was held reaches nobody', async () => {
  await open(claimed().status);
  expect(await localNotifications.getScheduled()).toHaveLength(1);
  await wallet.claimDailyCheckIn();
  StorageService.renewSessionSignal();
  wallet.commitDailyCheckIn();
  await wait();
  expect(await localNotifications.getScheduled()).toEqual([]);
  expect(wallet.get().gemBalance).toBe(100);
});
