/*
 * Renders voice notes with a fake server, purse and sound system, and follows them from the price
 * to the sound. The tests press buttons, let faked time pass and then compare requests, gem
 * balance, audible sounds and what is on screen. The player, wallet and server are made anew
 * before each test, while the host callbacks are shared and merely cleared. Much of it concerns
 * replies that come late, get lost or arrive after the bubble has gone.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { Alert, StyleSheet } from 'react-native';

import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import { modalCoordinator } from '@/core/modalCoordinator';
import { drawFewFrames, pass } from '@/testing/clock';
import { lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { providers } from '@/testing/providers';
import type { TestWallet } from '@/testing/TestWallet';
import { COLORS } from '@/ui/colors';
import { toastHost } from '@/ui/toastHost';

import { fakeMessage } from '../bubbles/fakeMessage';
import type { ChatMessage, MessageContents } from '../types';

import { fakePurse } from './fakePurse';
import { fakeSounds } from './fakeSounds';
import { VoiceMessage } from './VoiceMessage';
import { VoicePlayer } from './VoicePlayer';

const UNLOCK = 'POST /api/matches/m/chat/unlock_voice_message/7';
const READ = 'GET /api/matches/m/chat/messages';
const READY = { voice_status: 'ready', audio_url: 'note.mp3' } as const;

/**
 * At a price of 30 gems and 75.6 seconds, which the clock shows as 1:15. Contents given by a test
 * win over these.
 */
const note = (contents: MessageContents = {}, more?: Partial<ChatMessage>) =>
  fakeMessage('audio', { text: 'Fog!', gem_cost: 30, duration_seconds: 75.6, ...contents }, more);

let api: FakeApi;
let sounds: ReturnType<typeof fakeSounds>;
let player: VoicePlayer;
let wallet: TestWallet;
const host = { onMessageUpdated: jest.fn(), onGoToStore: jest.fn() };

const bubble = (message: ChatMessage) => (
  <VoiceMessage {...host} message={message} characterName="Mara" audioPlayback={player} />
);
const show = (message: ChatMessage) => render(bubble(message), providers({ wallet }));
/**
 * The short wait after the press lets replies that are ready at once reach the bubble, yet stays
 * far below the poll's 3 seconds.
 */
async function press(name: string | RegExp) {
  await fireEvent.press(screen.getByRole('button', { name }));
  await pass(10);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  drawFewFrames();
  ({ api, wallet } = fakePurse());
  // The usual reply to an unlock; tests that need a late, refused or lost one replace it.
  api.answer({ [UNLOCK]: { ...note({ voice_status: 'generating' }), gem_balance: 70 } });
  sounds = fakeSounds();
  player = new VoicePlayer();
  player.open();
});
// Time runs on before the mocks are restored, so that work still waiting ends within its own test.
afterEach(async () => {
  await pass(5000);
  jest.restoreAllMocks();
});

// The reply is held back, so the second press comes while the first request is still out and must
// not send another.
test('an unlocked note is paid for once, waited for, and starts by itself', async () => {
  const late = lateReply();
  api.answer({ [UNLOCK]: late.reply, [READ]: { messages: [note(READY)] } });
  await show(note());
  await press('Unlock voice message for 30 gems');
  await press('Unlock voice message for 30 gems');
  late.send({ ...note({ voice_status: 'generating' }), gem_balance: 65 });
  await pass(10);
  // 65 differs from the usual reply's 70, which shows that the wallet takes over the server's
  // figure.
  expect(wallet.get().gemBalance).toBe(65);

  // The list's copy lags behind.
  await screen.rerender(bubble(note()));
  // The stale copy has no status and would bring the price back; it is refused because the held
  // note is already generating.
  expect(screen.queryByRole('button', { name: /Unlock/ })).toBeNull();
  await pass(20_000);
  // One read in 20 seconds: it finds the note ready, and that ends the poll.
  expect(api.calls()).toEqual([UNLOCK, READ]);
  // Message 7 is asked for as the one message between 6 and 8.
  expect(api.asked[1]?.query).toEqual({
    limit: '1',
    after_message_id: '6',
    before_message_id: '8',
  });
  expect(host.onMessageUpdated).toHaveBeenLastCalledWith(note(READY));
  expect(sounds.audible()).toEqual(['note.mp3']);
});

// Sound starts by itself just when the bubble's own poll has found the end. Here the list brings
// it, so 10 seconds pass in silence.
test('a note that the list brings ready waits for a press', async () => {
  await show(note({ voice_status: 'generating' }));
  await screen.rerender(bubble(note(READY)));
  await pass(10_000);
  expect(sounds.audible()).toEqual([]);
  await press('Play voice message');
  expect(sounds.audible()).toEqual(['note.mp3']);
});

