/*
 * Plays dates through a rendered chat against a fake server and a fake clock, and checks what the
 * user sees, what they are told and what was asked of the server. A test first sets the state and
 * replies of `dates`, then calls open(), since the first reads happen on opening, and then taps
 * and lets time pass. Replies given together for one call are used in their order, which is how a
 * failure is followed by a success. `dates` is new for each test, but the spies, the bell, the
 * modal and the navigation ref are shared, so a test has to put back what it changes there.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ReactNode } from 'react';
import { Alert, AppState, Keyboard, type AppStateStatus } from 'react-native';

import { StorageService } from '@/api/storage';
import { MessagesProvider } from '@/chat/MessagesProvider';
import { foregroundCoordinator } from '@/core/foreground';
import { modalCoordinator } from '@/core/modalCoordinator';
import { ModalId } from '@/core/modalIds';
import { navigationRef } from '@/core/navigation';
import { Store, useStore } from '@/core/Store';
import { NotificationPrimerProvider } from '@/notifications/NotificationPrimerProvider';
import { drawFewFrames, pass } from '@/testing/clock';
import { lateReply, refusal } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { providers } from '@/testing/providers';
import { Text } from '@/ui/Text';
import { toastHost } from '@/ui/toastHost';
import { ModalToastLayer } from '@/ui/ToastLayer';
import { CelebrationProvider, useCelebrationQueue } from '@/wallet/CelebrationProvider';
import type { Gains } from '@/wallet/types';

import {
  DateBody,
  DateCards,
  DateFlowProvider,
  DateModals,
  useDateFlow,
  useDateGate,
  useDateRequest,
  useDateTyping,
} from './DateFlow';
import {
  COMPLETION,
  ENDING,
  FakeDates,
  GENERATING,
  MIA,
  PICNIC,
  READY,
  scene,
  setOnline,
} from './flow/fakeDates';
import { getDateRequestState } from './requestState';

const Stack = createNativeStackNavigator();
const alert = jest.spyOn(Alert, 'alert');
const toast = jest.spyOn(toastHost, 'show').mockImplementation(() => {});
/**
 * Active but not yet entered: it shows as a card to accept, where PICNIC itself opens the reader.
 */
const OFFERED = { ...PICNIC, has_entered: false };
const modal = modalCoordinator.register(ModalId.ConnectionError, () => {});
/**
 * Kept outside React so that a row of a test table can open and close it.
 */
const bell = new Store({ isOpen: false });
// Before a test clears it.
const turnApp = jest.mocked(AppState.addEventListener).mock.calls[0]?.[1] as (
  state: AppStateStatus,
) => void;

let dates: FakeDates;

function ChatScreen() {
  const { showCelebration } = useCelebrationQueue();
  // The flow reports what a date brought through its host. Without this link a new level would
  // never reach the celebration queue.
  const gained = ({ level_up }: Gains) =>
    level_up && showCelebration(level_up, '', '#E91E63', new Date(), 'mia');
  return (
    <DateFlowProvider flow={useDateFlow(MIA, { ...dates.host, gained })}>
      <DateBody>
        <Chat />
      </DateBody>
      <DateModals />
      <ModalToastLayer isOpen={useStore(bell, (state) => state.isOpen)} />
    </DateFlowProvider>
  );
}

/**
 * Puts the results of the hooks on the screen as plain text, where tests can read them. It sits
 * inside DateBody, so its composer is gone while the reader is shown.
 */
function Chat() {
  const [isDelivering, setIsDelivering] = useState(false);
  // enterable is asked first below, so a chat that is blocked because a date can be entered reads
  // as 'enter' and not as 'closed'.
  const { blocked, enterable } = useDateGate();
  const request = useDateRequest();
  // An empty caption still draws the dots, and null draws none. The tests see the difference as ''
  // against undefined.
  const caption = useDateTyping();
  return (
    <>
      <DateCards isDelivering={isDelivering} />
      {caption !== null && <Text testID="dots">{caption}</Text>}
      <Text testID="composer">{enterable ? 'enter' : blocked ? 'closed' : 'open'}</Text>
      <Text onPress={() => request.onRequestDate()}>Ask</Text>
      <Text testID="offer">{getDateRequestState(request.dateStatus)}</Text>
      <Text onPress={() => setIsDelivering(true)}>Deliver</Text>
    </>
  );
}

