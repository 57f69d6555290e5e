import { act, cleanup, fireEvent, renderHook, screen } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { modalCoordinator } from '@/core/modalCoordinator';
import { ModalId } from '@/core/modalIds';
import { pass } from '@/testing/clock';
import { fakeApi } from '@/testing/fakeApi';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastHost } from '@/ui/toastHost';
import { toastManager } from '@/ui/toastManager';

import { CelebrationProvider, useCelebration } from './CelebrationProvider';
import type { LevelUpData } from './types';
// Compiled here, or the first level-up would do it within its test's time.
import './LevelUpCelebration';

const turnApp = jest.mocked(AppState.addEventListener).mock.calls[0]?.[1] as (
  state: AppStateStatus,
) => void;

const reached = (new_level: number, gem_balance?: number): LevelUpData => ({
  previous_level: new_level - 1,
  new_level,
  rewards: { gems_earned: 10, gem_balance },
});

async function play() {
  const player = new Player();
  const wallet = new TestWallet({ gemBalance: 100 });
  const { result } = await renderHook(
    useCelebration,
    providers({ player, wallet, inner: CelebrationProvider }),
  );
  const levelUp = (...records: LevelUpData[]) =>
    act(() => {
      for (const record of records) {
        result.current.showCelebration(record, '', '#E91E63', new Date(), 'mara');
      }
    });
  return { player, wallet, result, levelUp, gems: () => wallet.get().gemBalance };
}

const title = () => screen.queryByText(/RELATIONSHIP/)?.children.join('');
const shownLevel = () => Number(title()?.match(/\d+/)) || null;
const appear = () => fireEvent(screen.getByTestId('level-up-celebration'), 'show');
async function claim() {
  await fireEvent.press(screen.getByTestId('level-up-claim-button'));
  await pass(350);
  await pass(250);
}

/** Somebody else's modal, which leaves at once when it is told to. */
function otherModal(id: ModalId) {
  const other = { isShown: false, close: () => act(() => modalCoordinator.unregister(handle)) };
  const handle = modalCoordinator.register(id, (isShown) => (other.isShown = isShown));
  modalCoordinator.request(handle);
  return other;
}

/** Longer than the coordinator takes from one modal to the next. */
const changeOver = () => pass(1200);
/** As long as the coordinator waits for a window, twice, before it gives it up. */
const neverAppear = async () => {
  for (const ms of [2000, 750, 2000]) await pass(ms);
};

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(async () => {
  // The coordinator outlives a test: let it finish with this one's modal.
  await cleanup();
  await changeOver();
  jest.useRealTimers();
});

test('three level-ups at once show in turn, each once, and each claim brings its balance', async () => {
  const { result, levelUp, gems } = await play();
  await levelUp(reached(2, 110), reached(3, 120), reached(3, 120), reached(4, 130));
  await appear();
  expect([shownLevel(), result.current.queueLength, gems()]).toEqual([2, 2, 100]);

  await claim();
  expect([shownLevel(), result.current.queueLength, gems()]).toEqual([3, 1, 110]);

  await claim();
  expect([shownLevel(), result.current.queueLength, gems()]).toEqual([4, 0, 120]);

  await claim();
  expect(gems()).toBe(130);
  expect(result.current).toMatchObject({ isVisible: false, currentCelebration: expect.anything() });
  await changeOver();
  expect(result.current.currentCelebration).toBeNull();
  // None of its endless loops runs on.
  expect(jest.getTimerCount()).toBe(0);
});

test.each([
  [{ new_level: 1, previous_level: 0 }, null],
  [{ new_level: 4, previous_level: 4 }, null],
  [{ new_level: 3, previous_level: 4 }, null],
  [{ new_level: 2 }, 2],
])('%j is celebrated as level %s', async (record, level) => {
  const { levelUp } = await play();
  await levelUp(record);
  expect(shownLevel()).toBe(level);
});

test.each([
  { when: 'while it waited', before: 100, record: 110, spentTo: 60, shown: [60] },
  { when: 'as many as it brings', before: 100, record: 110, spentTo: 100, shown: [] },
  { when: 'before its reply came', before: 60, record: 110, shown: [110, 60] },
  { when: 'elsewhere', before: 100, record: 0, shown: [0] },
])('a claim leaves no gems that were spent $when', async (story) => {
  const { before, record, spentTo, shown } = story;
  fakeApi({ 'GET /api/users/me/state': { gem_balance: shown.at(-1) ?? before } });
  const { wallet, levelUp, gems } = await play();
  await wallet.become({ gemBalance: before });
  const balances = [before];
  wallet.subscribe(() => gems() === balances.at(-1) || balances.push(gems()));
  await levelUp(reached(2, record));
  if (spentTo) await act(() => wallet.updateGemBalance(spentTo));
  await appear();
  await claim();
  expect(balances.slice(1)).toEqual(shown);
});

