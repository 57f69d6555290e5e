import type { QueryClient } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';

import { navigationService } from '@/core/navigation';
import { AdProvider } from '@/store/AdProvider';
import type { RewardedAd } from '@/store/types';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { silence } from '@/testing/fakeNetwork';
import { providers, testQueryClient } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { EnergyDialog } from './energy/EnergyDialog';
import { EnergyPrompt } from './EnergyPrompt';
import type { EnergyState } from './types';
import { isOutOfEnergy } from './useEnergy';
import type { WalletState } from './walletState';

const NOW = Date.parse('2030-01-01T00:00:00Z');
const READ = 'GET /api/energy';
const RESTORE = 'POST /api/energy/restore';
const USED_UP: EnergyState = { energy: 0, is_unlimited: false, next_regen_at: null };
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();

const onClose = jest.fn();
const part = (name: string) => screen.queryByTestId(`energy-modal-${name}`);
const tap = (name: string) => fireEvent.press(part(name)!);
const appear = () => fireEvent(screen.getByTestId('energy-modal'), 'show');

let api: FakeApi;
let queryClient: QueryClient;

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  onClose.mockClear();
  queryClient = testQueryClient();
  api = fakeApi({ 'GET /api/features': { user_energy_enabled: true }, [READ]: USED_UP });
});
afterEach(async () => {
  // The coordinator outlives a test: let it finish with this one's modal.
  await pass(2000);
  jest.restoreAllMocks();
});

async function open(state: Partial<WalletState> = { gemBalance: 50 }) {
  const wallet = new TestWallet(state);
  const around = providers({ wallet, queryClient, inner: AdProvider });
  await render(<EnergyPrompt visible onClose={onClose} />, around);
  await pass(50);
  await pass(50);
  return wallet;
}

test('a restore is paid once, and at once the player may write and sees the new balance', async () => {
  const wallet = await open();
  expect(isOutOfEnergy(queryClient)).toBe(true);
  expect(part('watch-ad-button')).toBeNull();

  const [restored, reread] = [lateReply(), lateReply()];
  api.answer({
    [RESTORE]: restored.reply,
    [READ]: reread.reply,
    'GET /api/users/me/state': { gem_balance: 0, global_level: 1, global_xp: 0 },
  });
  await tap('gems-button');
  await tap('gems-button');
  await pass(50);
  expect(api.askedFor(RESTORE).map(({ body }) => body)).toEqual([{ source: 'gem' }]);
  expect(onClose).not.toHaveBeenCalled();

  restored.send({});
  await pass(50);
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(wallet.get().gemBalance).toBe(0);
  expect(api.askedFor(READ)).toHaveLength(2);
  expect(isOutOfEnergy(queryClient)).toBe(false);
});

test('a failed restore says so, may be tried again, and is forgotten at the next opening', async () => {
  api.answer({ [RESTORE]: refusal(409) });
  await open();
  for (const attempts of [1, 2]) {
    await tap('gems-button');
    await pass(50);
    expect(api.askedFor(RESTORE)).toHaveLength(attempts);
    expect(part('error')).toHaveTextContent('Could not restore energy. Please try again.');
  }
  expect(onClose).not.toHaveBeenCalled();

  await screen.rerender(<EnergyPrompt visible={false} onClose={onClose} />);
  await screen.rerender(<EnergyPrompt visible onClose={onClose} />);
  await pass(1000);
  expect(part('title')).not.toBeNull();
  expect(part('error')).toBeNull();
});

test.each([
  { status: 504, energy: 40, gems: 0, closes: true },
  { status: 504, energy: 0, gems: 50, closes: false },
  { status: 402, energy: 0, gems: 3, closes: false },
])('after a $status, with $energy messages left, the server’s books count', async (books) => {
  const wallet = await open();
  api.answer({
    [RESTORE]: refusal(books.status),
    [READ]: { ...USED_UP, energy: books.energy },
    'GET /api/users/me/state': { gem_balance: books.gems },
  });
  await tap('gems-button');
  await pass(50);
  expect(wallet.get().gemBalance).toBe(books.gems);
  expect([onClose.mock.calls.length > 0, !part('error')]).toEqual([books.closes, books.closes]);
});

test.each([
  ['had arrived is not paid again', 40, 1],
  ['had not arrived is sent again', 0, 2],
])('a restore that went down with the line and %s', async (_name, energy, sent) => {
  await open();
  await appear();
  const lost = () => Promise.reject(new TypeError('Network request failed'));
  api.answer({ [RESTORE]: lost, [READ]: lost, 'GET /api/users/me/state': { gem_balance: 50 } });
  for (let taps = 0; taps < 2; taps++) {
    await tap('gems-button');
    await pass(20_000);
    expect(part('error')).not.toBeNull();
  }
  expect(isOutOfEnergy(queryClient)).toBe(false);

  api.answer({ [RESTORE]: {}, [READ]: { ...USED_UP, energy } });
  await tap('gems-button');
  await pass(50);
  expect(api.askedFor(RESTORE)).toHaveLength(sent);
  expect(onClose).toHaveBeenCalled();
});

