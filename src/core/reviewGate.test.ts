/*
 * Runs the review gate against the real key-value module and a fixed clock, so each rule is
 * checked through what was stored before. The first tests build up sessions, completed dates and
 * refusals through the gate's own recorders, then ask `evaluateTrigger` for a verdict, often with
 * a later `now` in place of waiting. The last group replaces the store dialog and the links, and
 * follows `openStoreReview` down its fallbacks.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { links } from '@/platform/links';
import { storeReview } from '@/platform/storeReview';

import { STORE_REVIEW_URLS, STORE_URLS } from './externalLinks';
import * as gate from './reviewGate';

const DAY = 86_400_000;

// The clock stands still unless a test advances it, so ages come out as exact fractions of a day.
// The stored keys outlive a test and are removed here, or the counts would add up from one test to
// the next.
beforeEach(async () => {
  jest.useFakeTimers({ now: Date.parse('2030-01-01T00:00:00Z'), doNotFake: ['nextTick'] });
  await keyValueStore.removeMany(await keyValueStore.allKeys());
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('a sent message asks after five sessions and a day, and not again within three days', async () => {
  for (let session = 1; session < 5; session++) await gate.onForeground();
  expect(await gate.evaluateTrigger('message_sent')).toMatchObject({ reason: 'sessions_below_5' });
  await gate.onForeground();
  // The fifth session clears the session rule, but the first one stored the install time at this
  // same frozen moment: the age is 0 days, and exactly 1 day is enough.
  expect(await gate.evaluateTrigger('message_sent')).toMatchObject({
    reason: 'install_age_below_1d',
  });
  expect(await gate.evaluateTrigger('message_sent', Date.now() + DAY)).toMatchObject({
    action: 'show',
  });

  await gate.queueTrigger('message_sent');
  await gate.recordPrepromptShown();
  expect((await gate.getState()).queuedTrigger).toBeNull();
  expect(await gate.evaluateTrigger('message_sent', Date.now() + 2.9 * DAY)).toMatchObject({
    action: 'queue',
  });
  expect(await gate.evaluateTrigger('message_sent', Date.now() + 3 * DAY)).toMatchObject({
    action: 'show',
  });
});

test('the first completed date asks at once; two refusals or one consent end it for good', async () => {
  const ask = () => gate.evaluateTrigger('date_completion');
  expect(await ask()).toMatchObject({ reason: 'date_completions_below_1' });
  await gate.incrementDateCompletionCount();
  expect(await ask()).toMatchObject({ action: 'show' });
  // A refusal doesn't touch the time of the last prompt, so after the first one (1 of 2) no
  // cooldown hides the verdict.
  await gate.recordPrepromptNo();
  expect(await ask()).toMatchObject({ action: 'show' });
  expect(await gate.recordPrepromptNo()).toBe(2);
  expect(await ask()).toMatchObject({ reason: 'permanently_dismissed' });

  // With the refusals gone, the consent has to end it by itself.
  await keyValueStore.remove('review_prompt:v1:preprompt_dismiss_count');
  await gate.recordPrepromptYes();
  expect(await ask()).toMatchObject({ reason: 'permanently_dismissed' });
});

test('a failed read never resets the stored counts', async () => {
  await gate.onForeground();
  const before = await gate.getState();
  // A day later, an install time written anew would differ from the one in `before`.
  jest.advanceTimersByTime(DAY);
  // One read fails; `getState` below reads the store again.
  jest.spyOn(keyValueStore, 'getMany').mockRejectedValueOnce(new Error('locked'));
  expectConsoleError(/Failed to handle foreground/);
  expect(await gate.onForeground()).toBe(0);
  expect(await gate.getState()).toEqual(before);
});

describe('opening the store', () => {
  const open = jest.fn();
  beforeEach(() => {
    open.mockReset().mockResolvedValue(undefined);
    jest.spyOn(links, 'open').mockImplementation(open);
    jest.replaceProperty(STORE_URLS, 'android', 'https://store.test/app');
    jest.replaceProperty(STORE_REVIEW_URLS, 'android', 'market://app');
  });

  test('the dialog inside the app opens no link', async () => {
    jest.spyOn(storeReview, 'isAvailable').mockResolvedValue(true);
    jest.spyOn(storeReview, 'request').mockResolvedValue();
    expect(await gate.openStoreReview()).toEqual({ opened: true });
    expect(open).not.toHaveBeenCalled();
  });

  test.each([
    ['the store app when it is there', true, 'market://app'],
    ['the web page when it is not', false, 'https://store.test/app'],
  ])('%s', async (_case, canOpen, url) => {
    jest.spyOn(links, 'canOpen').mockResolvedValue(canOpen);
    expect(await gate.openStoreReview()).toEqual({ opened: true });
    // Comparing the whole list of calls also proves that the other address wasn't opened first.
    expect(open.mock.calls).toEqual([[url]]);
  });

  test('without addresses it says so', async () => {
    // Both must go: with a review address alone, the answer could be 'unsupported' instead.
    jest.replaceProperty(STORE_URLS, 'android', '');
    jest.replaceProperty(STORE_REVIEW_URLS, 'android', '');
    expect(await gate.openStoreReview()).toEqual({ opened: false, reason: 'no_url' });
  });
});