const App = ({ children }: { children: ReactNode }) => (
  <MessagesProvider>
    <CelebrationProvider>
      <NotificationPrimerProvider>
        <NavigationContainer ref={navigationRef}>{children}</NavigationContainer>
      </NotificationPrimerProvider>
    </CelebrationProvider>
  </MessagesProvider>
);

async function open() {
  await render(
    <Stack.Navigator>
      <Stack.Screen name="Chat" component={ChatScreen} />
      <Stack.Screen name="Settings">{() => null}</Stack.Screen>
    </Stack.Navigator>,
    providers({ queryClient: dates.cache, wallet: dates.wallet, inner: App }),
  );
  // Lets the replies to the first reads arrive, so that a test starts from a settled chat.
  await pass(100);
}

async function tap(target: string | ReturnType<typeof screen.getByText>, thenMs = 100) {
  await fireEvent.press(typeof target === 'string' ? screen.getByText(target) : target);
  await pass(thenMs);
}

/**
 * Presses a button of the latest alert by its label, through the arguments of the spy. If no
 * button has that label the call throws, so a wrong label fails the test. The second that follows
 * leaves room for the repeated request.
 */
async function answerAlert(label: string) {
  const button = alert.mock.lastCall?.[2]?.find(({ text }) => text === label);
  await act(() => button!.onPress?.());
  await pass(1000);
}

const composer = () => screen.queryByTestId('composer')?.children.join('');
const caption = () => screen.queryByTestId('dots')?.children.join('');
const toasts = () => toast.mock.calls.map(([{ text1, text2 }]) => `${text1} | ${text2}`);

beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
  // Clearing forgets the calls of the test before but keeps the spies, and with them the toast's
  // empty implementation.
  alert.mockClear();
  toast.mockClear();
  dates = new FakeDates();
  dates.api.answer({
    'GET /api/matches': { chats: [] },
    'GET /api/matches/m/date/7/selfies': { selfies: [] },
  });
});

afterEach(async () => {
  // The coordinator outlives a test: let it finish with this one's modal.
  await cleanup();
  await pass(2000);
});

test('the chat waits with the user from a request to the first scene', async () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  // Replies that are held back until sent, so that the states in between can be looked at.
  const [answer, entry] = [lateReply(), lateReply()];
  dates.on('request', answer.reply);
  dates.on('enter', unreachable, entry.reply);
  await open();
  expect([composer(), caption()]).toEqual(['open', undefined]);

  await tap('Ask');
  // The request is out and unanswered: dots, but no words yet.
  expect(caption()).toBe('');
  // Set before the answer is sent, so that a read that follows the acceptance finds a date in the
  // making.
  dates.pending = GENERATING;
  answer.send({ accepted: true, gems_charged: 50, pending_date_status: 1, date_instance_id: 7 });
  await pass(100);
  expect([composer(), caption()]).toEqual(['closed', 'planning a date…']);
  expect(dismiss).toHaveBeenCalled();
  // Long enough for the rotating caption to have moved on from its first text.
  await pass(10_000);
  expect(caption()).toBe('imagining where to take you…');
  // While offline the notice takes the place of the caption, as the date can't be seen to
  // progress.
  await act(() => setOnline(false));
  expect(caption()).toBe('waiting for connection…');

  dates.pending = READY;
  await pass(1600);
  expect([composer(), caption()]).toEqual(['enter', undefined]);
  expect(screen.getByText('Tap to start your adventure')).toBeOnTheScreen();
  await tap('Enter Date');
  // The first toast gets its amount from gems_charged, 50. The second comes from the unreachable
  // entry, after which the card must still be there to tap again.
  expect(toasts()).toEqual([
    'Date Accepted! | -50 gems',
    'Failed to Enter Date | Something went wrong. Please try again.',
  ]);

  await tap('Enter Date');
  // The second entry is still unanswered here, so the button has to be gone: it must not be
  // possible to enter twice.
  expect(screen.getByText('Preparing your date...')).toBeOnTheScreen();
  expect(screen.queryByText('Enter Date')).toBeNull();
  entry.send(dates.enter());
  await pass(100);
  // The composer is undefined because the reader now stands where the chat was.
  expect([composer(), screen.queryByText('Line 0')]).toEqual([undefined, expect.anything()]);
});

