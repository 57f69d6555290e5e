/*
 * Checks the typing on a fake clock, first the bare Typewriter and then the component around it.
 * The component tests move the clock with pass() and look at the text on screen, the callbacks and
 * the calls to the haptics and audio platform modules.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { AccessibilityInfo } from 'react-native';

import { audio } from '@/platform/audio';
import { haptics } from '@/platform/haptics';
import { drawFewFrames, pass } from '@/testing/clock';

import { Typewriter } from './Typewriter';
import { TypewriterText, type TypewriterHandle } from './TypewriterText';

beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
});
// Puts the spied functions back, so that a replaced audio player doesn't reach the next test.
afterEach(() => jest.restoreAllMocks());

// In the last row `Well,` comes at 0 and waits 30 + 150, the two spaces come at 180 as one piece,
// and `you` follows at 210. `came?` at 270 waits 280, so its blank comes at 550 and `"Yes."` at
// 580. `Good!` at 640 waits 280 as well and ends at 920.
test.each([
  { text: ' ', words: [], end: 0 },
  { text: 'Oh.', words: [0], end: 330 },
  { text: 'Well,  you\ncame? "Yes." Good!', words: [0, 210, 270, 580, 640], end: 920 },
])('$text is typed at $words ms, and ends at $end', ({ text, words, end }) => {
  const pace = { speed: 30, pauseAfterPeriod: 300, pauseAfterComma: 150, pauseAfterQuestion: 250 };
  const typewriter = new Typewriter(text, pace);
  // The fake timers replace Date too, so the differences are exact and don't depend on the
  // machine's speed.
  const start = Date.now();
  const times = { words: [] as number[], ends: [] as number[] };
  typewriter.start(
    () => times.words.push(Date.now() - start),
    () => times.ends.push(Date.now() - start),
  );
  jest.runAllTimers();
  expect(times).toEqual({ words, ends: [end] });
  expect(typewriter.get()).toEqual({ shown: text.trim(), isComplete: true });
});

test('a tap or a skip shows the rest, and only the next one counts as going on', async () => {
  const handle = createRef<TypewriterHandle>();
  const events = { onComplete: jest.fn(), onTapWhileComplete: jest.fn() };
  await render(<TypewriterText text="One two three" {...events} ref={handle} />);
  // At a speed of 30 `One` comes at 0, the blank at 30 and `two` at 60. The pattern allows for the
  // cursor after it.
  await pass(60);
  expect(screen.getByText(/^One two▌?$/)).toBeOnTheScreen();

  await fireEvent.press(screen.getByTestId('typewriter-text'));
  // Long enough for the rest to have been typed. A timer still running after the tap would call
  // onComplete a second time.
  await pass(1000);
  expect(screen.getByText('One two three')).toBeOnTheScreen();
  expect(events.onComplete).toHaveBeenCalledTimes(1);
  expect(events.onTapWhileComplete).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByTestId('typewriter-text'));
  expect(events.onTapWhileComplete).toHaveBeenCalledTimes(1);

  await screen.rerender(<TypewriterText text="Four five" {...events} ref={handle} />);
  // Both calls happen before a new render, so the second one has to find the finished state in the
  // store itself.
  expect(await act(() => [handle.current?.skip(), handle.current?.skip()])).toEqual([false, true]);
});

test('new callbacks disturb nothing, one player clicks for every word, and leaving ends it all', async () => {
  const player = { ...audio.createPlayer(''), play: jest.fn(), release: jest.fn() };
  const created = jest.spyOn(audio, 'createPlayer').mockReturnValue(player);
  const felt = jest.spyOn(haptics, 'selection');
  const [first, latest] = [jest.fn(), jest.fn()];
  await render(<TypewriterText text="One two" onComplete={first} />);
  // The typing would end at 90 ms. The callback is replaced at 50, and the next 40 ms reach the
  // end only if the re-render didn't start the text anew.
  await pass(50);
  await screen.rerender(<TypewriterText text="One two" onComplete={latest} />);
  await pass(40);
  expect([first.mock.calls.length, latest.mock.calls.length]).toEqual([0, 1]);

  await screen.rerender(<TypewriterText text="Three four five" />);
  await screen.unmount();
  await pass(1000);
  // Two for `One two` and one for `Three`, which comes at once. The other two words would fall
  // after the unmount.
  expect(felt).toHaveBeenCalledTimes(3);
  expect(player.play).toHaveBeenCalledTimes(3);
  expect(created).toHaveBeenCalledTimes(1);
  expect(player.release).toHaveBeenCalledTimes(1);
});

test('who asks for less movement gets the text at once, even where no sound can be made', async () => {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(true);
  jest.spyOn(audio, 'createPlayer').mockImplementation(() => {
    throw new Error('No audio');
  });
  const onComplete = jest.fn();
  await render(<TypewriterText text="One two three" onComplete={onComplete} />);
  // The test doesn't move the clock before this, so the text can't have been typed out word by
  // word.
  expect(screen.getByText('One two three')).toBeOnTheScreen();
  expect(onComplete).toHaveBeenCalledTimes(1);
});