test('the reply to an unlock counts although its bubble has scrolled away', async () => {
  const late = lateReply();
  api.answer({ [UNLOCK]: late.reply });
  await show(note());
  await press(/Unlock/);
  await screen.unmount();
  late.send({ ...note({ voice_status: 'generating' }), gem_balance: 70 });
  await pass(10_000);
  expect(wallet.get().gemBalance).toBe(70);
  expect(host.onMessageUpdated).toHaveBeenCalledWith(note({ voice_status: 'generating' }));
  // The late reply makes the note a generating one, but a bubble that has gone doesn't poll, so no
  // read follows.
  expect(api.calls()).toEqual([UNLOCK]);
});

// Both ends give the gems back, but they look different: a failed note can't be bought again and
// says so in a toast, while a rejected one returns to its price.
test.each([
  { voice_status: 'failed', shows: 'Voice note unavailable', toast: 'Voice Generation Failed' },
  { voice_status: 'rejected', shows: '30💎', toast: undefined },
] as const)('a note that ends $voice_status shows its refund', async (end) => {
  api.answer({ [READ]: { messages: [note({ voice_status: end.voice_status })] } });
  await show(note());
  await press(/Unlock/);
  expect(wallet.get().gemBalance).toBe(70);
  // Just past the first read, which comes 3 seconds after the note began to be made. The 30 gems
  // then lift the balance from 70 to 100.
  await pass(3100);
  expect(wallet.get().gemBalance).toBe(100);
  expect(screen.getByText(end.shows)).toBeOnTheScreen();
  expect(toastHost.get().toast?.text1).toBe(end.toast);
});

// Registering with the coordinator is the sign of a mounted modal. It must not happen for a row
// that is merely shown, and with 10 gems against a price of 30 no request may go out.
test('too few gems bring the way to the store, which a row doesn’t mount before', async () => {
  const register = jest.spyOn(modalCoordinator, 'register');
  await wallet.become({ gemBalance: 10 });
  await show(note());
  expect(register).not.toHaveBeenCalled();
  await press(/Unlock/);
  expect(screen.getByText(/need 30 gems to unlock this voice note. You have 10/)).toBeOnTheScreen();
  await press(/store/);
  expect(host.onGoToStore).toHaveBeenCalled();
  expect(api.calls()).toEqual([]);
});

// Two alerts prove that the button works again after the first refusal. The host hears nothing,
// since the note hasn't changed.
test('a refused unlock says why, and can be tried again', async () => {
  const alert = jest.spyOn(Alert, 'alert');
  api.answer({ [UNLOCK]: refusal(409, { detail: 'Not now.' }) });
  await show(note());
  await press(/Unlock/);
  await press(/Unlock/);
  expect(alert.mock.calls.map(([, text]) => text)).toEqual(['Not now.', 'Not now.']);
  expect(host.onMessageUpdated).not.toHaveBeenCalled();
});

// The balance on the device can't be relied on after these answers, so it is replaced by the
// server's, here 7.
test.each([402, 504])('after an unlock that ends in %i the wallet is read anew', async (status) => {
  api.answer({ [UNLOCK]: refusal(status), 'GET /api/users/me/state': { gem_balance: 7 } });
  await show(note());
  await press(/Unlock/);
  expect(wallet.get().gemBalance).toBe(7);
});

// The gateway's 504 leaves open whether the unlock went through, so the stored note decides. If
// its status has moved on from 'pending_payment', the unlock counts and no alert appears; if it is
// the same, the user is told and can pay again.
test.each([
  { stored: 'generating', alerts: 0, isLocked: false },
  { stored: 'pending_payment', alerts: 1, isLocked: true },
] as const)('without a reply to the unlock, a note stored as $stored counts', async (end) => {
  const alert = jest.spyOn(Alert, 'alert');
  api.answer({
    [UNLOCK]: refusal(504),
    [READ]: { messages: [note({ voice_status: end.stored })] },
    'GET /api/users/me/state': { gem_balance: 70 },
  });
  await show(note({ voice_status: 'pending_payment' }));
  await press(/Unlock/);
  await pass(1000);
  expect(alert).toHaveBeenCalledTimes(end.alerts);
  expect(screen.queryByRole('button', { name: /Unlock/ }) !== null).toBe(end.isLocked);
  expect(wallet.get().gemBalance).toBe(70);
});

// Unlock, message and wallet are all out of reach, so the outcome stays unknown for a while.
// Neither a later press nor a newly mounted bubble may send a second unlock in that time. Once the
// server answers, the stored note settles the matter.
test('an unlock in a tunnel shows once the server answers again, and is not paid for twice', async () => {
  expectConsoleError(/attempt 1/, /attempt 2/, /attempt 3/);
  const everything = [UNLOCK, READ, 'GET /api/users/me/state'];
  api.answer(Object.fromEntries(everything.map((route) => [route, unreachable])));
  await show(note());
  await press(/Unlock/);
  await pass(10_000);
  await press(/Unlock/);
  await screen.unmount();
  await show(note());
  await press(/Unlock/);
  api.answer({
    [READ]: { messages: [note({ voice_status: 'generating' })] },
    'GET /api/users/me/state': { gem_balance: 70 },
  });
  await pass(3000);
  expect(screen.queryByRole('button', { name: /Unlock/ })).toBeNull();
  expect(wallet.get().gemBalance).toBe(70);
  expect(api.askedFor(UNLOCK)).toHaveLength(1);
});

