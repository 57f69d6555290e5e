import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Alert } from 'react-native';

import { logger } from '@/core/logger';
import { navigationRef } from '@/core/navigation';
import { haptics } from '@/platform/haptics';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastManager } from '@/ui/toastManager';

import { FORTY_GEMS, statusWith } from './checkin/samples';
import { CheckInSection } from './CheckInSection';
import type { CheckInBoxSize, CheckInReward, CheckInStatus } from './types';

const STATUS = 'GET /api/check-in/status';
const CLAIM = 'POST /api/check-in/claim';
const BOX: CheckInReward = {
  kind: 'box',
  item_key: 'ai_photo',
  quantity: 2,
  items: [
    { item_key: 'gems', quantity: 15 },
    { item_key: 'ai_photo', quantity: 2 },
  ],
  outcome_index: 1,
};
const BOX_DAY = { next_day: 2, streak: 1 };

const after = (changes: Partial<CheckInStatus> = {}) =>
  statusWith({
    claimable: false,
    next_claim_at: new Date(Date.now() + 27 * 3600e3).toISOString(),
    next_day: 2,
    streak: 4,
    ...changes,
  });

let api: FakeApi;
let wallet: TestWallet;
const onGemsClaimed = jest.fn();

const section = <CheckInSection onGemsClaimed={onGemsClaimed} />;

async function show(
  changes: Partial<CheckInStatus>,
  reply: Parameters<FakeApi['answer']>[0] = {},
  screenWithSection = section,
) {
  api = fakeApi({
    [STATUS]: statusWith(changes),
    'GET /api/users/me/state': { gem_balance: 140 },
    ...reply,
  });
  wallet = new TestWallet({ gemBalance: 100 });
  void wallet.refreshDailyCheckIn();
  await render(screenWithSection, providers({ wallet }));
  await pass(10);
}

const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

const appear = () => fireEvent(screen.getByTestId('reveal-modal'), 'show');

async function claim() {
  await press(/^Claim day/);
  await pass(10);
  await appear();
}

beforeEach(() => {
  // The fake clock trips when one of its own microtasks clears the timer that is next.
  jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'nextTick'] });
  drawFewFrames();
  onGemsClaimed.mockClear();
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(false);
});
afterEach(async () => {
  // The coordinator outlives a test: let it finish with this one's modal.
  await cleanup();
  await pass(2000);
  jest.restoreAllMocks();
});

test('a second round counts on with the streak; its gems count up and arrive when collected', async () => {
  const toast = jest.spyOn(toastManager, 'show').mockImplementation(() => {});
  await show({ streak: 3 }, { [CLAIM]: { reward: FORTY_GEMS, gem_balance: 140, status: after() } });
  expect(screen.getByLabelText('Day 6, Small gift box')).toBeOnTheScreen();
  const today = screen.getByRole('button', { name: 'Claim day 4 reward' });
  await claim();
  await fireEvent.press(today);
  expect(screen.getByText('Day 4 reward')).toBeOnTheScreen();

  await press('Tap to open');
  await pass(2020);
  await pass(550);
  expect(screen.getByTestId('reveal-gem-count')).toHaveTextContent('+20');
  await pass(550);
  expect(screen.getByText('You got 40 gems!')).toBeOnTheScreen();
  expect(wallet.get().gemBalance).toBe(100);

  await press('Collect');
  expect(wallet.get().gemBalance).toBe(140);
  expect(onGemsClaimed.mock.calls).toEqual([[100, 140, true]]);
  expect(toast.mock.calls).toEqual([['success', { text1: 'Day 4: +40 gems!' }]]);
  expect(api.askedFor(CLAIM)).toHaveLength(1);
  expect(screen.getByLabelText('1 of 3 days claimed')).toBeOnTheScreen();
  expect(screen.getByTestId('check-in-day-2')).toHaveTextContent(/^Tomorrow/);
  expect(screen.getByTestId('check-in-countdown')).toHaveTextContent(/ 26:59:5\d$/);
});

test('a box waits for a late reply, ticks through its items and lands on the prize', async () => {
  const late = lateReply();
  const tick = jest.spyOn(haptics, 'selection');
  await show(BOX_DAY, { [CLAIM]: late.reply });
  await claim();
  await press('Tap to open');
  await pass(3000);
  await press('Tap to skip');
  expect(screen.getByTestId('reveal-hero-waiting')).toBeOnTheScreen();

  const inventory = { character_creation: 1, ai_photo: 2, stamina_refill: 0 };
  late.send({ reward: BOX, gem_balance: 100, status: after({ inventory }) });
  await pass(0);
  await pass(550);
  await pass(1216);
  expect(screen.queryByText(/AI photo/)).toBeNull();
  await pass(1);
  expect(screen.getByText('You got 2× AI photo!')).toBeOnTheScreen();
  expect(tick).toHaveBeenCalledTimes(7);

  await press('Collect');
  expect(screen.getByTestId('my-items-section')).toHaveTextContent(
    /^My Items\W*AI photoAccept a photo a character sends×2$/,
  );
  expect(onGemsClaimed).not.toHaveBeenCalled();
});

