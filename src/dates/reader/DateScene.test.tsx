/*
 * Tests the scene reader through what a user sees and presses, from turning pages to answering and
 * ending a date, and then its error boundary. Fake timers drive typing, fades and delayed saves,
 * so the amounts of time passed are part of what is tested. The tests share one set of mock
 * callbacks, one device store and the drafts held in memory, which are cleared before each test. A
 * change made by the host, such as a new loading phase, is played by rerendering with other props.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Keyboard, ScrollView } from 'react-native';
import { getAnimatedStyle } from 'react-native-reanimated';

import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { isUndisturbed } from '@/core/undisturbed';
import { haptics } from '@/platform/haptics';
import { keyValueStore } from '@/platform/keyValueStore';
import { drawFewFrames, pass } from '@/testing/clock';
import { providers } from '@/testing/providers';
import { Text } from '@/ui/Text';
import { toastHost } from '@/ui/toastHost';
import { toastManager } from '@/ui/toastManager';

import type { DateSceneRecord } from '../types';

import { DateErrorBoundary } from './DateErrorBoundary';
import { DateScene } from './DateScene';

type Props = Partial<Omit<ComponentProps<typeof DateScene>, 'scene'>> & {
  scene?: Partial<DateSceneRecord>;
};

/**
 * Ends in the scene_id that reader() uses by default.
 */
const PLACE = 'date_scene_progress_7';
const host = {
  onChoiceSelect: jest.fn(),
  onCustomChoiceSubmit: jest.fn(),
  onFinishDate: jest.fn(),
  onEndingRead: jest.fn(),
};

/**
 * Blank lines divide the narrative into pages, so the default scene has five. Overrides come last,
 * and those for the scene are merged field by field, so a test names only what differs.
 */
const reader = ({ scene, ...props }: Props = {}) => (
  <DateScene
    scene={{
      scene_id: 7,
      turn_number: 0,
      narrative: [1, 2, 3, 4, 5].map((number) => `Page ${number} of five`).join('\n\n'),
      character_dialogue: 'You came.',
      choices: [
        { id: 'a', text: 'Smile (a little) and wave (warm) ' },
        { id: 'b', text: 'Run' },
      ],
      is_ending: false,
      ...scene,
    }}
    characterName="Mara"
    scenarioTitle="Night market"
    currentTurn={0}
    estimatedTurns={5}
    {...host}
    {...props}
  />
);
/**
 * An empty narrative has no pages to turn, so the reader opens at the dialogue and its choices.
 */
const atDialogue = (props: Props = {}) =>
  reader({ ...props, scene: { narrative: '', ...props.scene } });

/**
 * The second that passes lets the first page finish typing, so that the first tap of a test turns
 * it instead of completing it.
 */
async function open(element = reader()) {
  await render(element, providers());
  await pass(1000);
}
const tap = () => fireEvent.press(screen.getByTestId('date-scene-tap-area'));
/**
 * Finds a button by its accessible name, which can differ from the visible text.
 */
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const shows = (text: string) => screen.queryByText(text) !== null;

/**
 * Signing out drops the unsent free answers held in memory.
 */
function endSession() {
  // However short it was.
  AuthEventEmitter.resetDebounce();
  AuthEventEmitter.emitAuthCleared();
}

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  drawFewFrames();
  // Most tests use scene 7, so a draft or stored place left by one test would change how the next
  // one opens.
  endSession();
  await keyValueStore.removeMany(await keyValueStore.allKeys());
});
afterEach(() => jest.restoreAllMocks());