// The pending unlock outlives its bubble: a new bubble for the same message shows the button
// disabled. After the sign-out even a refusal raises no alert, as it belongs to a session that has
// ended.
test('an unlock under way is found again after leaving, and ends unheard at a sign-out', async () => {
  const alert = jest.spyOn(Alert, 'alert');
  const late = lateReply();
  api.answer({ [UNLOCK]: late.reply });
  await show(note());
  await press(/Unlock/);
  await screen.unmount();
  await show(note());
  expect(screen.getByRole('button', { name: /Unlock/ })).toBeDisabled();

  await screen.unmount();
  await StorageService.clearAuth('logout');
  late.send(refusal(500));
  await pass(1000);
  expect(alert).not.toHaveBeenCalled();
  expect(api.calls()).toEqual([UNLOCK]);
});

// A conditional request would get a 304 without a body, and so no new address. The file name
// carries the count of requests so far, which tells a fresh answer from an earlier one.
test('an expired address is read anew, even from a server that calls the message unchanged', async () => {
  api.answer({
    [READ]: ({ headers }) =>
      headers.has('If-None-Match')
        ? new Response(null, { status: 304 })
        : Response.json(
            { messages: [note({ ...READY, audio_url: `signed-${api.asked.length}.mp3` })] },
            { headers: { ETag: 'same' } },
          ),
  });
  // A first read, which gives the client an ETag that it could send back with the next one. The
  // refresh is therefore the second request and has to yield signed-2.mp3.
  await APIService.fetchSingleMessage('m', 7);
  await show(note(READY));
  await press('Play voice message');
  sounds.last().report({ error: '403' });
  await pass(10);
  expect(sounds.audible()).toEqual(['signed-2.mp3']);
  expect(host.onMessageUpdated).toHaveBeenCalledWith(note({ ...READY, audio_url: 'signed-2.mp3' }));
});

// The profilers record which of the two bubbles is drawn, so a report that concerns note 7 must
// leave note 8 out.
test('a playing note moves its own bars and clock, and draws no other bubble', async () => {
  const drawn = jest.fn();
  const bubbles = [7, 8].map((message_id) => (
    <Profiler key={message_id} id={String(message_id)} onRender={(id) => drawn(id)}>
      {bubble(note(READY, { message_id }))}
    </Profiler>
  ));
  await render(<>{bubbles}</>, providers({ wallet }));
  // Counts the bars in the primary colour for each waveform, in the order of the bubbles.
  const litBars = () =>
    screen
      .getAllByTestId('voice-waveform')
      .map(
        ({ children }) =>
          children.filter(
            (bar) =>
              typeof bar !== 'string' &&
              StyleSheet.flatten(bar.props.style).backgroundColor === COLORS.primary,
          ).length,
      );
  const clocks = () => screen.getAllByText(/^\d:\d\d$/).map(({ children }) => children[0]);
  const play = (at: number) => act(() => fireEvent.press(screen.getAllByLabelText(/voice/)[at]!));

  await play(0);
  drawn.mockClear();
  for (const currentTime of [21.1, 21.2, 21.3]) {
    await act(() => sounds.last().report({ currentTime, duration: 80 }));
  }
  // Three reports, one draw: they share the second 0:21 and the number of lit bars. Of 40 bars,
  // 21.1 of 80 seconds makes 10.55 and 21.3 makes 10.65, shown as 11 both times.
  expect(drawn.mock.calls).toEqual([['7']]);
  expect([litBars(), clocks()]).toEqual([
    [11, 0],
    ['0:21', '1:15'],
  ]);

  // The second press pauses. The bars stay where they were, while the clock goes from the position
  // to the length, now the 80 seconds that the sound reported.
  await play(0);
  await act(() => sounds.last().report({ currentTime: 21.3 }));
  expect([litBars(), clocks()]).toEqual([
    [11, 0],
    ['1:20', '1:15'],
  ]);

  // Starting note 8 takes the player's state away from note 7, which falls back to no lit bars and
  // the 1:15 of its message.
  await play(1);
  expect([litBars(), clocks()]).toEqual([
    [0, 0],
    ['1:15', '0:00'],
  ]);
});

// The empty emoji is dropped, and equal ones are not merged, hence two hearts from three
// reactions. They stay hidden until the note is ready, and closing the transcript hides them
// again.
test('the transcript can be read before paying; reactions show beside it once the note is ready', async () => {
  const received_reactions = [{ emoji: '❤️' }, { emoji: '' }, { emoji: '❤️' }];
  await show(note({}, { received_reactions }));
  expect(screen.queryByText('Fog!')).toBeNull();
  await press('Show transcript');
  expect(screen.getByText('Fog!')).toBeOnTheScreen();
  expect(screen.queryByText(/❤️/)).toBeNull();

  await screen.rerender(bubble(note(READY, { received_reactions })));
  expect(screen.getByText('❤️ ❤️')).toBeOnTheScreen();
  await press('Hide transcript');
  expect(screen.queryByText(/❤️|Fog/)).toBeNull();
});
