import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { Text } from '@/ui/Text';

import { CONTROL_SIZE } from './barStyles';

const PULSE_MS = 1800;
const easing = Easing.out(Easing.quad);

/** Two rings that spread from the button behind which it lies. */
export function AttentionHalo({ color }: { color: string }) {
  return (
    <>
      <Ring color={color} delay={0} />
      <Ring color={color} delay={PULSE_MS / 2} />
    </>
  );
}

function Ring({ color, delay }: { color: string; delay: number }) {
  const spread = useSharedValue(0);
  useEffect(() => {
    spread.set(withDelay(delay, withRepeat(withTiming(1, { duration: PULSE_MS, easing }), -1)));
  }, [delay, spread]);
  const motion = useAnimatedStyle(() => ({
    opacity: 0.55 * (1 - spread.get()),
    transform: [{ scale: 1 + 0.3 * spread.get() }],
  }));
  return <Animated.View style={[styles.ring, { borderColor: color }, motion]} />;
}

/** A heart that floats above the button. */
export function AttentionBubble({ color }: { color: string }) {
  const scale = useSharedValue(0.6);
  const opacity = useSharedValue(0);
  const lift = useSharedValue(0);
  useEffect(() => {
    scale.set(withSpring(1, { damping: 11, stiffness: 180, mass: 0.9 }));
    opacity.set(withTiming(1, { duration: 220, easing }));
    const rise = withTiming(-2, { duration: 1200, easing: Easing.inOut(Easing.quad) });
    lift.set(withRepeat(rise, -1, true));
  }, [scale, opacity, lift]);
  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: lift.get() }, { scale: scale.get() }],
  }));

  return (
    <Animated.View
      style={[styles.bubble, { backgroundColor: color }, motion]}
      aria-hidden
      testID="action-menu-hint"
    >
      <View style={[styles.tail, { backgroundColor: color }]} />
      <Text style={styles.heart} allowFontScaling={false}>
        💜
      </Text>
    </Animated.View>
  );
}

const BUBBLE_WIDTH = 44;

const styles = StyleSheet.create({
  ring: {
    ...StyleSheet.absoluteFill,
    borderWidth: 2,
    borderRadius: CONTROL_SIZE / 2,
    pointerEvents: 'none',
  },
  bubble: {
    position: 'absolute',
    bottom: 44,
    start: (CONTROL_SIZE - BUBBLE_WIDTH) / 2,
    zIndex: 1,
    width: BUBBLE_WIDTH,
    alignItems: 'center',
    paddingVertical: 4,
    borderRadius: 15,
    pointerEvents: 'none',
  },
  tail: {
    position: 'absolute',
    bottom: -5,
    width: 12,
    height: 12,
    transform: [{ scaleX: 0.6 }, { rotate: '45deg' }],
  },
  heart: { fontSize: 22, lineHeight: 28 },
});
