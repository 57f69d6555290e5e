import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated';

import { COLORS } from '@/ui/colors';

const RAYS = 12;
const RAY_WIDTH = 60;
const TURN: CSSAnimationProperties = {
  animationName: {
    from: { transform: [{ rotate: '0deg' }] },
    to: { transform: [{ rotate: '360deg' }] },
  },
  animationDuration: 8000,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
};

/**
 * Turns around the middle of a square of side `around`. Reaches past the window's corners, also from
 * the photo's place on a phone on its side.
 */
export function Sunburst({ around, turns }: { around: number; turns: boolean }) {
  const { width, height } = useWindowDimensions();
  const side = 1.6 * Math.hypot(width, height);
  const inset = (around - side) / 2;

  return (
    <Animated.View
      style={[styles.burst, { width: side, height: side, top: inset, start: inset }, turns && TURN]}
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
