/*
 * Runs the primer provider against fakes and checks when it asks, what it promises, and when the
 * bonus for a registered push token reaches the wallet. Before each test the key-value store is
 * emptied, the permission goes back to undetermined, and `Tabs` is rendered, whose effect hands
 * the trigger over in `primer`. The `trigger` helper calls it and `press` answers the prompt; both
 * let fake time run, so that queued work is done before a test looks. A test that needs a slow,
 * lost or refused registration changes the reply to `REGISTER` before it triggers.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';

import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { modalCoordinator } from '@/core/modalCoordinator';
import { ModalId } from '@/core/modalIds';
import { keyValueStore } from '@/platform/keyValueStore';
import { links } from '@/platform/links';
import { localNotifications } from '@/platform/localNotifications';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastHost } from '@/ui/toastHost';
import { ModalToastLayer } from '@/ui/ToastLayer';
import { toastManager } from '@/ui/toastManager';

import {
  NotificationPrimerProvider,
  useNotificationPrimerTrigger,
} from './NotificationPrimerProvider';
import { getPromptState, type PrimerTriggerType } from './primerState';
import { useNotificationPermissionSync } from './useNotificationPermissionSync';

const REGISTER = 'POST /api/push/register';
/**
 * The test wallet starts with 100 gems, so one bonus of 50 ends at the balance of 150, and a bonus
 * counted twice would show.
 */
const BONUS = { gems_granted: 50, gem_balance: 150 };
const toast = jest.spyOn(toastManager, 'show').mockImplementation(() => {});
const permission = jest.spyOn(localNotifications, 'getPermission');
const systemDialog = jest.spyOn(localNotifications, 'requestPermission');

let api: FakeApi;
let player: Player;
let wallet: TestWallet;
let primer: ReturnType<typeof useNotificationPrimerTrigger>;

/**
 * The answer to the dialog also changes what `getPermission` says from then on, so later reads
 * agree with what the player chose. `jest.clearAllMocks` keeps implementations, so `beforeEach`
 * has to set both mocks again.
 */
const answerSystemWith = (status: string) =>
  systemDialog.mockImplementation(async () => {
    permission.mockResolvedValue({ status });
    return { status };
  });

const prompt = () => screen.queryByTestId('notification-primer');
const title = () => screen.queryByRole('header')?.props.children;
const settle = () => pass(1000);

/**
 * All triggers start within one `act`, none waiting for the one before, so two of them really
 * compete for the prompt. The modal's `show` event is fired by hand when a prompt has come up.
 */
async function trigger(...triggers: PrimerTriggerType[]) {
  await act(() => Promise.all(triggers.map((type) => primer.triggerPrimer(type, 'Mara'))));
  await settle();
  const shown = prompt();
  if (shown) await fireEvent(shown, 'show');
}

async function press(name: RegExp) {
  await fireEvent.press(screen.getByRole('button', { name }));
  await settle();
}

/**
 * Keeps the registration request open until the returned function is called, so that a test can
 * act while the server is still thinking.
 */
function holdRegistration() {
  const late = lateReply();
  api.answer({ [REGISTER]: late.reply });
  return async () => {
    late.send(BONUS);
    await settle();
  };
}

function Tabs({ hasSheet = false }) {
  useNotificationPermissionSync();
  const present = useNotificationPrimerTrigger();
  // Without a dependency list the effect runs after each render, so `primer` holds the latest
  // trigger.
  useEffect(() => void (primer = present));
  return <ModalToastLayer isOpen={hasSheet} />;
}

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  permission.mockResolvedValue({ status: 'undetermined' });
  answerSystemWith('granted');
  api = fakeApi({ [REGISTER]: BONUS });
  player = new Player('anna');
  wallet = new TestWallet({ gemBalance: 100 });
  await render(<Tabs />, providers({ player, wallet, inner: NotificationPrimerProvider }));
});
// The coordinator outlives a test: let it finish with this one's modal.
afterEach(() => pass(2000));

