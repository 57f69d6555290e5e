import { act, render, screen } from '@testing-library/react-native';

import { foregroundCoordinator } from '@/core/foreground';
import { navigationService } from '@/core/navigation';
import { inTray } from '@/notifications/fakeNews';
import { localNotifications } from '@/platform/localNotifications';
import { AdProvider } from '@/store/AdProvider';
import type { RewardedAdState } from '@/store/types';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { press } from '../fakeScreens';

import { Allowance } from './Allowance';
import { gems, onTop, openDeck, outOfLikes, STATUS, SWIPE, WALLET } from './fakeDeck';
import { LimitPrompt } from './LimitPrompt';

const REFILL = 'POST /api/explore/refill';
const MINUTE = 60_000;
const isLimitShown = () => screen.queryByText("You've run out of likes!") !== null;
const skip = (ms: number) => jest.setSystemTime(Date.now() + ms);

test('without likes the server is asked again only five minutes after its last no', async () => {
  const api = await openDeck({ routes: { [STATUS]: { can_swipe: false } } });
  skip(4 * MINUTE);
  await act(() => foregroundCoordinator.triggerForeground());
  await pass(100);
  api.answer({ [STATUS]: { can_swipe: true } });
  skip(4 * MINUTE);
  await press('Like');
  expect([isLimitShown(), api.askedFor(STATUS).length]).toEqual([true, 2]);
  await press('Close');
  await press('Pass');
  expect(onTop()).toBe('theo');

  const late = lateReply();
  api.answer({ [STATUS]: late.reply });
  skip(MINUTE);
  await press('Like');
  await press('Like');
  late.send({ can_swipe: true });
  await pass(100);
  expect([isLimitShown(), onTop()]).toEqual([false, 'luna']);
  expect(api.askedFor(SWIPE).map(({ body }) => body?.action)).toEqual(['left', 'right']);
});

test('a refusal names the price and plans a reminder; one top-up takes both back', async () => {
  const plan = jest.spyOn(localNotifications, 'schedule');
  const forget = jest.spyOn(localNotifications, 'cancel');
  const wallet = new TestWallet({ gemBalance: 80 });
  const [late, slowWallet] = [lateReply(), lateReply()];
  const limit = { options: { gem_refill_cost: 80 }, limit_reset_at: '2099-01-01T00:00:00Z' };
  const routes = { [SWIPE]: outOfLikes(limit), [REFILL]: late.reply, [WALLET]: slowWallet.reply };
  const api = await openDeck({ wallet, routes });
  await press('Like');
  expect(JSON.stringify(plan.mock.lastCall)).toMatch(/swipe-recovery.*2099-01-01/);

  forget.mockClear();
  await press('Top up likes for 80 gems');
  await press('Top up likes for 80 gems');
  late.send({ can_swipe: true, gem_balance: 0 });
  await pass(100);
  expect(api.askedFor(REFILL)).toHaveLength(1);
  expect([isLimitShown(), onTop(), wallet.get().gemBalance]).toEqual([false, 'mara', 0]);
  expect(forget).toHaveBeenCalledWith('swipe-recovery');

  api.answer({ [SWIPE]: { matched: false } });
  await press('Like');
  expect(onTop()).toBe('theo');
  slowWallet.send(gems(0));
  await pass(100);
});

test('a like takes along the reminder that there are some again', async () => {
  const tray = [inTray('swipe-recovery'), inTray('daily-gems')];
  jest.spyOn(localNotifications, 'getPresented').mockResolvedValue(tray);
  const dismiss = jest.spyOn(localNotifications, 'dismiss');
  await openDeck();
  expect(dismiss).not.toHaveBeenCalled();
  await press('Like');
  expect(dismiss.mock.calls).toEqual([['swipe-recovery']]);
});