// A free date and a refusal by mood pass without a toast. 'toString' is a name that every plain
// object inherits, so a careless lookup by reason would find a function; it must get the general
// text like any unknown reason. For a failed request the server's own detail is shown.
test.each([
  [{ accepted: true, gems_charged: 0 }, []],
  [{ accepted: false, rejection_reason: 'mood' }, []],
  [
    { accepted: false, rejection_reason: 'cooldown' },
    ['Date Unavailable | Need more conversation first'],
  ],
  [
    { accepted: false, rejection_reason: 'toString' },
    ['Date Unavailable | Unable to request date right now'],
  ],
  [refusal(402, { detail: 'Too few gems.' }), ['Date Request Failed | Too few gems.']],
])('%#: what the user is told of a request', async (reply, told) => {
  dates.on('request', reply);
  await open();
  await tap('Ask');
  expect([toasts(), composer(), caption()]).toEqual([told, 'open', undefined]);
});

test('a date is not offered for gems that were spent since its status was read', async () => {
  dates.on('status', { ...dates.status(), gem_cost: 50, user_gem_balance: 100 });
  await open();
  const offers: unknown[] = [];
  // The price is 50, so a balance of 49 is too little and 50 just enough. A wallet that has not
  // loaded counts as unlimited, so its 0 does not block the offer.
  for (const state of [
    {},
    { gemBalance: 49 },
    { gemBalance: 50 },
    { gemBalance: 0, hasLoaded: false },
  ]) {
    await dates.wallet.become(state);
    offers.push(screen.getByTestId('offer').children[0]);
  }
  expect(offers).toEqual(['eligible', 'insufficient_gems', 'eligible', 'eligible']);
  // The offer changed with the wallet alone; the status was not read again.
  expect(dates.secondsOf('status')).toHaveLength(1);
});

test('a date that got ready while the app was away can be skipped, after a question', async () => {
  // The second reply is a function, so the pending date disappears when the skip is asked for and
  // not already during setup.
  dates.on('skip', refusal(409, { detail: 'Not now.' }), () => {
    dates.pending = { has_pending_date: false };
    return { success: true };
  });
  await open();
  dates.pending = { ...GENERATING, status: 'ready' };
  // Coming to the foreground is what makes the flow read again and find the date ready.
  await act(() => foregroundCoordinator.triggerForeground());
  await pass(100);
  expect(screen.getByText('Date with Mia')).toBeOnTheScreen();
  expect(screen.getByText('Mia planned a date for you')).toBeOnTheScreen();

  await tap('Skip');
  // The first confirmation is refused and leaves the question open, so the same button can be
  // pressed once more.
  await tap(screen.getByTestId('skip-date-confirm-modal-skip-button'));
  await tap(screen.getByTestId('skip-date-confirm-modal-skip-button'));
  expect(toasts()).toEqual(['Skip Failed | Not now.', 'Date Skipped | Mia responded']);
  expect([composer(), screen.queryByText(/Skip/)]).toEqual(['open', null]);
});

