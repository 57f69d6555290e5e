import { act, renderHook } from '@testing-library/react-native';

import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { pass } from '@/testing/clock';
import { fakeOnboardingServer } from '@/testing/fakeOnboardingServer';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { INITIAL_GEMS, INITIAL_ONBOARDING_STATE } from './constants';
import { saveOnboardingState } from './state/onboardingStorage';
import { sessionQueue } from './sync/useOnboardingSync';
import type { OnboardingStatus } from './types';
import { useOnboardingReconcile } from './useOnboardingReconcile';

const answers = { name: 'Ann', gender: 'female' } as const;
const unfinished: OnboardingStatus = {
  persona_id: 7,
  is_complete: false,
  data: { ...answers, interested_genders: ['male'] },
};

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(async () => {
  await new Player().signOut();
  await StorageService.clearOnboardingData();
  jest.restoreAllMocks();
});

test.each([
  ['never left the device', false],
  ['waited in the queue', true],
])('a completion that %s brings the gems of the gift at the next start', async (_, isQueued) => {
  await saveOnboardingState({ ...INITIAL_ONBOARDING_STATE, isComplete: true });
  if (isQueued) {
    await sessionQueue().add({
      type: 'complete',
      data: {
        ...answers,
        interested_genders: ['male'],
        zodiac_sign: null,
        tropes: [],
        platform: 'android',
      },
    });
  }
  const told = fakeOnboardingServer();
  const wallet = new TestWallet({ gemBalance: 0 });
  await renderHook(() => useOnboardingReconcile(true, unfinished), providers({ wallet }));
  await pass(1000);
  expect(told.map(({ what }) => what)).toEqual(['complete']);
  expect(wallet.get().gemBalance).toBe(INITIAL_GEMS);
});

test('a recovery that broke on a strange status is tried again once the server may answer', async () => {
  expectConsoleError(/Unexpected recovery error/);
  await saveOnboardingState({ ...INITIAL_ONBOARDING_STATE, isComplete: true });
  const told = fakeOnboardingServer((what) => (what === 'status' ? [200, unfinished] : 200));
  const wallet = new TestWallet({ gemBalance: 0 });
  const withoutData = { is_complete: false } as OnboardingStatus;
  await renderHook(() => useOnboardingReconcile(true, withoutData), providers({ wallet }));
  await pass(1000);
  await act(() => foregroundCoordinator.triggerRefresh());
  await pass(1000);
  expect(told.map(({ what }) => what)).toEqual(['status', 'complete']);
  expect(wallet.get().gemBalance).toBe(INITIAL_GEMS);
});
