import { act, renderHook } from '@testing-library/react-native';

import { StorageService } from '@/api/storage';
import type { Persona } from '@/personas/types';
import { pass } from '@/testing/clock';
import { fakeOnboardingServer, type Reply } from '@/testing/fakeOnboardingServer';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { INITIAL_ONBOARDING_DATA, INITIAL_ONBOARDING_STATE } from './constants';
import { OnboardingProvider } from './OnboardingProvider';
import { recoverStuckOnboarding } from './startup/recoverStuckOnboarding';
import { saveOnboardingState } from './state/onboardingStorage';
import { sessionQueue } from './sync/useOnboardingSync';
import type { OnboardingCompletionRequest } from './types';
import { useProfileEdit } from './useProfileEdit';

const completion: OnboardingCompletionRequest = {
  name: 'Ann',
  gender: 'female',
  interested_genders: ['female'],
  zodiac_sign: null,
  tropes: [],
  platform: 'android',
};
const newer: Partial<Persona> = { name: 'Bea', interested_genders: ['male', 'female'] };

beforeEach(async () => {
  jest.useFakeTimers();
  await saveOnboardingState({
    ...INITIAL_ONBOARDING_STATE,
    personaId: 7,
    isComplete: true,
    data: { ...INITIAL_ONBOARDING_DATA, name: 'Ann', gender: 'female', interestedIn: 'women' },
  });
});
afterEach(async () => {
  await new Player().signOut();
  await StorageService.clearOnboardingData();
  jest.restoreAllMocks();
});

async function openGame() {
  const { result } = await renderHook(useProfileEdit, providers({ inner: OnboardingProvider }));
  await pass(100);
  return result;
}

test('waiting answers go out after an edit in its words, and one on its way arrives before it', async () => {
  let reply: Reply = 500;
  const told = fakeOnboardingServer(async () => {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    return reply;
  });
  const game = await openGame();
  const queue = sessionQueue();
  await queue.add({ type: 'step', step: 'name', data: { name: 'Ann' }, skipped: false });
  await queue.add({ type: 'step', step: 'profile', data: { bio: 'Hi' }, skipped: false });
  await queue.add({ type: 'complete', data: completion });
  void queue.processQueue();
  await pass(500);

  const save = jest.fn(async () => {
    reply = 200;
    await new Promise((resolve) => setTimeout(resolve, 5000));
  });
  void game.current(7, { ...newer, gender: undefined, timezone: 'UTC' }, save);
  await pass(400);
  expect(save).not.toHaveBeenCalled();
  await pass(5000);
  expect(save).toHaveBeenCalledTimes(1);
  expect(told).toHaveLength(1);
  await pass(10_000);
  expect(told.map(({ what, body }) => [what, body.data ?? body])).toEqual([
    ['step/name', { name: 'Ann' }],
    ['step/name', { name: 'Bea' }],
    ['step/profile', { bio: 'Hi' }],
    ['complete', { ...completion, ...newer }],
  ]);
});

test.each([
  [['Zoe 2'], 200, ['complete: Ann', 'POST /api/personas/7/update: Zoe 2']],
  [['Zoe 2', 'Mia'], 200, ['complete: Mia']],
  [['Zoe 2', 'Mia'], 409, ['complete: Mia']],
])('a completion that waits while the player becomes %j (%i)', async (names, status, expected) => {
  let reply: Reply = 500;
  const told = fakeOnboardingServer(() => reply);
  const game = await openGame();
  await sessionQueue().add({ type: 'complete', data: completion });
  for (const name of names) await act(() => game.current(7, { name }, async () => {}));
  told.splice(0);
  reply = status;
  await pass(5000);
  expect(told.map(({ what, body }) => `${what}: ${String(body.name)}`)).toEqual(expected);
});

test.each([
  ['that was saved', 7, newer, async () => {}, newer],
  ['that failed', 7, newer, () => Promise.reject(new Error('No')), { name: 'Ann' }],
  ['of another persona', 8, newer, async () => {}, { name: 'Ann' }],
  ['to a name that only the game takes', 7, { name: 'Zoe 2' }, async () => {}, { name: 'Ann' }],
])('what a completion that never left says after an edit %s', async (_, id, edit, save, words) => {
  const known = { name: 'Old', interested_genders: newer.interested_genders };
  const told = fakeOnboardingServer((what) =>
    what === 'status' ? [200, { persona_id: 7, is_complete: false, data: known }] : 200,
  );
  const game = await openGame();
  await act(() => game.current(id, edit, save).catch(() => {}));
  await act(recoverStuckOnboarding);
  expect(told.at(-1)).toMatchObject({ what: 'complete', body: { gender: 'female', ...words } });
});