test('with less motion it lands by itself, and a box without a prize can be collected too', async () => {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(true);
  const late = lateReply();
  await show(BOX_DAY, { [CLAIM]: late.reply });
  await claim();
  expect(screen.getByText('Opening…')).toBeOnTheScreen();
  const random = jest.spyOn(Math, 'random');
  late.send({ reward: { ...BOX, outcome_index: 5 }, gem_balance: 100 });
  await pass(0);
  // Confetti is thrown at random.
  expect(random).not.toHaveBeenCalled();
  expect(screen.queryByTestId('reveal-result')).toBeNull();
  await press('Collect');
  expect(screen.queryByTestId('reveal-modal')).toBeNull();
});

test('gems out of a box are told apart from a day of gems, and bring no toast', async () => {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(true);
  const toast = jest.spyOn(toastManager, 'show');
  const reward = { ...BOX, item_key: 'gems', quantity: 15, outcome_index: 0 };
  await show(BOX_DAY, { [CLAIM]: { reward, gem_balance: 115 } });
  await claim();
  await press('Collect');
  expect(onGemsClaimed.mock.calls).toEqual([[100, 115, false]]);
  expect(toast).not.toHaveBeenCalled();
});

const loseReply = () => Promise.reject(new TypeError('Network request failed'));

test.each([
  ['refused with 409', () => refusal(409), 'Not yet', 140],
  ['refused with 400', () => refusal(400), 'Claim Failed', 100],
  ['lost on its way', loseReply, 'Claim Failed', 140],
])(
  'a claim that is %s is told as a failure, and then asks how things stand',
  async (_, reply, title, gems) => {
    jest.spyOn(logger, 'error').mockImplementation(() => {});
    const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
    await show({}, { [CLAIM]: reply });
    await press(/^Claim day/);
    await pass(5000);
    expect(alert.mock.calls.map(([shown]) => shown)).toEqual([title]);
    expect(screen.queryByTestId('reveal-modal')).toBeNull();
    expect(screen.getByRole('button', { name: /^Claim day/ })).toBeDisabled();

    api.answer({ [STATUS]: after() });
    await act(() => alert.mock.calls[0]?.[2]?.[0]?.onPress?.());
    await pass(10);
    expect(screen.getByTestId('check-in-day-1-stamp')).toBeOnTheScreen();
    expect(wallet.get().gemBalance).toBe(gems);
  },
);

test.each([
  ['is revealed when the server tells it again', 3, 'reveal-hero-idle'],
  ['is no failure when it never does', Infinity, 'check-in-day-1-stamp'],
])('a claim that was granted while its replies got lost %s', async (_, lost, shown) => {
  const alert = jest.spyOn(Alert, 'alert');
  let sent = 0;
  const reply = () => (sent++ < lost ? loseReply() : { reward: FORTY_GEMS, gem_balance: 140 });
  await show({}, { [CLAIM]: reply });
  // A read from before the claim knows nothing of it.
  const early = lateReply();
  api.answer({ [STATUS]: early.reply });
  void wallet.refreshDailyCheckIn();
  await pass(0);
  api.answer({ [STATUS]: after() });
  await claim();
  await pass(2000);
  early.send(statusWith());
  await pass(3000);
  expect(alert).not.toHaveBeenCalled();
  expect(screen.getByTestId(shown)).toBeOnTheScreen();
  expect(wallet.get().gemBalance).toBe(140);
  expect(new Set(api.askedFor(CLAIM).map(({ body }) => JSON.stringify(body))).size).toBe(1);
});

test('a gift box of a size that is new to this version counts as a large one', async () => {
  const box_size = 'huge' as CheckInBoxSize;
  await show({ track: [{ day: 1, kind: 'box', box_size }] });
  expect(screen.getByText('Large gift box')).toBeOnTheScreen();
  expect(screen.getByText('🎁')).toHaveStyle({ fontSize: 30 });
});

test('a screen that goes during the reveal lets the balance through', async () => {
  await show({}, { [CLAIM]: { reward: FORTY_GEMS, gem_balance: 140 } });
  await claim();
  await screen.rerender(<></>);
  expect(wallet.get().gemBalance).toBe(140);
  expect(onGemsClaimed).not.toHaveBeenCalled();
});

test('a push that leads away from the reveal lets the balance through, and the prize waits', async () => {
  const Stack = createNativeStackNavigator();
  const app = (
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="MainTabs">{() => section}</Stack.Screen>
        <Stack.Screen name="ChatDetail">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>
  );
  const late = lateReply();
  await show({}, { [CLAIM]: late.reply }, app);
  await claim();
  await act(() => navigationRef.navigate('ChatDetail', { characterId: 'luna' }));
  late.send({ reward: FORTY_GEMS, gem_balance: 140 });
  await pass(5000);
  expect(screen.queryByTestId('reveal-modal', { includeHiddenElements: true })).toBeNull();
  expect(wallet.get().gemBalance).toBe(140);

  await act(() => navigationRef.goBack());
  await appear();
  await press('Tap to open');
  await pass(5000);
  await press('Collect');
  expect(onGemsClaimed.mock.calls).toEqual([[100, 140, true]]);
});