describe('reading', () => {
  test('a tap completes a paragraph, the next turns it, and tapping on chooses nothing', async () => {
    await render(reader({ scene: { narrative: 'One and one\n\nTwo' } }), providers());
    expect(shows('Tap to continue')).toBe(false);
    // Rendered without open(), so the first paragraph is still being typed and this tap completes
    // it.
    await tap();
    expect([shows('One and one'), shows('Tap to continue')]).toEqual([true, true]);
    // The text itself takes taps too, and here turns the page.
    await fireEvent.press(screen.getByText('One and one'));
    expect(shows('Tap to continue')).toBe(false);
    // One tap completes "Two", the next moves on to the dialogue.
    await tap();
    await tap();

    expect(shows('You came.')).toBe(true);
    // Comes straight after the tap that brought the choices up, so it must be ignored. After 300
    // ms a press counts.
    await press('Run');
    await pass(300);
    // Cleaning drops "(warm)" and the space at the end, but keeps the brackets in the middle of
    // the text.
    await press('Smile (a little) and wave');
    expect(host.onChoiceSelect.mock.calls).toEqual([['a']]);
  });

  test.each([
    ['date-scene-tap-area', true],
    ['typewriter-text', false],
  ])('a page turned by %s fades in: %s', async (target, fades) => {
    await open();
    await fireEvent.press(screen.getByTestId(target));
    // Stops partway, when a fading page is still translucent; a page turned by its text is already
    // opaque.
    await pass(100);
    const { opacity } = getAnimatedStyle(screen.getByTestId('date-scene-page'));
    expect(Number(opacity) < 1).toBe(fades);
    await pass(1000);
    expect(shows('Page 2 of five')).toBe(true);
  });

  test('a return resumes at paragraph 3 of 5, until the dialogue has been reached', async () => {
    await open();
    // Opening the reader stores a place by itself, so the spy is set only after that.
    const written = jest.spyOn(keyValueStore, 'set');
    // Page 1 is already complete: the taps turn to page 2, complete it, and turn to page 3.
    for (let taps = 0; taps < 3; taps++) await tap();
    await pass(300);
    // Passing page 2 causes no write of its own; only the place where the reader came to rest is
    // stored.
    expect(written.mock.calls).toEqual([
      [PLACE, '{"revealedParagraphs":3,"showDialogueAndChoices":false}'],
    ]);
    await screen.unmount();

    await open();
    expect(shows('Page 3 of five')).toBe(true);
    // From a finished page 3, two taps each lead to pages 4 and 5, and the fifth reaches the
    // dialogue.
    for (let taps = 0; taps < 5; taps++) await tap();
    await pass(1000);
    expect(shows('You came.')).toBe(true);
    // Reaching the dialogue removes the stored place.
    expect(await keyValueStore.get(PLACE)).toBeNull();
  });

  // A place beyond the end is brought back to the last page, so 99 opens page 5. A value of the
  // wrong type or broken JSON starts at page 1.
  test.each([
    ['{"revealedParagraphs":99}', 'Page 5 of five'],
    ['{"revealedParagraphs":"many"}', 'Page 1 of five'],
    ['{"reve', 'Page 1 of five'],
    ['{"showDialogueAndChoices":true}', 'You came.'],
  ])('the stored place %s opens at "%s"', async (stored, text) => {
    await keyValueStore.set(PLACE, stored);
    await open();
    expect(shows(text)).toBe(true);
  });

  test('the place ends with the session', async () => {
    await keyValueStore.set('@theme_preference', 'dark');
    await open();
    expect(await keyValueStore.allKeys()).toContain(PLACE);
    await StorageService.clearPlayerData();
    // Only what belongs to the player is removed; the device's theme preference stays.
    expect(await keyValueStore.allKeys()).toEqual(['@theme_preference']);
  });

  test('a new scene is felt, and starts at its own beginning', async () => {
    const felt = jest.spyOn(haptics, 'impact');
    await open();
    await tap();
    expect(felt).not.toHaveBeenCalled();
    // The same mounted reader gets another scene, so its page must be reset although nothing was
    // unmounted.
    await screen.rerender(reader({ scene: { scene_id: 8 }, currentTurn: 7 }));
    await pass(1000);
    // Turns count from 0, so turn 7 is scene 8, and the estimate of 5 is raised to 8 to keep up.
    expect([shows('Page 1 of five'), shows('Scene 8 of ~8')]).toEqual([true, true]);
    expect(felt.mock.calls).toEqual([['medium']]);
  });
});