test('an offered date stands in the place of a ready one, and waits for replies', async () => {
  // Both kinds are there at once. The active date wins: its card is shown, and the ready one's
  // Skip is not.
  Object.assign(dates, { active: OFFERED, pending: { ...READY, date_instance_id: 8 } });
  await open();
  expect(screen.getByLabelText('Date offer: Picnic with Mia')).toBeOnTheScreen();
  expect([composer(), screen.queryByText('Skip')]).toEqual(['enter', null]);
  await pass(1000);
  expect(screen.getByTestId('notification-primer-content')).toHaveTextContent(/Mia/);

  // While a reply is still being delivered, the card must not offer entry.
  await tap('Deliver');
  expect(screen.queryByText('Enter Date')).toBeNull();
});

test('every failure on the way through a date offers another try', async () => {
  dates.active = OFFERED;
  // Each call is refused once and then answered, so each step shows its alert and gets through on
  // the second try. The scene without choices is what brings up the Finish button.
  dates.on('enter', refusal(409, { detail: 'Closed.' }), dates.enter);
  dates.on('response', refusal(409), { status: 'ready', scene: scene(1, { choices: [] }) });
  dates.on('complete', refusal(409), dates.complete);
  await open();

  await tap('Enter Date');
  await answerAlert('Try Again');
  await tap('Bow');
  await answerAlert('Retry');
  await tap('Finish Date');
  await answerAlert('Try Again');

  // Just the last line of each message is compared, which holds the server's detail or the
  // question about trying again.
  expect(alert.mock.calls.map(([title, message]) => [title, message?.split('\n').at(-1)])).toEqual([
    ['Date Loading Error', 'Closed.'],
    ['Choice Submission Error', 'Would you like to try submitting this choice again?'],
    ['Date Completion Error', 'Would you like to try finishing the date again?'],
  ]);
  // The second attempt must repeat the same choice for the same turn.
  expect(dates.askedFor('response')[1]?.body).toEqual({ choice_id: 'b', turn_number: 0 });
  expect(dates.askedFor('complete')).toHaveLength(2);
});

test.each([
  { call: 'skip', held: { pending: READY }, taps: ['Skip date', 'Skip date'] },
  { call: 'response', held: { active: PICNIC }, taps: ['Bow'] },
] as const)('a $call that the end of the session cuts off tells of no failure', async (row) => {
  Object.assign(dates, row.held);
  const late = lateReply();
  dates.on(row.call, late.reply);
  await open();
  await pass(1000);
  // The last match is the newest on the screen: in the skip row the first tap hits the card and
  // the second the button of the question above it.
  for (const name of row.taps) await tap(screen.getAllByRole('button', { name }).at(-1)!);
  expect(dates.askedFor(row.call)).toHaveLength(1);

  // The reply is still held back at this point, so logging out is what ends the call. Ten seconds
  // later there must be no toast, no alert and no second attempt.
  await act(() => StorageService.clearAuth('logout'));
  await pass(10_000);
  expect([toasts(), alert.mock.calls]).toEqual([[], []]);
  expect(dates.askedFor(row.call)).toHaveLength(1);
});

test('details that can’t be read are read again by a button', async () => {
  dates.active = PICNIC;
  dates.on('details', unreachable, unreachable, dates.details);
  await open();
  expect(screen.getByText('Loading date details...')).toBeOnTheScreen();
  await pass(2000);
  await tap(screen.getByTestId('date-resume-retry'));
  expect(screen.getByText('Line 0')).toBeOnTheScreen();
});

