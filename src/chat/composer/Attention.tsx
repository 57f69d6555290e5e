/*
 * Draws the hint that points to the action menu's button: rings that spread out from it and a
 * heart that bobs above it. Both are placed absolutely, so they take no room in the bar, and both
 * let touches through to what lies beneath. The endless motions are CSS animations, left out when
 * useIsStill says so, while the heart's entrance runs on shared values.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  css,
  cubicBezier,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { Text } from '@/ui/Text';
import { useIsStill } from '@/ui/useIsStill';

import { CONTROL_SIZE } from './barStyles';

/**
 * The length of one ring's spread. The second ring starts half of it later, at 900 ms, so one is
 * halfway out as the other sets off.
 */
const PULSE_MS = 1800;

/** Two rings that spread from the button behind which it lies. */
export function AttentionHalo({ color }: { color: string }) {
  // Without the animation both rings lie on top of each other at the button's edge, at the opacity
  // of their base style.
  const isStill = useIsStill();
  return [0, PULSE_MS / 2].map((animationDelay) => (
    <Animated.View
      key={animationDelay}
      style={[styles.ring, { borderColor: color }, !isStill && [motion.spread, { animationDelay }]]}
    />
  ));
}

/** A heart that floats above the button. */
export function AttentionBubble({ color }: { color: string }) {
  const isStill = useIsStill();
  const scale = useSharedValue(0.6);
  const opacity = useSharedValue(0);
  // Runs once after mounting, as shared values keep their identity. The heart grows from 0.6 with
  // a spring that may overshoot, and fades in within 220 ms.
  useEffect(() => {
    scale.set(withSpring(1, { damping: 11, stiffness: 180, mass: 0.9 }));
    opacity.set(withTiming(1, { duration: 220, easing: Easing.out(Easing.quad) }));
  }, [scale, opacity]);
  // The entrance sits on the outer view and the float on the inner one. Both set transform, and on
  // a single view one would replace the other.
  const entrance = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() }],
  }));

  return (
    <Animated.View style={[styles.place, entrance]} aria-hidden testID="action-menu-hint">
      <Animated.View style={[styles.bubble, { backgroundColor: color }, !isStill && motion.float]}>
        <View style={[styles.tail, { backgroundColor: color }]} />
        <Text style={styles.heart} allowFontScaling={false}>
          💜
        </Text>
      </Animated.View>
    </Animated.View>
  );
}

// Both curves are the quadratic ones, for which CSS has no name.
const motion = css.create({
  spread: {
    animationName: {
      from: { opacity: 0.55, transform: [{ scale: 1 }] },
      to: { opacity: 0, transform: [{ scale: 1.3 }] },
    },
    animationDuration: PULSE_MS,
    animationTimingFunction: cubicBezier(1 / 3, 2 / 3, 2 / 3, 1),
    animationIterationCount: 'infinite',
  },
  float: {
    animationName: {
      from: { transform: [{ translateY: 0 }] },
      to: { transform: [{ translateY: -2 }] },
    },
    animationDuration: 1200,
    animationTimingFunction: cubicBezier(0.45, 0, 0.55, 1),
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  },
});

/**
 * Needed as a number to centre the bubble over the button: half the difference of the widths is
 * its start, which turns negative when the button is the narrower one.
 */
const BUBBLE_WIDTH = 44;

const styles = StyleSheet.create({
  ring: {
    ...StyleSheet.absoluteFill,
    borderWidth: 2,
    borderRadius: CONTROL_SIZE / 2,
    opacity: 0.55,
    pointerEvents: 'none',
  },
  place: {
    position: 'absolute',
    bottom: 44,
    start: (CONTROL_SIZE - BUBBLE_WIDTH) / 2,
    zIndex: 1,
    width: BUBBLE_WIDTH,
    pointerEvents: 'none',
  },
  bubble: { alignItems: 'center', paddingVertical: 4, borderRadius: 15 },
  tail: {
    position: 'absolute',
    bottom: -5,
    width: 12,
    height: 12,
    transform: [{ scaleX: 0.6 }, { rotate: '45deg' }],
  },
  heart: { fontSize: 22, lineHeight: 28 },
});