test.each<[PrimerTriggerType, string, boolean]>([
  ['match', "Matched! Don't miss Mara", true],
  ['message_sent', 'Mara is typing...', true],
  ['character_photo', "Don't miss photos from Mara", true],
  ['date_invite', 'Mara invited you on a date!', true],
  ['level_up', 'Keep the streak going with Mara', true],
  ['returning_user', 'Welcome back!', false],
])('%s asks "%s"', async (type, question, offersGems) => {
  await trigger(type);
  expect(title()).toBe(question);
  expect(screen.queryAllByText(/50 bonus gems/)).toHaveLength(offersGems ? 2 : 0);
  // Showing the primer must not open the system's dialog; that comes only after a yes.
  expect(systemDialog).not.toHaveBeenCalled();
});

test('a device that was registered before is promised nothing', async () => {
  // The stored token is the only difference from the `match` row above, where gems are offered.
  await StorageService.saveFcmToken('old');
  await trigger('match');
  expect(screen.getByTestId('notification-primer-body')).not.toHaveTextContent(/gems/);
  expect(screen.queryByLabelText('50 bonus gems')).toBeNull();
});

test('a yes registers once and brings the bonus, for all taps and the return from the dialog', async () => {
  const reply = holdRegistration();
  await trigger('match');
  const yes = screen.getByRole('button', { name: /Notify me/ });
  // Both taps use the handler of the same rendered button within one `act`, so the second arrives
  // before a new render could disable it.
  await act(() => [1, 2].forEach(() => yes.props.onClick({ nativeEvent: {} })));
  await settle();
  // Closing the system's dialog brings the app back to the foreground, one more occasion to
  // register while the first request is still open.
  await act(() => foregroundCoordinator.triggerForeground());
  await settle();
  expect(prompt()).not.toBeNull();

  await reply();
  expect(api.calls()).toEqual([REGISTER]);
  expect(wallet.get().gemBalance).toBe(150);
  expect(toast.mock.calls).toEqual([['success', { text1: '💎 +50 bonus gems!' }]]);
  expect(prompt()).toBeNull();
});

test('a yes whose registration was lost brings the bonus as soon as the server answers', async () => {
  expectConsoleError(/Failed to register FCM token/);
  api.answer({ [REGISTER]: unreachable });
  await trigger('match');
  await press(/Notify me/);
  expect([prompt(), wallet.get().gemBalance]).toEqual([null, 100]);

  api.answer({ [REGISTER]: BONUS });
  // The prompt has closed by now, so the refresh alone has to send the registration again. Its
  // reply lifts the balance from 100 to 150 and brings the toast.
  await act(() => foregroundCoordinator.triggerRefresh());
  await settle();
  expect(wallet.get().gemBalance).toBe(150);
  expect(toast.mock.calls).toEqual([['success', { text1: '💎 +50 bonus gems!' }]]);
});

// In the first row the reply claims a balance of 0, yet the wallet ends at 150, the figure of the
// state request. In the second row that request would also say 150, but after a refusal the wallet
// keeps its 100.
test.each([
  ['gave the gems in a reply that got lost', { gems_granted: 0, gem_balance: 0 }, 150],
  ['refuses', refusal(400), 100],
])('a server that %s closes it without a word', async (_, reply, gems) => {
  expectConsoleError(/Failed to register FCM token/);
  api.answer({ [REGISTER]: reply, 'GET /api/users/me/state': { gem_balance: 150 } });
  await trigger('match');
  await press(/Notify me/);
  expect([prompt(), wallet.get().gemBalance, toast.mock.calls]).toEqual([null, gems, []]);
});

