/*
 * Checks how a sheet opens, closes and follows a finger, with fake timers in place of real
 * waiting. The sheet never closes itself: it calls its owner, so the tests count those calls and
 * then render it again as hidden. Drags are played through the gesture library's test tools, and
 * the question of when a drag may begin is put to the touch handlers directly.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Dimensions } from 'react-native';
import { State, type GestureTouchEvent, type PanGesture } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';

import { pass } from '@/testing/clock';

import { Sheet } from './Sheet';
import { Text } from './Text';
import { LightTheme } from './ThemeProvider';

const onClose = jest.fn();
const sheet = (props: Partial<ComponentProps<typeof Sheet>> = {}, text = 'Thank you') => (
  <LightTheme>
    <Sheet
      title="Report"
      onClose={onClose}
      testID="report"
      {...props}
      visible={props.visible ?? true}
    >
      <Text>{text}</Text>
    </Sheet>
  </LightTheme>
);

const tapBackdrop = () => fireEvent.press(screen.getByTestId('report-backdrop'));
/**
 * Stands for Android's back button, which reaches a modal as a request to close.
 */
const goBack = () => fireEvent(screen.getByTestId('report'), 'requestClose');

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
  onClose.mockClear();
});

test('ignores an early tap on the backdrop, and asks once to be closed, at each opening', async () => {
  await render(sheet({ visible: false }));
  // A tap at 299 milliseconds is ignored and one at 300 counts. The second round shows that both
  // the waiting time and the "asked already" mark start afresh, as the total goes from 1 to 2 and
  // not further.
  for (const opening of [1, 2]) {
    await pass(1000);
    await screen.rerender(sheet());
    await pass(299);
    await tapBackdrop();
    expect(onClose).toHaveBeenCalledTimes(opening - 1);

    await pass(1);
    await tapBackdrop();
    expect(onClose).toHaveBeenCalledTimes(opening);
    await goBack();
    expect(onClose).toHaveBeenCalledTimes(opening);
    await screen.rerender(sheet({ visible: false }));
  }
});

// Back remains as the way out, should the work that keeps the sheet busy never end.
test('only Back closes a busy sheet', async () => {
  await render(sheet({ busy: true, hasCloseButton: true }));
  await pass(1000);
  await tapBackdrop();
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(onClose).not.toHaveBeenCalled();

  await goBack();
  expect(onClose).toHaveBeenCalled();
});

test('slides away with what it showed, though its owner has already started afresh', async () => {
  await render(sheet());
  // The owner hides the sheet and changes its content in the same render. The old text has to stay
  // until the sheet has gone, 300 milliseconds later.
  await screen.rerender(sheet({ visible: false }, 'Choose a reason'));
  expect(screen.getByText('Thank you')).toBeOnTheScreen();
  await pass(300);
  expect(screen.queryByTestId('report')).toBeNull();

  await screen.rerender(sheet({}, 'Choose a reason'));
  expect(screen.getByText('Choose a reason')).toBeOnTheScreen();
});

test('is out of reach while something lies over it', async () => {
  const dismiss = () => screen.queryByRole('button', { name: 'Dismiss' });
  await render(sheet({ overlay: <Text>A short break</Text> }));
  expect(screen.getByText('A short break')).toBeOnTheScreen();
  // These queries pass over what is hidden from accessibility, so the sheet may still be mounted
  // beneath the overlay.
  expect([screen.queryByText('Thank you'), dismiss()]).toEqual([null, null]);

  await screen.rerender(sheet());
  expect(screen.getByText('Thank you')).toBeOnTheScreen();
  expect(dismiss()).toBeOnTheScreen();
});

// The limit for a slow drag lies between a quarter and 0.35 of the window. A quick one closes
// after as little as 0.05, and an upward one doesn't close however far and fast it goes.
test.each([
  { share: 0.25, velocityY: 0, closes: false },
  { share: 0.35, velocityY: 0, closes: true },
  { share: 0.05, velocityY: 600, closes: true },
  { share: -0.5, velocityY: -900, closes: false },
])('a drag of $share of the window at $velocityY closes: $closes', async (drag) => {
  await render(sheet());
  await pass(1000);
  // In a window 1000 high, a share of 0.35 is a drag of 350. The spread adds the velocity, which
  // the final event needs as well as the distance.
  const last = { translationY: drag.share * Dimensions.get('window').height, ...drag };
  await act(async () =>
    fireGestureHandler(getByGestureTestId('sheet-drag'), [
      { state: State.BEGAN },
      { state: State.ACTIVE },
      last,
      { state: State.END, ...last },
    ]),
  );
  await pass(1000);
  expect(onClose).toHaveBeenCalledTimes(drag.closes ? 1 : 0);
});

// Distances from the first touch. A slow pull is followed at 20 but not yet at 13, while a flick's
// first movement is left alone even at 60, so that a list can claim it.
test.each([
  ['a slow pull', [5, 13, 20], [false, false, true]],
  ['a flick, which a list takes at its first movement', [60, 120], [false, true]],
  ['a flick upwards', [-60, -120], [false, false]],
])('leaves a finger to what scrolls before it follows: %s', async (_, path, follows) => {
  await render(sheet());
  const { handlers } = getByGestureTestId('sheet-drag') as PanGesture;
  const activate = jest.fn();
  const gesture = { handlerTag: 1, begin() {}, activate, fail() {}, end() {} };
  const touch = (y: number) => ({ allTouches: [{ absoluteY: 400 + y }] }) as GestureTouchEvent;
  handlers.onTouchesDown?.(touch(0), gesture);
  const followed = path.map((y) => {
    handlers.onTouchesMove?.(touch(y), gesture);
    return activate.mock.calls.length > 0;
  });
  expect(followed).toEqual(follows);
});