describe('a top-up that fails', () => {
  async function topUp(routes: Parameters<FakeApi['answer']>[0]) {
    const wallet = new TestWallet({ gemBalance: 100 });
    const api = await openDeck({ wallet, routes: { [STATUS]: { can_swipe: false } } });
    await press('Like');
    api.answer(routes);
    await press('Top up likes for 100 gems');
    return { api, wallet };
  }
  const failure = () => screen.queryByText('Purchase failed. Please try again.');

  test('for lack of gems shows the way to the store', async () => {
    await topUp({ [REFILL]: refusal(402, { error: 'INSUFFICIENT_GEMS' }), [WALLET]: gems(99) });
    expect(failure()).toBeNull();
    await press('Go to store to buy gems');
    expect(isLimitShown()).toBe(false);
    expect(navigationService.getCurrentParams()).toMatchObject({
      screen: 'Store',
      params: { scrollTo: 'gems' },
    });
  });

  test('otherwise says so, until the modal is closed', async () => {
    expectConsoleError(/Purchase failed/);
    await topUp({ [REFILL]: unreachable, [WALLET]: gems(100) });
    expect(failure()).toBeOnTheScreen();
    await press('Close');
    await press('Like');
    expect([isLimitShown(), failure()]).toEqual([true, null]);
  });

  test.each([
    ['the next try', () => press('Top up likes for 100 gems')],
    ['a return to the app', () => act(() => foregroundCoordinator.triggerForeground())],
  ])('with the connection gone has been paid after all, as %s shows', async (_, look) => {
    expectConsoleError(/Purchase failed/);
    const { api } = await topUp({
      [REFILL]: unreachable,
      [STATUS]: unreachable,
      [WALLET]: gems(100),
    });
    api.answer({ [STATUS]: { can_swipe: true } });
    await look();
    await pass(100);
    expect([isLimitShown(), api.askedFor(REFILL).length]).toEqual([false, 1]);
  });

  test('only in its reply has worked', async () => {
    const { wallet } = await topUp({
      [REFILL]: unreachable,
      [STATUS]: { can_swipe: true },
      [WALLET]: gems(0),
    });
    expect([isLimitShown(), wallet.get().gemBalance]).toEqual([false, 0]);
  });
});

test.each<[string, (deck: Allowance) => Promise<void> | void, object]>([
  ['a read finds', (deck) => deck.checkExploreStatus(), { can_swipe: true }],
  ['a top-up brings', (deck) => deck.handleRefillWithGems(), unreachable],
  ['an ad brings', (deck) => deck.takeAdReward(), unreachable],
])(
  'likes that %s are there in every deck, whatever an older reply says',
  async (_, gain, status) => {
    expectConsoleError(/Failed to check explore status/);
    jest.useFakeTimers();
    const old = lateReply();
    const api = fakeApi({ [STATUS]: old.reply, [REFILL]: { can_swipe: true }, [WALLET]: gems(0) });
    const tab = new Allowance('anna', new TestWallet());
    const category = new Allowance('anna', new TestWallet());
    const other = new Allowance('anna', new TestWallet());
    const closeTab = tab.open();
    for (const deck of [other, tab]) await deck.admits('right');
    tab.takeRefusal({});
    void tab.checkExploreStatus();
    await pass(10);

    api.answer({ [STATUS]: status });
    void gain(category);
    await pass(10);
    expect(tab.get().isLimitShown).toBe(false);
    old.send({ can_swipe: false });
    await pass(10);
    other.takeRefusal({});
    expect(other.get().isLimitShown).toBe(false);
    expect([await tab.admits('right'), await category.admits('right')]).toEqual([true, true]);
    closeTab();
  },
);

test('an ad is offered while one is ready, and brings likes once the server has granted them', async () => {
  jest.useFakeTimers();
  fakeApi({
    [STATUS]: { can_swipe: true },
    'GET /api/features': { ad_config: { swipe_refill: 7 } },
  });
  const allowance = new Allowance('anna', new TestWallet());
  const watch = jest.fn();
  const prompt = (state: RewardedAdState, isReady = true) => (
    <LimitPrompt
      allowance={allowance}
      ad={{ state, isReady, watch, error: null, hasAdFailure: false }}
    />
  );
  await allowance.admits('right');
  allowance.takeRefusal({});
  await render(prompt('granted', false), providers({ inner: AdProvider }));
  await pass(100);
  expect([isLimitShown(), screen.queryByText(/Watch ad/)]).toEqual([true, null]);

  await screen.rerender(prompt('granted'));
  await press('Watch ad for 7 swipes');
  await screen.rerender(prompt('waiting_ssv'));
  await press('Watch ad for 7 swipes');
  expect(watch).toHaveBeenCalledTimes(1);
  await screen.rerender(prompt('granted'));
  await pass(100);
  expect([isLimitShown(), await allowance.admits('right')]).toEqual([false, true]);
});
