/*
 * Plays one visit for each mount: springs bring the banner in, a timer holds it, then a fade takes
 * it out and onHide is called. The owner is expected to take it away at that point, as nothing
 * here shows it again. The motion lives in shared values, so it runs without rendering the
 * component again.
 */
import { useEffect, useEffectEvent, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { BORDER_RADIUS, SPACING } from './scales';

const FADE = { duration: 200 };
const HIDDEN_OFFSET = -100;

interface Visit {
  /**
   * Counted from the start of the drop, so the springs' own time is part of it.
   */
  holdMs: number;
  /** It pops up from this size. */
  firstScale: number;
  /** Of the two springs, in the terms of React Native's own at a tension of 50. */
  dropFriction: number;
  popFriction: number;
}

/**
 * Turns a friction into a damping at a fixed stiffness: a friction of 8 gives 3 × 8 + 1 = 25. A
 * higher one makes the spring bounce less.
 */
const spring = (friction: number) => ({ mass: 1, stiffness: 266.4, damping: 3 * friction + 1 });

interface DropToastProps {
  visit: Visit;
  /** It has left by itself. */
  onHide: () => void;
  style: StyleProp<ViewStyle>;
  testID: string;
  children: ReactNode;
}

/** A banner over a screen that drops in, stays a while, and leaves. */
export function DropToast({ visit, onHide, style, ...banner }: DropToastProps) {
  const motion = useVisit(visit, onHide);
  return (
    <Animated.View
      {...banner}
      style={[styles.toast, style, motion]}
      accessible
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
    />
  );
}

function useVisit(visit: Visit, onGone: () => void) {
  const { holdMs, firstScale, dropFriction, popFriction } = visit;
  const offset = useSharedValue(HIDDEN_OFFSET);
  const opacity = useSharedValue(0);
  const scale = useSharedValue(firstScale);
  // Calls the latest onGone without being a dependency of the effect, so a parent that passes a
  // new function on each render doesn't start the visit over.
  const reportGone = useEffectEvent(onGone);

  useEffect(() => {
    offset.set(withSpring(0, spring(dropFriction)));
    opacity.set(withTiming(1, FADE));
    scale.set(withSpring(1, spring(popFriction)));
    // Made here, on the React Native thread, because the fade's callback runs on the UI thread and
    // may only schedule it.
    const gone = () => reportGone();
    const timer = setTimeout(() => {
      offset.set(withTiming(HIDDEN_OFFSET, FADE));
      opacity.set(
        withTiming(0, FADE, (finished) => {
          // A fade that is cut short reports false, and then the owner isn't told that the banner
          // has left.
          if (finished) scheduleOnRN(gone);
        }),
      );
    }, holdMs);
    // A banner removed during its hold never starts to leave, so onHide isn't called for it.
    return () => clearTimeout(timer);
  }, [holdMs, dropFriction, popFriction, offset, opacity, scale]);

  return useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }, { scale: scale.get() }],
  }));
}

const styles = StyleSheet.create({
  toast: {
    position: 'absolute',
    top: 100,
    start: 20,
    end: 20,
    zIndex: 9999,
    alignItems: 'center',
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
});
