import { StyleSheet } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import { BURST_CONFIG } from './animationConstants';

const { maxRadius } = BURST_CONFIG;

interface Props {
  /** In radians. */
  angle: number;
  progress: SharedValue<number>;
  themeColor: string;
}

export function BurstParticle({ angle, progress, themeColor }: Props) {
  const flight = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.3, 1], [0, 1, 0]),
    transform: [
      { translateX: maxRadius * progress.get() * Math.cos(angle) },
      { translateY: maxRadius * progress.get() * Math.sin(angle) },
      { scale: interpolate(progress.get(), [0, 0.5, 1], [0.5, 1, 0.3]) },
    ],
  }));
  const light = { backgroundColor: themeColor, boxShadow: `0 0 8px ${themeColor}` };
  return <Animated.View style={[styles.dot, light, flight]} />;
}

const styles = StyleSheet.create({
  dot: { position: 'absolute', width: 12, height: 12, borderRadius: 6 },
});
