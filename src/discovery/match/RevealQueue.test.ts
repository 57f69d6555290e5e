import { analyticsLog } from '@/analytics/analyticsLog';
import { foregroundCoordinator } from '@/core/foreground';

import { matchWith } from '../fakeReveals';

import { RevealQueue } from './RevealQueue';

const wait = jest.advanceTimersByTimeAsync;
let close = () => {};

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => {
  close();
  jest.restoreAllMocks();
});

function open() {
  const around = {
    onMatchCreated: jest.fn(),
    navigateToChat: jest.fn(),
    dismissKeyboard: jest.fn(),
    isCovered: jest.fn(() => false),
    conceal: () => () => {},
    offerNotifications: jest.fn(),
  };
  const queue = new RevealQueue(around);
  close = queue.open();
  return {
    queue,
    ...around,
    /** `luck` is the share of the longest delay: 0 gives 5 seconds, 0.2 gives 10. */
    add(name: string, luck: number, isFirstMatch = false) {
      jest.spyOn(Math, 'random').mockReturnValueOnce(luck);
      queue.queueMatch(matchWith(name, { isFirstMatch }));
    },
    shown: () => queue.get().shown?.characterName,
    dismiss: () => queue.leave(queue.get().shown!, 'dismiss'),
  };
}

test.each([
  { isFirst: true, luck: 0, told: 3000, revealed: 3000 },
  { isFirst: true, luck: 0.99999, told: 4999, revealed: 5000 },
  { isFirst: false, luck: 0, told: 5000, revealed: 5000 },
  { isFirst: false, luck: 0.5, told: 17_500, revealed: 18_000 },
  { isFirst: false, luck: 0.99999, told: 29_999, revealed: 30_000 },
])('the chat list hears after $told ms, the player after $revealed', async (row) => {
  const { add, shown, onMatchCreated, dismissKeyboard } = open();
  const times: number[] = [];
  onMatchCreated.mockImplementation(() => times.push(Date.now()));
  add('Mara', row.luck, row.isFirst);

  await wait(row.revealed - 1);
  expect(shown()).toBeUndefined();
  await wait(1);
  expect(shown()).toBe('Mara');
  expect(times).toEqual([row.told]);
  expect(dismissKeyboard).toHaveBeenCalled();
});

test('reveals take turns, the one that was due first going first', async () => {
  const { queue, add, shown, dismiss, navigateToChat, onMatchCreated } = open();
  add('Late', 0.2);
  add('Second', 0.1);
  add('First', 0);
  add('Later', 0.9);
  await wait(12_000);
  expect(shown()).toBe('First');
  expect(onMatchCreated.mock.calls.flat()).toEqual(['first', 'second', 'late']);

  const first = queue.get().shown!;
  queue.leave(first, 'start_chat');
  queue.leave(first, 'start_chat');
  expect(navigateToChat.mock.calls).toEqual([
    [{ matchId: 'match-First', characterId: 'first', characterName: 'First', isNewMatch: true }],
  ]);
  expect(shown()).toBe('Second');
  dismiss();
  expect(shown()).toBe('Late');
  dismiss();
  expect(shown()).toBeUndefined();
  await wait(16_000);
  expect(shown()).toBe('Later');
  expect(jest.getTimerCount()).toBe(0);
});

test('under a dialog a reveal waits and counts as not shown, though the chat list hears in time', async () => {
  const shownToAnalytics = jest.spyOn(analyticsLog, 'trackMatchModalShown');
  const { add, shown, isCovered, onMatchCreated } = open();
  isCovered.mockReturnValue(true);
  add('Mara', 0);
  await wait(60_000);
  expect(shown()).toBeUndefined();
  expect(shownToAnalytics).not.toHaveBeenCalled();
  expect(onMatchCreated).toHaveBeenCalledTimes(1);

  isCovered.mockReturnValue(false);
  await wait(1000);
  expect(shown()).toBe('Mara');
});

test('the invitation to notifications follows on the last reveal of a row', async () => {
  const { add, dismiss, offerNotifications } = open();
  add('Mara', 0);
  add('Theo', 0);
  await wait(5000);
  dismiss();
  expect(offerNotifications).not.toHaveBeenCalled();
  dismiss();
  expect(offerNotifications.mock.calls).toMatchObject([[{ characterName: 'Theo' }]]);
});

test('no match is revealed twice or once it is withdrawn, but the chat list hears of each', async () => {
  const { queue, add, shown, dismiss, onMatchCreated } = open();
  add('Mara', 0);
  add('Mara', 0.2);
  add('Theo', 0);
  queue.cancelMatch('match-Theo');
  expect([queue.isPending('match-Mara'), queue.isPending('match-Theo')]).toEqual([true, false]);
  await wait(5000);
  expect(shown()).toBe('Mara');
  dismiss();

  add('Mara', 0);
  add('Theo', 0);
  await wait(30_000);
  expect(shown()).toBeUndefined();
  expect(onMatchCreated).toHaveBeenCalledTimes(5);
});

test('hurried, they come in the order of the likes and the chat list hears at once, and once', async () => {
  const { queue, add, shown, dismiss, onMatchCreated } = open();
  add('Mara', 0.9);
  add('Theo', 0);
  queue.showAllPendingImmediately();
  expect(onMatchCreated.mock.calls.flat()).toEqual(['mara', 'theo']);
  // The list of chats is on the screen already, and names them.
  expect(shown()).toBe('Mara');
  dismiss();
  expect(shown()).toBe('Theo');
  await wait(30_000);
  expect(onMatchCreated).toHaveBeenCalledTimes(2);
});

test('after a return to the app a reveal waits a moment, and a second return loses none', async () => {
  const { add, shown, dismiss } = open();
  add('Mara', 0);
  add('Theo', 0);
  await wait(900);
  // Android runs no timers in the background.
  jest.setSystemTime(60_900);
  foregroundCoordinator.triggerForeground();
  await wait(200);
  foregroundCoordinator.triggerForeground();
  await wait(249);
  expect(shown()).toBeUndefined();
  await wait(1);
  expect(shown()).toBe('Mara');

  foregroundCoordinator.triggerForeground();
  await wait(100);
  dismiss();
  await wait(150);
  expect(shown()).toBe('Theo');
});

test('closed, it tells nobody of what waited or of a late match', async () => {
  const { add, shown, onMatchCreated } = open();
  add('Mara', 0);
  close();
  add('Theo', 0);
  foregroundCoordinator.triggerForeground();
  await wait(30_000);
  expect(shown()).toBeUndefined();
  expect(onMatchCreated).not.toHaveBeenCalled();
});
