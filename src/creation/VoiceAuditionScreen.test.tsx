/*
 * Drives the voice picker as a player would, with fake players in place of sound and canned
 * replies in place of the server. Tests show the screen, press elements by test ID, and then
 * compare which samples are held, which card shows as playing and what was sent. Time runs on fake
 * timers and is moved on after rendering and after each press, so that work started by one step
 * can finish before the next is judged. The `players` list is emptied before each test, and its
 * order is the order in which samples were opened.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { audio } from '@/platform/audio';
import type { SoundStatus } from '@/platform/audio.types';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import { ensureAmbientAudioMode } from '@/ui/audioMode';
import { COLORS } from '@/ui/colors';

import type { CreationDraft } from './types';
import { VoiceAuditionScreen } from './VoiceAuditionScreen';

const STATE = 'GET /api/v1/character-creation/drafts/d1/state';
const SELECT = 'POST /api/v1/character-creation/drafts/d1/voice/select';

const DRAFT: CreationDraft = {
  draft_id: 'd1',
  status: 'voice_review',
  voice_candidates: ['a', 'b', 'c'].map((id) => ({ voice_id: id, sample_audio_url: id })),
};

/** Unlike a real one it goes on reporting after its release. */
class FakePlayer {
  /**
   * Changed only by `play` and `pause`, so it tells what the screen last asked for, whatever
   * `report` claims.
   */
  playing = false;
  isReleased = false;
  private listener?: (status: SoundStatus) => void;

  constructor(readonly source: unknown) {}

  play = () => void (this.playing = true);
  pause = () => void (this.playing = false);
  seekTo = async () => {};
  release = () => void (this.isReleased = true);
  /**
   * The returned unsubscribe does nothing, so late reports still reach the listener and the screen
   * has to ignore them by itself.
   */
  onStatus = (listener: (status: SoundStatus) => void) => {
    this.listener = listener;
    return () => {};
  };
  /**
   * Fills in a sample playing at 0 of 100, so a test names only what differs and `currentTime`
   * reads as a percentage.
   */
  report = (status: Partial<SoundStatus>) =>
    act(() =>
      this.listener?.({
        playing: true,
        currentTime: 0,
        duration: 100,
        didJustFinish: false,
        error: null,
        ...status,
      }),
    );
}

let players: FakePlayer[];
/**
 * Sources whose players were not released yet, oldest first. More than one entry would mean that
 * two samples are held at once.
 */
const held = () => players.filter(({ isReleased }) => !isReleased).map(({ source }) => source);

const onVoiceSelected = jest.fn();
const part = (name: string) => screen.getByTestId(`voices-${name}`);
const playing = () =>
  screen.queryAllByLabelText('Pause voice sample').map(({ props }) => props.testID);

/**
 * Progress is read from the colour of the bars. Children may also be plain strings, which have no
 * style and are skipped.
 */
const filledBars = (card: number) =>
  within(part(`card-${card}`))
    .getByTestId('voice-waveform')
    .children.filter(
      (bar) =>
        typeof bar !== 'string' &&
        StyleSheet.flatten(bar.props.style).backgroundColor === COLORS.primary,
    ).length;

async function show(initialState = DRAFT): Promise<void> {
  await render(
    <VoiceAuditionScreen
      draftId="d1"
      name="Wren"
      initialState={initialState}
      onVoiceSelected={onVoiceSelected}
      testID="voices"
    />,
    providers(),
  );
  await pass(50);
}

async function press(name: string): Promise<void> {
  await fireEvent.press(part(name));
  await pass(50);
}

beforeEach(() => {
  jest.useFakeTimers();
  // Forgets earlier calls, so the count of `onVoiceSelected` starts from zero in each test.
  jest.clearAllMocks();
  jest.spyOn(logger, 'error').mockImplementation();
  players = [];
  jest.spyOn(audio, 'createPlayer').mockImplementation((source) => {
    const player = new FakePlayer(source);
    players.push(player);
    return player;
  });
});