test.each([
  ['is not paid again', 1],
  ['closes the prompt', 0],
])('a restore that is still under way from the last chat %s', async (_name, taps) => {
  const restored = lateReply();
  await open();
  api.answer({ [RESTORE]: restored.reply, 'GET /api/users/me/state': { gem_balance: 0 } });
  await tap('gems-button');
  const closeNext = jest.fn();
  await screen.rerender(<EnergyPrompt key="next" visible onClose={closeNext} />);
  await pass(1200);
  if (taps) await tap('gems-button');

  api.answer({ [READ]: { ...USED_UP, energy: 40 } });
  restored.send({});
  await pass(50);
  await pass(50);
  expect(api.askedFor(RESTORE)).toHaveLength(1);
  expect(closeNext).toHaveBeenCalled();
});

test('only who is known to be short of gems is sent to the store', async () => {
  const goTo = jest.spyOn(navigationService, 'navigateToTab');
  const wallet = await open({ gemBalance: 0, hasLoaded: false });
  expect(part('gems-button')).toHaveTextContent('50 💎');

  await wallet.become({ gemBalance: 49, hasLoaded: true });
  await fireEvent.press(screen.getByText('Need more gems?'));
  await pass(50);
  expect(goTo).toHaveBeenCalledWith('Store');
  expect(onClose).toHaveBeenCalled();
  expect(api.askedFor(RESTORE)).toEqual([]);
});

test('counts down to the next point, which opens the way without a request', async () => {
  api.answer({ [READ]: { ...USED_UP, next_regen_at: inSeconds(3725) } });
  await open();
  await appear();
  expect(part('countdown')).toHaveTextContent('01:02:05');

  jest.setSystemTime(NOW + 3_723_100);
  await pass(1000);
  expect(part('countdown')).toHaveTextContent('00:00:01');
  expect(isOutOfEnergy(queryClient)).toBe(true);

  await pass(1000);
  expect(part('countdown')).toBeNull();
  expect(part('title')).toHaveTextContent("You've used all your messages!");
  expect(isOutOfEnergy(queryClient)).toBe(false);
  expect(api.askedFor(READ)).toHaveLength(1);
});

test.each([
  ['a point left', { ...USED_UP, energy: 1 }],
  ['no limit', { ...USED_UP, is_unlimited: true }],
  ['an allowance that could not be read', refusal(404)],
])('%s stops no message', async (_name, reply) => {
  api.answer({ [READ]: reply });
  await open();
  expect(api.askedFor(READ)).toHaveLength(1);
  expect(isOutOfEnergy(queryClient)).toBe(false);
});

test.each([
  ['are on their way', silence],
  ['could not be read', refusal(400)],
])('a refusal is explained while the features %s', async (_name, features) => {
  api.answer({ 'GET /api/features': features });
  await open();
  expect(part('title')).toHaveTextContent("You've used all your messages!");
});

test('where energy is switched off nothing is read or shown, and an old record stops nobody', async () => {
  api.answer({ 'GET /api/features': {} });
  queryClient.setQueryData(['energy'], USED_UP, { updatedAt: 0 });
  await open();
  expect(api.calls()).toEqual(['GET /api/features']);
  expect(part('title')).toBeNull();
  expect(isOutOfEnergy(queryClient)).toBe(false);
});

test('the cross, Back and the dimmed area close it; the card does not', async () => {
  await open();
  await pass(500);
  await tap('content');
  expect(onClose).not.toHaveBeenCalled();
  await tap('close-button');
  await tap('overlay');
  await fireEvent(screen.getByTestId('energy-modal'), 'requestClose');
  expect(onClose).toHaveBeenCalledTimes(3);
});

test('an ad starts once, tells of its failure but not of an early end, and rewards once for each grant', async () => {
  const [watch, rewarded] = [jest.fn(), jest.fn()];
  function Dialog(ad: Partial<RewardedAd>) {
    return (
      <EnergyDialog
        {...{ visible: true, gemBalance: 0, gemCost: 50, nextRegenAt: null, adReward: 12 }}
        {...{ restore: jest.fn(), onDismiss: onClose, onGoToStore: onClose }}
        ad={{ state: 'idle', error: null, hasAdFailure: false, isReady: true, watch, ...ad }}
        onRewarded={() => rewarded()}
      />
    );
  }
  await render(<Dialog />, providers());
  await fireEvent.press(screen.getByText('Watch ad for +12 messages'));
  for (const state of ['claiming', 'showing', 'waiting_ssv'] as const) {
    await screen.rerender(<Dialog state={state} />);
    await tap('watch-ad-button');
  }
  expect(watch).toHaveBeenCalledTimes(1);

  await screen.rerender(<Dialog state="error" error="ad-load-failed" />);
  expect(part('error')).toHaveTextContent('Ad failed to load. Please come back later.');
  await screen.rerender(<Dialog state="error" error="ad-closed-without-reward" />);
  expect(part('error')).toBeNull();
  expect(rewarded).not.toHaveBeenCalled();

  for (const state of ['granted', 'granted', 'claiming', 'granted'] as const) {
    await screen.rerender(<Dialog state={state} />);
  }
  expect(rewarded).toHaveBeenCalledTimes(2);
});