// Each row has a way to leave, a way back and the time in between, a minute if none is given. The
// last row leaves nothing and waits 0 ms; it just comes to the foreground.
test.each<[string, () => void, () => void, number?]>([
  ['another screen', () => navigationRef.navigate('Settings'), () => navigationRef.goBack()],
  ['a modal', () => modalCoordinator.request(modal), () => modalCoordinator.release(modal)],
  ['the open bell', () => bell.set({ isOpen: true }), () => bell.set({ isOpen: false })],
  ['a notice that Retry ends', () => {}, () => foregroundCoordinator.triggerForeground(), 0],
])('last words have their time, of which %s takes none', async (_, leave, back, ms = 60_000) => {
  dates.active = PICNIC;
  dates.scenes = [{ ...ENDING, narrative: 'You walk home.' }];
  await open();
  await pass(60_000);
  await tap(screen.getByTestId('date-scene-tap-area'), 2000);
  await act(leave);
  // A minute would be far more than the reading time if it counted. Two seconds after the return
  // the words must still stand and nothing be completed; three more seconds must complete the date
  // exactly once.
  await pass(ms);
  await act(back);
  await pass(2000);
  expect([dates.askedFor('complete'), screen.queryByText('Line 1')]).toEqual([
    [],
    expect.anything(),
  ]);
  await pass(3000);
  expect(dates.askedFor('complete')).toHaveLength(1);
});

test('last words that outlast the lit screen are read over several unlockings', async () => {
  dates.active = PICNIC;
  // Made long enough to need 19 seconds of reading, so that two lit spells of 9 seconds don't
  // finish it.
  const for19Seconds = 'x'.repeat(340);
  dates.scenes = [{ ...ENDING, character_dialogue: for19Seconds }];
  await open();
  for (let times = 0; times < 2; times++) {
    // Nine seconds lit, then a minute in the background, twice. Only the 18 lit seconds may count
    // towards the 19.
    await pass(9000);
    await act(() => turnApp('background'));
    await pass(60_000);
    await act(() => turnApp('active'));
  }
  // One second is left, too short to find the place again.
  await pass(1900);
  // The wait after an unlocking has a floor of about two seconds: nothing at 1.9 seconds, though
  // one would have used up the rest, and completion by 2.1.
  expect(dates.askedFor('complete')).toEqual([]);
  await pass(200);
  expect(dates.askedFor('complete')).toHaveLength(1);
});

test('a new level is celebrated before the ending shows, which leads back to the chat', async () => {
  dates.active = PICNIC;
  dates.scenes = [ENDING];
  const level_up = { previous_level: 2, new_level: 3 };
  // level_up comes last so that it holds against the values spread before it.
  dates.on('complete', () => ({ ...dates.complete(), ...COMPLETION, level_up }));
  await open();
  await pass(3000);
  // No native modal exists here to report that it has been shown, so the test fires the event
  // itself.
  await fireEvent(screen.getByTestId('level-up-celebration'), 'show');
  await pass(5000);
  // Even five seconds later the ending must hold back, until the celebration has been claimed.
  expect(screen.queryByText('Perfect Date!')).toBeNull();

  await tap(screen.getByTestId('level-up-claim-button'), 1000);
  await pass(1000);
  expect([composer(), screen.queryByText('Perfect Date!')]).toEqual([undefined, expect.anything()]);
  await tap('Return to Chat');
  expect(composer()).toBe('open');
});

test('an ending that could not be completed leaves a way out of the reader', async () => {
  dates.active = PICNIC;
  dates.scenes = [ENDING];
  dates.on('complete', refusal(409), dates.complete);
  await open();
  await pass(3000);
  // The alert about the refusal stays unanswered. The reader's own buttons have to lead to the
  // second attempt and out.
  await tap('Continue', 1000);
  await tap('Finish Date', 1000);
  await pass(500);
  await tap('Return to Chat');
  expect(composer()).toBe('open');
});

test('an ending that can’t be drawn completes its date all the same', async () => {
  // The narrative below is a number, which has no trim, so drawing the scene throws. The error is
  // announced first because it is part of the test.
  expectConsoleError(/trim is not a function/);
  dates.active = PICNIC;
  dates.scenes = [{ ...ENDING, narrative: 7 as never }];
  await open();
  await tap('Return to Chat');
  expect(composer()).toBe('open');
});
