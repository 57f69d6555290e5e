/*
 * Exercises the unseen-grant dot end to end: the hook runs against a test wallet and the key-value
 * store, and the tests check both the flag and the stored record. A test may preset the record,
 * then mounts the hook, changes the wallet's balance and looks at the outcome. Presets must come
 * before mounting, because the hook reads the record once per key.
 */
import { act, renderHook } from '@testing-library/react-native';

import { StorageService } from '@/api/storage';
import { keyValueStore } from '@/platform/keyValueStore';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { useUnseenFeatureCreditGrant } from './useUnseenFeatureCreditGrant';

const KEY = '@tamberlyne/lastSeenFeatureCreditBalance:explore:character_creation';

async function show() {
  const wallet = new TestWallet({ hasLoaded: false });
  const { result } = await renderHook(
    () => useUnseenFeatureCreditGrant('explore', 'character_creation'),
    providers({ wallet }),
  );
  const grant = (balance: number) =>
    wallet.become({
      hasLoaded: true,
      featureCredits: [{ feature_type: 'character_creation', balance, next_grant_at: null }],
    });
  // `dot` is the live result holder, so read `dot.current` anew after each change.
  return { dot: result, grant };
}

// A leftover '1' would make a later test's grant of 1 look already seen.
afterEach(() => keyValueStore.remove(KEY));

test('a grant is news until it was seen, and the next one is news again', async () => {
  const { dot, grant } = await show();
  await grant(1);
  expect(dot.current.hasUnseen).toBe(true);
  await act(() => dot.current.markSeen());
  expect(dot.current.hasUnseen).toBe(false);
  expect(await keyValueStore.get(KEY)).toBe('1');

  // Falling from 1 to 0 lowers the record without `markSeen`; otherwise the next grant would
  // compare 1 > 1 and stay hidden.
  await grant(0);
  expect(await keyValueStore.get(KEY)).toBe('0');
  await grant(1);
  expect(dot.current.hasUnseen).toBe(true);
});

test('opening the wizard clears the dot of the tab, which stays on the screen', async () => {
  const wallet = new TestWallet({
    featureCredits: [{ feature_type: 'character_creation', balance: 1, next_grant_at: null }],
  });
  const { result } = await renderHook(
    () => ({
      tab: useUnseenFeatureCreditGrant('explore', 'character_creation'),
      wizard: useUnseenFeatureCreditGrant('explore', 'character_creation'),
      segment: useUnseenFeatureCreditGrant('customs', 'character_creation'),
    }),
    providers({ wallet }),
  );
  await act(() => result.current.wizard.markSeen());
  // `customs` has its own key, so its record stays at 0.
  expect([result.current.tab.hasUnseen, result.current.segment.hasUnseen]).toEqual([false, true]);
});

test('a restart makes no news of what was seen', async () => {
  await keyValueStore.set(KEY, '1');
  const { dot, grant } = await show();
  // The wallet hasn't loaded, so its balance of 0 must not overwrite the stored '1'.
  await act(() => dot.current.markSeen());
  await grant(1);
  expect(dot.current.hasUnseen).toBe(false);
  expect(await keyValueStore.get(KEY)).toBe('1');
});

test('what the last player saw hides nothing from the next', async () => {
  await keyValueStore.set(KEY, '1');
  await StorageService.clearPlayerData();
  const { dot, grant } = await show();
  await grant(1);
  expect(dot.current.hasUnseen).toBe(true);
});

test('an unreadable record counts as nothing seen', async () => {
  // `Number('many')` is NaN, which the hook reads as 0.
  await keyValueStore.set(KEY, 'many');
  const { dot, grant } = await show();
  await grant(1);
  expect(dot.current.hasUnseen).toBe(true);
});