test('after a no to the system only a great moment asks again, and leads to the settings', async () => {
  const openSettings = jest.spyOn(links, 'openAppSettings').mockResolvedValue();
  answerSystemWith('denied');
  await trigger('match');
  await press(/Notify me/);

  await trigger('message_sent', 'level_up');
  expect(title()).toBe("You've turned off notifications");
  expect(screen.queryByText(/bonus gems/)).toBeNull();
  await press(/Open Settings/);
  expect(openSettings).toHaveBeenCalled();
  // The one call comes from the first yes. The way to the settings opens no second dialog, and
  // with the permission denied no token is registered.
  expect(systemDialog).toHaveBeenCalledTimes(1);
  expect([prompt(), api.calls()]).toEqual([null, []]);
});

test('it waits for a sheet that the player has opened', async () => {
  await screen.rerender(<Tabs hasSheet />);
  await trigger('match');
  expect(prompt()).toBeNull();
  await screen.rerender(<Tabs />);
  await settle();
  expect(title()).toBe("Matched! Don't miss Mara");
});

test('it waits also for a sheet that is opened while the last prompt is leaving', async () => {
  // Another modal holds the coordinator's place, so the primer has to queue. The sheet opens
  // before that modal is dismissed, and so the place becomes free just when the sheet is in the
  // way.
  const lastPrompt = modalCoordinator.register(ModalId.WebNudge, () => {}, {});
  modalCoordinator.request(lastPrompt);
  await trigger('match');
  await screen.rerender(<Tabs hasSheet />);
  modalCoordinator.unregister(lastPrompt);
  modalCoordinator.notifyDismissed(lastPrompt);
  await settle();
  expect(prompt()).toBeNull();
  await screen.rerender(<Tabs />);
  await settle();
  expect(title()).toBe("Matched! Don't miss Mara");
});

test('the toast of a first message waits until the invitation not to miss it is answered', async () => {
  // `toastManager.show` is mocked here, but `toastHost` is real, so its current toast can be read.
  const shown = () => toastHost.get().toast?.text1;
  await trigger('match');
  toastHost.show({ type: 'notification', text1: 'Mara' });
  expect(shown()).toBeUndefined();
  await press(/Maybe later/);
  expect(shown()).toBe('Mara');
});

test('a dialog that fails is no refusal', async () => {
  expectConsoleError(/Failed to request notification permissions/);
  // The dialog rejects instead of answering, so the permission stays undetermined. If this counted
  // as a no, `message_sent` could not bring up its usual question afterwards.
  systemDialog.mockRejectedValue(new Error('No activity'));
  await trigger('match');
  await press(/Notify me/);
  await trigger('message_sent');
  expect(title()).toBe('Mara is typing...');
});

test('the first of two triggers asks, and the back button puts it off for this run', async () => {
  await trigger('message_sent', 'level_up');
  expect(title()).toBe('Mara is typing...');
  // `requestClose` is the event a modal gets from Android's back button. It counts as one
  // dismissal, after which even `level_up` doesn't ask.
  await fireEvent(screen.getByTestId('notification-primer'), 'requestClose');
  await trigger('level_up');
  expect(prompt()).toBeNull();
  expect(await getPromptState('anna')).toMatchObject({ dismissCount: 1 });
});

test('nobody has to wait for a slow server, and the bonus still arrives', async () => {
  const reply = holdRegistration();
  await trigger('match');
  await press(/Notify me/);
  // The yes has already been given, so this press only closes the prompt: the request goes on, and
  // the dismiss count stays at 0.
  await press(/Maybe later/);
  expect(prompt()).toBeNull();

  await reply();
  expect(wallet.get().gemBalance).toBe(150);
  expect(await getPromptState('anna')).toMatchObject({ dismissCount: 0 });
});

test('neither the question nor the bonus of one player reaches the next', async () => {
  const reply = holdRegistration();
  await trigger('match');
  await press(/Notify me/);
  // The account changes while the request of `anna` is open. Her late reply must leave the wallet
  // at 100 and show no toast.
  await player.become('bob');
  await reply();
  expect([prompt(), wallet.get().gemBalance, toast.mock.calls]).toEqual([null, 100, []]);
});
