import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { COLORS } from '@/ui/colors';

const RAYS = 12;
const RAY_WIDTH = 60;
const TURN = { duration: 8000, easing: Easing.linear };

/** Turns around the middle of a square of side `around`, and reaches past the window's corners. */
export function Sunburst({ around }: { around: number }) {
  const { width, height } = useWindowDimensions();
  const side = 1.2 * Math.hypot(width, height);
  const inset = (around - side) / 2;

  const turn = useSharedValue(0);
  useEffect(() => turn.set(withRepeat(withTiming(1, TURN), -1)), [turn]);
  const turning = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get() * 360}deg` }] }));

  return (
    <Animated.View
      style={[styles.burst, { width: side, height: side, top: inset, start: inset }, turning]}
    >
      {Array.from({ length: RAYS }, (_, ray) => (
        <View
          key={ray}
          style={[
            styles.ray,
            {
              start: (side - RAY_WIDTH) / 2,
              opacity: 0.12 + 0.08 * (ray % 2),
              transform: [{ rotate: `${(ray * 360) / RAYS}deg` }],
            },
          ]}
        />
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  burst: { position: 'absolute' },
  ray: {
    position: 'absolute',
    top: 0,
    width: RAY_WIDTH,
    height: '50%',
    transformOrigin: 'bottom',
    borderTopLeftRadius: RAY_WIDTH / 2,
    borderTopRightRadius: RAY_WIDTH / 2,
    backgroundColor: COLORS.white,
  },
});
