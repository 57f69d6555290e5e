import { act, renderHook } from '@testing-library/react-native';

import { StorageService } from '@/api/storage';
import { keyValueStore } from '@/platform/keyValueStore';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { OnboardingProvider, useOnboarding } from './OnboardingProvider';
import { loadOnboardingState } from './state/onboardingStorage';
import type { OnboardingStatus } from './types';

const open = async (player?: Player) =>
  (await renderHook(useOnboarding, providers({ player, inner: OnboardingProvider }))).result;

const status = (fields: Partial<OnboardingStatus>): OnboardingStatus => ({
  persona_id: 7,
  is_complete: false,
  data: { interested_genders: [] },
  ...fields,
});

beforeEach(() => StorageService.clearOnboardingData());
afterEach(() => jest.useRealTimers());

test('the steps follow each other, also for someone who goes back', async () => {
  jest.useFakeTimers({ now: new Date('2026-03-01T10:00:00Z') });
  const onboarding = await open();
  const complete = async (step: string, data?: object) => {
    await act(() => onboarding.current.markStepComplete(step, false, 'android', data));
    await jest.advanceTimersByTimeAsync(60_000);
    return onboarding.current.currentStep;
  };
  expect(await complete('preferences')).toBe('sizzle_reel');
  expect(await complete('sizzle_reel')).toBe('name');
  expect(await complete('name', { name: 'Ann' })).toBe('gender');
  expect(await complete('gender')).toBe('birthday');
  expect(await complete('name')).toBe('gender');
  expect(onboarding.current.stepTimings.find(({ step }) => step === 'name')).toEqual({
    step: 'name',
    startedAt: '2026-03-01T10:02:00.000Z',
    completedAt: '2026-03-01T10:04:00.000Z',
    skipped: false,
    platform: 'android',
    data: { name: 'Ann' },
  });
  expect(onboarding.current.isComplete).toBe(false);
  expect(await complete('profile')).toBe('complete');
  expect(onboarding.current.isComplete).toBe(true);
});

test('answers survive a restart, and end with the session', async () => {
  const first = await open();
  await act(() => {
    first.current.setDateOfBirth('2000-03-21');
    first.current.updateData({ name: 'Ann' });
    first.current.markStepComplete('name', false, 'android');
  });

  const player = new Player();
  const restarted = await open(player);
  expect(restarted.current).toMatchObject({
    currentStep: 'gender',
    data: { name: 'Ann', dateOfBirth: '2000-03-21', zodiacSign: 'aries' },
  });
  await keyValueStore.set('@pending_deep_link', 'zavrin://u/luna');
  await player.signOut();
  expect(restarted.current).toMatchObject({ currentStep: 'preferences', data: { name: null } });
  expect(await loadOnboardingState()).toBeNull();
  expect(await keyValueStore.get('@pending_deep_link')).toBeNull();
});

test('an unreadable record counts as none', async () => {
  expectConsoleError(/Failed to load @onboarding_state/);
  await keyValueStore.set('@onboarding_state', '{');
  expect((await open()).current.currentStep).toBe('preferences');
});

test('the server’s record takes the place of the device’s', async () => {
  const onboarding = await open();
  const detail = { started_at: 'a', completed_at: 'b', skipped: false, platform: 'web' };
  const step_details = [
    { ...detail, step: 'welcome', data: { tos_accepted_at: 'then' } },
    { ...detail, step: 'gender', completed_at: null },
  ];
  const data = { interested_genders: [], name: 'Ann', date_of_birth: '2000-01-01' };
  await act(() =>
    onboarding.current.initializeFromBackend(
      status({ current_step: 'gender', step_details, data }),
    ),
  );
  expect(onboarding.current).toMatchObject({
    currentStep: 'gender',
    personaId: 7,
    tosAndAgeAccepted: true,
    tosAcceptedAt: 'then',
    gemsPopupShown: false,
    data: { name: 'Ann', dateOfBirth: '2000-01-01', bio: null },
  });
  // What the server left open ends with the step after it.
  await act(() => onboarding.current.markStepComplete('birthday', false, 'android'));
  expect(onboarding.current.stepTimings.map(({ completedAt }) => completedAt)).not.toContain(null);

  await act(() =>
    onboarding.current.initializeFromBackend(status({ is_complete: true, current_step: 'name' })),
  );
  expect(onboarding.current).toMatchObject({
    currentStep: 'complete',
    isComplete: true,
    gemsPopupShown: true,
  });
});

test.each([
  [['male'], 'men'],
  [['female'], 'women'],
  [['non-binary'], null],
  [['female', 'non-binary'], 'everyone'],
  [[], null],
] as const)('the server’s interest in %j reads as %s', async (genders, interestedIn) => {
  const onboarding = await open();
  const data = { interested_genders: [...genders] };
  await act(() => onboarding.current.initializeFromBackend(status({ data })));
  expect(onboarding.current.data.interestedIn).toBe(interestedIn);
});
