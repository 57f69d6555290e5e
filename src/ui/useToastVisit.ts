import { useEffect, useEffectEvent } from 'react';
import { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const FADE = { duration: 200 };
const HIDDEN_OFFSET = -100;

interface Visit {
  holdMs: number;
  /** It pops up from this size, the first time only. */
  firstScale: number;
  /** Of the two springs, in the terms of React Native's own at a tension of 50. */
  dropFriction: number;
  popFriction: number;
}

const spring = (friction: number) => ({ mass: 1, stiffness: 266.4, damping: 3 * friction + 1 });

/** The style of a banner that drops in each time it turns visible, stays a while, and leaves. */
export function useToastVisit(visible: boolean, visit: Visit, onGone: () => void) {
  const { holdMs, firstScale, dropFriction, popFriction } = visit;
  const offset = useSharedValue(HIDDEN_OFFSET);
  const opacity = useSharedValue(0);
  const scale = useSharedValue(firstScale);
  const reportGone = useEffectEvent(onGone);

  useEffect(() => {
    if (!visible) return;
    offset.set(withSpring(0, spring(dropFriction)));
    opacity.set(withTiming(1, FADE));
    scale.set(withSpring(1, spring(popFriction)));
    const gone = () => reportGone();
    const timer = setTimeout(() => {
      offset.set(withTiming(HIDDEN_OFFSET, FADE));
      opacity.set(
        withTiming(0, FADE, (finished) => {
          if (finished) scheduleOnRN(gone);
        }),
      );
    }, holdMs);
    return () => clearTimeout(timer);
  }, [visible, holdMs, dropFriction, popFriction, offset, opacity, scale]);

  return useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }, { scale: scale.get() }],
  }));
}
