/*
 * Checks which events reach the product analytics, with a spy on its capture method and the
 * key-value store as the memory between runs. The sets inside the hook's module outlive a test, so
 * the milestone tests each use player names of their own. An earlier run is imitated by writing
 * its keys to the store before the first call.
 */
import { renderHook } from '@testing-library/react-native';

import { keyValueStore } from '@/platform/keyValueStore';
import { productAnalytics } from '@/platform/productAnalytics';

import { usePostHogTracking } from './usePostHogTracking';

const capture = jest.spyOn(productAnalytics, 'capture');
const events = () => capture.mock.calls.map(([event]) => event);
let tracking: ReturnType<typeof usePostHogTracking>;

/**
 * Starts all four without waiting in between, so the second swipe arrives while the first is still
 * reading the store.
 */
const play = (userId: string) =>
  Promise.all([
    tracking.trackFirstSwipe(userId, 'left'),
    tracking.trackFirstSwipe(userId, 'right'),
    tracking.trackFirstMatch(userId),
    tracking.trackFirstMessage(userId),
  ]);

beforeEach(async () => {
  // Clears the recorded calls only; the spy itself stays in place for the whole file.
  capture.mockClear();
  tracking = (await renderHook(usePostHogTracking)).result.current;
});

test('a first swipe, match and message count once, and are written down for the next run', async () => {
  await play('anna');
  // The left swipe was asked for first, so its direction is the one reported and the right one
  // leaves no trace.
  expect(capture.mock.calls).toEqual([
    ['first_swipe', { direction: 'left', $set_once: { has_swiped: true } }],
    ['first_match', { $set_once: { has_matched: true } }],
    ['first_message', { $set_once: { has_messaged: true } }],
  ]);
  expect(await keyValueStore.get('posthog_anna_has_swiped')).toBe('true');
});

test('what an earlier run reported of a player counts for them alone', async () => {
  await keyValueStore.setMany({ posthog_bob_has_swiped: 'true', posthog_bob_has_matched: 'true' });
  await play('bob');
  await play('cleo');
  // The first entry is all that was left for bob, the other three belong to cleo.
  expect(events()).toEqual(['first_message', 'first_swipe', 'first_match', 'first_message']);
});

test('a store that cannot be read fails nobody, and leaves the event to the next run', async () => {
  // Only the first read fails, so the read at the end of the test sees what the store really
  // holds.
  jest.spyOn(keyValueStore, 'get').mockRejectedValueOnce(new Error('busy'));
  await tracking.trackFirstMatch('dan');
  expect(events()).toEqual([]);
  expect(await keyValueStore.get('posthog_dan_has_matched')).toBeNull();
});

test('a step of the onboarding counts once for each sign-in', () => {
  tracking.trackOnboardingStepCompleted('name', 2);
  tracking.trackOnboardingStepCompleted('name', 2);
  tracking.resetOnLogout();
  tracking.trackOnboardingStepCompleted('name', 2);
  // The first call and the one after the reset count; the repeat in between does not.
  expect(events()).toHaveLength(2);
});
