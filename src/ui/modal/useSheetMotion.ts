import { useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { swallowClick } from '../swallowClick';

/** Less than the coordinator waits for a modal to leave. */
export const SLIDE_OUT_MS = 300;
const FADE_MS = 200;
export const SHEET_SPRING = { mass: 1, stiffness: 400, damping: 20, overshootClamping: true };
const DISMISS_SHARE_OF_WINDOW = 0.3;
const DISMISS_VELOCITY = 500;
/** More than Android's own threshold, from which on a list scrolls. */
const DRAG_SLOP = 12;

/** Slides a sheet in and out, fades its backdrop, and lets a finger pull it shut. */
export function useSheetMotion(isOpen: boolean, onDraggedShut: () => void) {
  const { height } = useWindowDimensions();
  const offset = useSharedValue(height);
  const offsetAtGrab = useSharedValue(0);
  const touchedAt = useSharedValue(0);
  const isPulled = useSharedValue(false);
  const shade = useSharedValue(0);

  useEffect(() => {
    offset.set(
      isOpen ? withSpring(0, SHEET_SPRING) : withTiming(height, { duration: SLIDE_OUT_MS }),
    );
    shade.set(withTiming(isOpen ? 1 : 0, { duration: FADE_MS }));
  }, [isOpen, height, offset, shade]);

  const drag = Gesture.Pan()
    .withTestId('sheet-drag')
    .enabled(isOpen)
    .manualActivation(true)
    .onTouchesDown(({ allTouches: [finger] }) => {
      touchedAt.set(finger?.absoluteY ?? 0);
      isPulled.set(false);
    })
    // Android asks gestures first and lists afterwards, and a flick passes both thresholds at once. So
    // the sheet follows only from the next movement on: a list under the finger has taken it by then.
    .onTouchesMove(({ allTouches: [finger] }, gesture) => {
      if (isPulled.get()) gesture.activate();
      else isPulled.set((finger?.absoluteY ?? 0) - touchedAt.get() > DRAG_SLOP);
    })
    .onStart(() => offsetAtGrab.set(offset.get()))
    .onUpdate(({ translationY }) => offset.set(Math.max(0, offsetAtGrab.get() + translationY)))
    .onEnd(({ velocityY }, wasReleased) => {
      scheduleOnRN(swallowClick);
      const isShut =
        wasReleased &&
        (offset.get() > height * DISMISS_SHARE_OF_WINDOW || velocityY > DISMISS_VELOCITY);
      shade.set(withTiming(isShut ? 0 : 1, { duration: FADE_MS }));
      offset.set(
        isShut
          ? withTiming(height, { duration: SLIDE_OUT_MS }, (finished) => {
              if (finished) scheduleOnRN(onDraggedShut);
            })
          : withSpring(0, SHEET_SPRING),
      );
    });

  return {
    drag,
    slideStyle: useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] })),
    fadeStyle: useAnimatedStyle(() => ({ opacity: shade.get() })),
  };
}
