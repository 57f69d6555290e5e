/*
 * Tests the end of onboarding as the player meets it: the profile is reported, onboarding is
 * completed at the server, and the gift is shown before the game opens. The hook runs with a real
 * OnboardingProvider against a fake server that records each request, while fake timers let the
 * tests step through waits. The tests look at the order of requests, at the toasts and at the
 * record, in memory or as stored, because a restart goes by what is stored.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { StorageService } from '@/api/storage';
import { Store, useStore } from '@/core/Store';
import { pass } from '@/testing/clock';
import { silence } from '@/testing/fakeNetwork';
import { fakeOnboardingServer, type Reply } from '@/testing/fakeOnboardingServer';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { OnboardingProvider, useOnboarding } from '../OnboardingProvider';
import { loadOnboardingState } from '../state/onboardingStorage';
import type { OnboardingData } from '../types';

import { useProfileSubmission } from './useProfileSubmission';

const ANSWERS: Partial<OnboardingData> = {
  name: 'Ann',
  gender: 'female',
  interestedIn: 'men',
  zodiacSign: 'leo',
};

/**
 * Renders the hook with a photo and a bio, then fills in the answers of the earlier steps. Tests
 * that need a gap in those answers pass their own.
 */
async function openLastStep(answers = ANSWERS) {
  const showInlineToast = jest.fn();
  const [player, wallet] = [new Player(), new TestWallet()];
  const profile = { photoUrl: 'file:///photo.jpg', bio: ' Hi ', showInlineToast };
  const step = new Store({ isOpen: true });
  // The record outlives the step.
  function Onboarding({ children }: { children: ReactNode }) {
    // Closing the step unmounts the hook under test but leaves the provider mounted, just as going
    // back does. Closing the provider too would hide a late answer that still changed the record.
    const isOpen = useStore(step, (state) => state.isOpen);
    return <OnboardingProvider>{isOpen && children}</OnboardingProvider>;
  }
  const { result } = await renderHook(
    () => ({ onboarding: useOnboarding(), submission: useProfileSubmission(profile) }),
    providers({ player, wallet, inner: Onboarding }),
  );
  await act(() => result.current.onboarding.updateData(answers));
  const goBack = () => act(() => step.set({ isOpen: false }));
  return { screen: result, showInlineToast, goBack, player, wallet };
}

beforeEach(async () => {
  jest.useFakeTimers();
  await StorageService.clearOnboardingData();
});
afterEach(() => jest.restoreAllMocks());

test('two taps on "Let’s go" report and complete once, and the game opens after the gift', async () => {
  // One reply is used up per request: the first report is told to wait 5 seconds, the second is
  // taken, and the third reply is for the completion.
  const replies: Reply[] = [[429, {}, { 'Retry-After': '5' }], 200, 200];
  const told = fakeOnboardingServer(() => replies.shift()!);
  const { screen, showInlineToast, wallet } = await openLastStep();
  const refresh = jest.spyOn(wallet, 'refreshUserState');
  // Neither call is awaited, because they can't end until the fake clock is moved on. The second
  // tap comes while the first is still at work and must add neither a request nor a toast.
  void screen.current.submission.handleContinue();
  void screen.current.submission.handleContinue();
  // After 4 of the 5 seconds the hook must still be waiting; the 2 seconds added below take it
  // past the limit, and the report is sent again.
  await pass(4000);
  expect(showInlineToast.mock.calls).toEqual([['Please wait a moment']]);
  expect(screen.current.submission).toMatchObject({ isLoading: true, isGiftVisible: false });

  await pass(2000);
  expect(told.map(({ what }) => what)).toEqual(['step/profile', 'step/profile', 'complete']);
  // The photo's address on the phone is not reported: avatar_url is null although the step has a
  // photo. The blanks around the bio are kept.
  expect(told[1]?.body).toMatchObject({ data: { avatar_url: null, bio: ' Hi ' }, skipped: false });
  // The completion uses the server's words: interestedIn 'men' becomes the list ['male']. Tropes
  // were never answered and go as an empty list.
  expect(told[2]?.body).toEqual({
    name: 'Ann',
    gender: 'female',
    interested_genders: ['male'],
    zodiac_sign: 'leo',
    tropes: [],
    platform: 'android',
  });
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(wallet.get().gemBalance).toBe(150);
  expect(screen.current.submission).toMatchObject({ isCompleting: false, isGiftVisible: true });
  // Being complete and having seen the gift are recorded separately; the second changes only when
  // the player dismisses the gift.
  expect(screen.current.onboarding).toMatchObject({ isComplete: true, gemsPopupShown: false });

  await act(() => void screen.current.submission.handleGiftDismiss());
  expect(screen.current.submission.isGiftVisible).toBe(false);
  expect(screen.current.onboarding).toMatchObject({ isComplete: true, gemsPopupShown: true });
});