test('a record without a balance leaves the wallet alone, and may come twice', async () => {
  const { result, levelUp, gems } = await play();
  const record = { new_level: 2 };
  await levelUp(record, record);
  await appear();

  await claim();
  await claim();
  expect([result.current.isVisible, gems()]).toEqual([false, 100]);
});

test('a series waits for what is on screen, yields to a blocking notice, and lets nothing in between', async () => {
  const { levelUp } = await play();
  const menu = otherModal(ModalId.ActionMenu);
  const primer = otherModal(ModalId.Primer);
  await levelUp(reached(2), reached(3));
  await pass(10_000);
  expect(shownLevel()).toBeNull();

  await menu.close();
  await changeOver();
  await appear();
  await claim();
  expect(shownLevel()).toBe(3);

  const notice = await act(() => otherModal(ModalId.ConnectionError));
  await changeOver();
  expect([notice.isShown, shownLevel()]).toEqual([true, null]);
  await notice.close();
  await changeOver();
  await appear();
  expect([shownLevel(), primer.isShown]).toEqual([3, false]);

  await claim();
  await changeOver();
  expect(primer.isShown).toBe(true);
  await primer.close();
});

test('toasts wait until the last level of a series is claimed, or its player has gone', async () => {
  const { player, levelUp } = await play();
  const toasts: (string | undefined)[] = [];
  const stop = toastHost.subscribe(() => toasts.push(toastHost.get().toast?.text1));
  await levelUp(reached(2), reached(3));
  await act(() => toastManager.show('info', { text1: 'A like' }));
  await claim();
  expect([shownLevel(), toasts]).toEqual([3, []]);
  await claim();
  expect(toasts).toEqual(['A like']);

  await levelUp(reached(4));
  await changeOver();
  await act(() => toastManager.show('info', { text1: 'A visit' }));
  expect([shownLevel(), toasts.at(-1)]).toEqual([4, undefined]);
  await player.become('ben');
  expect(toasts.at(-1)).toBe('A visit');
  stop();
});

test('a level-up that comes while the last one fades is shown too', async () => {
  const { levelUp } = await play();
  await levelUp(reached(2));
  await appear();
  await claim();

  await levelUp(reached(3));
  await changeOver();
  expect(shownLevel()).toBe(3);
});

test('celebrations wait for a player who has left the app, before and between them', async () => {
  const { levelUp, gems } = await play();
  await act(() => turnApp('background'));
  await levelUp(reached(2, 110), reached(3, 120));
  await neverAppear();
  await pass(60_000);
  await act(() => turnApp('active'));
  await changeOver();
  expect(shownLevel()).toBe(2);

  await appear();
  await fireEvent.press(screen.getByTestId('level-up-claim-button'));
  await act(() => turnApp('background'));
  await pass(350);
  await pass(2500);
  await act(() => turnApp('active'));
  expect([shownLevel(), gems()]).toEqual([3, 110]);
  await claim();
  expect(gems()).toBe(120);
});

test('a window that never appears costs neither its gems nor the next celebration', async () => {
  fakeApi({ 'GET /api/users/me/state': { gem_balance: 120, global_level: 1, global_xp: 0 } });
  const { result, levelUp, gems } = await play();
  await levelUp(reached(2, 110), reached(3, 120));

  await neverAppear();
  await pass(1100);
  expect([shownLevel(), gems()]).toEqual([3, 120]);

  await neverAppear();
  expect(result.current).toMatchObject({ isVisible: false, currentCelebration: null });
});

test("one player's level-ups, even late ones, never reach the next", async () => {
  const { player, result, levelUp, gems } = await play();
  await levelUp(reached(2, 110), reached(3, 120));
  await appear();
  const annas = result.current;

  await player.become('ben');
  await act(() => {
    annas.claimReward();
    annas.showCelebration(reached(4), '', '#E91E63', new Date(), 'mara');
  });
  await changeOver();
  expect([shownLevel(), gems(), modalCoordinator.isBusy()]).toEqual([null, 100, false]);

  await levelUp(reached(9));
  expect(shownLevel()).toBe(9);
});
