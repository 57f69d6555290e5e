import { act, renderHook } from '@testing-library/react-native';

import { StorageService } from '@/api/storage';
import { keyValueStore } from '@/platform/keyValueStore';
import { fakeOnboardingServer } from '@/testing/fakeOnboardingServer';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { OnboardingProvider, useOnboarding } from '../OnboardingProvider';

import { useStepSubmission } from './useStepSubmission';

let player: Player;

async function openStep() {
  const { result } = await renderHook(
    () => ({ onboarding: useOnboarding(), submit: useStepSubmission('name', '[NameScreen]') }),
    providers({ player, inner: OnboardingProvider }),
  );
  return result;
}
const submit = (screen: Awaited<ReturnType<typeof openStep>>, name: string) =>
  act(() => screen.current.submit({ name }, { name }));

beforeEach(async () => {
  player = new Player();
  await StorageService.clearOnboardingData();
});
afterEach(async () => {
  await player.signOut();
  globalThis.sandboxDevice.setNetwork({ isConnected: true });
  jest.restoreAllMocks();
});

test('the player goes on before the server has answered, and analytics hear of a step once', async () => {
  let answerAll = () => {};
  const answered = new Promise<void>((resolve) => (answerAll = resolve));
  const told = fakeOnboardingServer(() => answered.then(() => 200));
  const screen = await openStep();
  expect(await submit(screen, 'Ann')).toBe(true);
  expect(await submit(screen, 'Bea')).toBe(true);
  expect(screen.current.onboarding).toMatchObject({ currentStep: 'gender', data: { name: 'Bea' } });
  await act(answerAll);
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(told.map(({ body }) => body.data)).toEqual([{ name: 'Ann' }, { name: 'Bea' }]);
  const { reports } = globalThis.sandboxDevice;
  expect(reports.filter(({ name }) => name === 'onboarding_step_completed')).toHaveLength(1);
});

test('offline, an answer that can’t be stored keeps the screen open', async () => {
  const screen = await openStep();
  globalThis.sandboxDevice.setNetwork({ isConnected: false });
  expect(await submit(screen, 'Ann')).toBe(true);
  expectConsoleError(/Failed to persist state/, /^\[NameScreen\] Error:/);
  jest.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('Full'));
  expect(await submit(screen, 'Ann')).toBe(false);
});

test('a tap that comes after the session’s end changes nothing', async () => {
  const screen = await openStep();
  await player.signOut();
  expect(await submit(screen, 'Ann')).toBe(false);
  expect(screen.current.onboarding.data.name).toBeNull();
});