describe('answering', () => {
  test('a free answer is cut to its limit, sent trimmed, and shown while it is awaited', async () => {
    const type = (text: string) =>
      fireEvent.changeText(screen.getByTestId('date-choice-custom-text-input'), text);
    await open(atDialogue());
    await press('Write your own response');
    await type('x'.repeat(600));
    expect(shows('500/500')).toBe(true);
    await press('Cancel');
    await press('Write your own response');
    expect(shows('0/500')).toBe(true);
    await type('  ');
    await press('Send');
    await type(' I sing. ');
    await press('Send');
    expect(host.onCustomChoiceSubmit.mock.calls).toEqual([['I sing.']]);

    await screen.rerender(atDialogue({ loadingPhase: 'submitted', selectedChoiceId: 'custom' }));
    // The scene holds no recorded answer here, so the words come from the draft.
    expect(screen.getByTestId('date-choice-custom-submitted')).toHaveTextContent(/I sing\./);
    expect(screen.queryByTestId('date-choice-custom-toggle')).toBeNull();
    await press('Run');
    expect(host.onChoiceSelect).not.toHaveBeenCalled();
  });

  test('a free answer keeps its buttons above the keyboard as it grows', async () => {
    jest.spyOn(Keyboard, 'isVisible').mockReturnValue(true);
    const scroll = jest.spyOn(ScrollView.prototype, 'scrollToEnd');
    await open(atDialogue());
    await press('Write your own response');
    await pass(1000);
    // Leaves out the scrolling caused by opening the box, so that only the new layout is counted.
    scroll.mockClear();
    await fireEvent(screen.getByTestId('date-scene-dialogue'), 'layout');
    await pass(1000);
    expect(scroll).toHaveBeenCalledTimes(1);
  });

  test('a free answer that has failed is in the box again, until it is cancelled', async () => {
    const field = () => screen.getByTestId('date-choice-custom-text-input');
    await open(atDialogue());
    await press('Write your own response');
    await fireEvent.changeText(field(), 'I sing.');
    await press('Send');
    await screen.rerender(atDialogue({ loadingPhase: 'submitted', selectedChoiceId: 'custom' }));
    // A return from 'submitted' to idle with nothing selected is how a failed answer looks to the
    // reader.
    await screen.rerender(atDialogue());

    await press('Write your own response');
    expect(field()).toHaveDisplayValue('I sing.');
    await press('Cancel');
    await press('Write your own response');
    expect(field()).toHaveDisplayValue('');
  });

  test('a free answer outlasts its reader, at its own scene and for its own player', async () => {
    // Queries rather than gets, because the box is expected to be absent in some steps.
    const field = () => screen.queryByTestId('date-choice-custom-text-input');
    const reopen = async (sceneId: number) => {
      await screen.unmount();
      await open(atDialogue({ scene: { scene_id: sceneId } }));
    };
    await open(atDialogue());
    await press('Write your own response');
    await fireEvent.changeText(field()!, 'I sing.');
    await reopen(8);
    // Scene 8 has no draft, so its box starts closed, while scene 7 opens with its own words
    // again.
    expect(field()).toBeNull();
    await reopen(7);
    expect(field()).toHaveDisplayValue('I sing.');
    endSession();
    await reopen(7);
    expect(field()).toBeNull();
  });

  test('who returns to a wait sees their answer, and captions that go on while offline', async () => {
    // The answer comes from the scene record, since this reader never typed one and no draft
    // exists.
    const waiting = (isOffline: boolean) =>
      reader({
        scene: { user_choice_id: 'custom', custom_text: 'I sing.' },
        selectedChoiceId: 'custom',
        loadingPhase: 'generating',
        isOffline,
      });
    await open(waiting(false));
    expect([shows('I sing.'), shows('shaping this moment…')]).toEqual([true, true]);
    await screen.rerender(waiting(true));
    await pass(90_000);
    expect(shows('waiting for connection…')).toBe(true);
    await screen.rerender(waiting(false));
    // Back online, the caption isn't the first one again: the wait went on counting while offline.
    expect(shows('considering what happens next…')).toBe(true);
  });

  test('a scene without choices is finished by its button', async () => {
    await open(atDialogue({ scene: { choices: null } }));
    await press('Finish date');
    await screen.rerender(atDialogue({ scene: { choices: null }, isSubmitting: true }));
    // The button is still there under its new label, but a second press must not finish the date
    // twice.
    await press('Finishing date');
    expect(host.onFinishDate).toHaveBeenCalledTimes(1);
  });

  test('an ending offers nothing until it was read, and the button when its completion failed', async () => {
    const ending = (isSubmitting: boolean) =>
      atDialogue({ scene: { is_ending: true }, isSubmitting });
    // Plays a host that starts completing the date as soon as the ending was read.
    host.onEndingRead.mockImplementationOnce(() => void screen.rerender(ending(true)));
    await open(ending(false));
    expect(screen.queryAllByRole('button')).toEqual([]);
    await pass(10_000);
    expect(screen.queryAllByRole('button')).toEqual([]);
    // Submitting has stopped without results, so the user now gets a button to finish by hand.
    await screen.rerender(ending(false));
    await press('Finish date');
    await screen.rerender(ending(true));
    expect(shows('Finishing Date...')).toBe(true);
    expect(host.onFinishDate).toHaveBeenCalledTimes(1);
  });

  test('neither a toast nor a reveal comes before the results, unless there are none', async () => {
    const ending = (isSubmitting: boolean) =>
      atDialogue({ scene: { is_ending: true }, isSubmitting });
    host.onEndingRead.mockImplementationOnce(() => void screen.rerender(ending(true)));
    await open(ending(false));
    toastManager.show('notification', { text1: 'Theo' });
    await pass(3000);
    expect(host.onEndingRead).toHaveBeenCalledTimes(1);
    // The toast is held back while the results are awaited.
    expect([toastHost.get().toast, isUndisturbed()]).toEqual([null, true]);
    await screen.rerender(ending(false));
    // Without results the toast may appear, yet the reader stays undisturbed until it is
    // unmounted.
    expect([toastHost.get().toast?.text1, isUndisturbed()]).toEqual(['Theo', true]);
    await screen.unmount();
    expect(isUndisturbed()).toBe(false);
  });

  // Reading time doesn't follow plain length: 16 Japanese characters get 4400 ms, 20 English ones
  // 3000.
  test.each([
    ['I had a lovely time.', 3000],
    ['とても楽しい時間を過ごしました。', 4400],
  ])('“%s” has its time', async (character_dialogue, readAfterMs) => {
    // Uses render() directly because open() would already use up a second of the measured time.
    await render(atDialogue({ scene: { is_ending: true, character_dialogue } }), providers());
    await pass(readAfterMs - 1);
    expect(host.onEndingRead).not.toHaveBeenCalled();
    await pass(1);
    expect(host.onEndingRead).toHaveBeenCalledTimes(1);
  });
});

test('what cannot be drawn gives way to a card that tries again', async () => {
  // React reports an error on the console even when a boundary catches it.
  expectConsoleError(/Torn page/);
  let isTorn = true;
  function Page() {
    if (isTorn) throw new Error('Torn page');
    return <Text>Whole</Text>;
  }
  await render(
    <DateErrorBoundary onReset={() => (isTorn = false)}>
      <Page />
    </DateErrorBoundary>,
  );
  expect(shows('Torn page')).toBe(true);
  await press('Retry date');
  expect(shows('Whole')).toBe(true);
});
