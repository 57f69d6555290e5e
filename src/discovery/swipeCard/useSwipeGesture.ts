import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { makeMutable, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { swallowClick } from '@/ui/swallowClick';

import type { SwipeAction } from '../types';

/** Shares of the window's width. */
const COMMIT = 0.25;
const HINT = 0.15;
const UNKNOWN_WIDTH = 400;

const SLOP = 5;
/** More than Android's own threshold, so that a long bio gets the finger first and can scroll. */
const VERTICAL_SLOP = 12;
const FLY_OUT = { duration: 250 };
/** Time for the next card to take its place, before this one is taken for refused. */
const RETURN_AFTER_MS = 50;
// React Native's spring of tension 40 and friction 7, in reanimated's terms.
const SPRING_BACK = { mass: 1, stiffness: 230.2, damping: 22 };

interface SwipeGesture {
  onSwipeLeft: () => Promise<void>;
  onSwipeRight: () => Promise<void>;
  swiping: boolean;
  currentIndex: number;
}

/** Each card has its own: reset by an effect, a shared one would show the next card flown off for a frame. */
const motionOf = (index: number) => ({
  index,
  pan: makeMutable(0),
  swipeDirection: makeMutable<SwipeAction | null>(null),
  touchedAt: makeMutable(0),
  isFlying: makeMutable(false),
});

function beyond(distance: number, dx: number): SwipeAction | null {
  'worklet';
  if (Math.abs(dx) <= distance) return null;
  return dx > 0 ? 'right' : 'left';
}

/** Lets the card on top follow the finger. The script thread hears only of a card that has flown off. */
export function useSwipeGesture({
  onSwipeLeft,
  onSwipeRight,
  swiping,
  currentIndex,
}: SwipeGesture) {
  const width = useWindowDimensions().width || UNKNOWN_WIDTH;
  const [firstWidth] = useState(width);
  // Opened on its side, a phone would later ask for more than half of its upright width.
  const span = Math.min(firstWidth, width);
  const [motion, setMotion] = useState(() => motionOf(currentIndex));
  if (motion.index !== currentIndex) setMotion(motionOf(currentIndex));
  const { pan, swipeDirection, touchedAt, isFlying } = motion;

  const comeBack = () => {
    pan.set(0);
    isFlying.set(false);
  };
  const report = (direction: SwipeAction) =>
    void (direction === 'left' ? onSwipeLeft() : onSwipeRight()).then(
      () => setTimeout(comeBack, RETURN_AFTER_MS),
      comeBack,
    );

  const handleSwipeGesture = (direction: SwipeAction) => {
    'worklet';
    if (swiping || isFlying.get()) return;
    isFlying.set(true);
    const offScreen = (direction === 'right' ? 1 : -1) * (width + 100);
    pan.set(withTiming(offScreen, FLY_OUT, () => scheduleOnRN(report, direction)));
  };

  // Measured from where the finger came down: the gesture's own distance leaves out the slop.
  const panHandlers = Gesture.Pan()
    .withTestId('swipe-drag')
    .enabled(!swiping)
    .activeOffsetX([-SLOP, SLOP])
    .activeOffsetY([-VERTICAL_SLOP, VERTICAL_SLOP])
    .onBegin(({ absoluteX }) => touchedAt.set(absoluteX))
    .onUpdate(({ absoluteX }) => {
      if (isFlying.get()) return;
      const dx = absoluteX - touchedAt.get();
      pan.set(dx);
      swipeDirection.set(beyond(HINT * span, dx));
    })
    .onEnd(({ absoluteX }, wasReleased) => {
      if (isFlying.get()) return;
      scheduleOnRN(swallowClick);
      swipeDirection.set(null);
      const direction = wasReleased && beyond(COMMIT * span, absoluteX - touchedAt.get());
      if (direction && !swiping) handleSwipeGesture(direction);
      else pan.set(withSpring(0, SPRING_BACK));
    });

  return { pan, panHandlers, swipeDirection, handleSwipeGesture };
}