test('the gift doesn’t wait for a read of the wallet that hangs, and is there in the game', async () => {
  fakeOnboardingServer();
  const { screen, wallet } = await openLastStep();
  // Only the first read hangs. Later calls reach the wallet's own method again, by which the
  // balance can still arrive.
  jest.spyOn(wallet, 'refreshUserState').mockImplementationOnce(silence);
  void screen.current.submission.handleContinue();
  // By now the hook must have given up waiting for the wallet and shown the gift.
  await pass(3500);
  expect(screen.current.submission).toMatchObject({ isCompleting: false, isGiftVisible: true });
  await act(() => void screen.current.submission.handleGiftDismiss());
  await pass(100);
  expect(wallet.get().gemBalance).toBe(150);
});

test('after a refusal a restart leads back to the last step, not into the game', async () => {
  const told = fakeOnboardingServer((what) =>
    what === 'complete' ? [400, { errors: { name: 'Name too rude' } }] : 200,
  );
  const { screen, showInlineToast } = await openLastStep();
  // The second round shows that a refusal leaves the step usable: each attempt sends the report
  // and the completion anew, so the count goes from 2 to 4.
  for (const attempt of [1, 2]) {
    void screen.current.submission.handleSkip();
    await pass(100);
    expect(showInlineToast).toHaveBeenLastCalledWith('Validation error: Name too rude');
    expect(screen.current.submission).toMatchObject({ isLoading: false, isGiftVisible: false });
    // Read from storage, since that is what a restart would find. Had completion been left there
    // after the refusal, the player would land in the game.
    expect(await loadOnboardingState()).toMatchObject({
      currentStep: 'profile',
      isComplete: false,
    });
    expect(told).toHaveLength(attempt * 2);
  }
  // A skip reports no bio even though the step holds one.
  expect(told[0]?.body).toMatchObject({ data: { avatar_url: null, bio: null }, skipped: true });
});

test('missing answers are named to the player, and only by their fields in the log', async () => {
  // The pattern is closed at both ends, so an answer such as the player's name in the log would
  // make the test fail.
  expectConsoleError(/^\[ProfileScreen\] Missing: gender, interestedIn$/);
  const told = fakeOnboardingServer();
  // The zodiac sign is missing as well but isn't named in the log, so it doesn't count as
  // required.
  const { screen, showInlineToast } = await openLastStep({ name: 'Ann' });
  void screen.current.submission.handleContinue();
  await pass(100);
  // The profile is reported before the answers are checked; only the completion is held back.
  expect(told.map(({ what }) => what)).toEqual(['step/profile']);
  expect(showInlineToast).toHaveBeenCalledWith(expect.stringMatching(/^Missing required profile/));
  expect(screen.current.submission.isLoading).toBe(false);
  expect((await loadOnboardingState())?.isComplete).toBe(false);
});

test('a sign-out while the server lets us wait ends it', async () => {
  const told = fakeOnboardingServer(() => 429);
  const { screen, player } = await openLastStep();
  void screen.current.submission.handleContinue();
  await pass(1000);
  await player.signOut();
  // Two minutes without a second request show that the sign-out ended the wait and didn't just
  // delay the next attempt.
  await pass(120_000);
  expect(told).toHaveLength(1);
  expect(screen.current.onboarding).toMatchObject({
    currentStep: 'preferences',
    isComplete: false,
  });
});

// The two answers would lead on in different ways: after 200 the completion would follow, after
// 429 another report. Neither may happen once the step is closed.
test.each([200, 429])(
  'whoever goes back before the server says %d isn’t done yet',
  async (reply) => {
    const told = fakeOnboardingServer(async () => {
      // The answer takes 8 seconds and the player goes back after 1, so it arrives when the hook
      // is already unmounted. The two minutes that follow leave time for the answer and for any
      // retry.
      await new Promise((resolve) => setTimeout(resolve, 8000));
      return reply;
    });
    const { screen, goBack } = await openLastStep();
    void screen.current.submission.handleContinue();
    await pass(1000);
    await goBack();
    await pass(120_000);
    expect(told.map(({ what }) => what)).toEqual(['step/profile']);
    expect(await loadOnboardingState()).toMatchObject({
      currentStep: 'profile',
      isComplete: false,
    });
  },
);