test('one sample plays at a time, and a released player changes nothing any more', async () => {
  await show();
  await press('play-0');
  await press('play-1');
  await players[1]!.report({ currentTime: 51 });
  // The first player was let go when the second card was pressed, so its 90 must neither fill card
  // 0 nor take the playing mark from card 1.
  await players[0]!.report({ currentTime: 90 });
  expect([held(), playing(), filledBars(0), filledBars(1)]).toEqual([
    ['b'],
    ['voices-play-1'],
    0,
    17,
  ]);

  await press('play-1');
  expect([players[1]!.playing, playing()]).toEqual([false, []]);
  await press('play-1');
  // Playing the card again opened a third player, so this end comes from a stale one: card 1 goes
  // on playing, with no bars filled.
  await players[1]!.report({ didJustFinish: true });
  expect([players.length, held(), playing(), filledBars(1)]).toEqual([
    3,
    ['b'],
    ['voices-play-1'],
    0,
  ]);

  await players[2]!.report({ didJustFinish: true, currentTime: 100 });
  expect(playing()).toEqual([]);
  await screen.unmount();
  expect(held()).toEqual([]);
});

test.each([
  ['starts when it is ready', false, ['a']],
  ['stays silent when the screen has gone', true, []],
])('a sample that is being prepared keeps the others waiting, and %s', async (_, leaves, heard) => {
  // Comes before `setMode` is made to hang, so this call cannot use up the single pending promise.
  await ensureAmbientAudioMode();
  let ready = () => {};
  jest.spyOn(audio, 'setMode').mockReturnValueOnce(new Promise((resolve) => (ready = resolve)));
  await show();
  await press('play-0');
  // Pressed while the first sample is still being prepared, so it must open no player: `b` is
  // missing from the expected sources in both cases.
  await press('play-1');
  expect(part('select-2')).toBeDisabled();
  if (leaves) await screen.unmount();
  ready();
  await pass(50);
  expect(players.map(({ source }) => source)).toEqual(heard);
});

test("a player that won't start is released, and the next can be tried", async () => {
  const broken = new FakePlayer('a');
  broken.play = () => {
    throw new Error('no decoder');
  };
  // This player bypasses the recording mock and never enters `players`, which is why its release
  // is checked on the object itself.
  jest.mocked(audio.createPlayer).mockReturnValueOnce(broken);
  await show();
  await press('play-0');
  expect([broken.isReleased, playing()]).toEqual([true, []]);
  await press('play-1');
  expect(playing()).toEqual(['voices-play-1']);
});

test('a voice is sent only when confirmed, in silence, and again after a failure', async () => {
  const late = lateReply();
  const api = fakeApi({ [SELECT]: late.reply });
  await show();
  await press('play-0');
  // Cards count from 0 and labels from 1, so `select-2` stands for voice `c` and asks about "Voice
  // 3".
  await press('select-2');
  expect(screen.getByText('Use Voice 3?')).toBeOnTheScreen();
  await press('confirm-modal-cancel');
  expect([api.calls(), held()]).toEqual([[], ['a']]);

  await press('select-2');
  await press('confirm-modal-confirm');
  // Confirming has silenced sample `a`, and while the reply is outstanding no other sample may
  // start.
  await press('play-1');
  expect(held()).toEqual([]);
  late.send(refusal(500, { message: 'Boom' }));
  await pass(50);
  expect(part('commit-error')).toHaveTextContent(/couldn't lock in that voice/);

  api.answer({ [SELECT]: {} });
  await press('select-1');
  await press('confirm-modal-confirm');
  expect(api.asked.map(({ body }) => body?.voice_id)).toEqual(['c', 'b']);
  expect(onVoiceSelected).toHaveBeenCalledTimes(1);
});

test('voices that are missing are read, and read again on request or once the server is back', async () => {
  const without = { ...DRAFT, voice_candidates: [] };
  const api = fakeApi({ [STATE]: refusal(500) });
  await show(without);
  expect(part('error')).toBeOnTheScreen();
  api.answer({ [STATE]: without });
  // The failed read left an error behind, and that is what makes the refresh read again.
  await act(() => foregroundCoordinator.triggerRefresh());
  await pass(50);
  expect(part('empty')).toBeOnTheScreen();
  api.answer({ [STATE]: DRAFT });
  await press('retry');
  expect(part('card-2')).toBeOnTheScreen();
});
