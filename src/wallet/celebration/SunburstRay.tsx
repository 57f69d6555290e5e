/*
 * Draws one ray of a turning sunburst: a long bar with its inner end on the centre and its outer
 * end beyond the screen. All rays read the same `rotationProgress`, which the parent owns, so they
 * turn as one.
 */
import { Dimensions, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import { SUNBURST_CONFIG } from './animationConstants';

const { width, height } = Dimensions.get('window');
/** Past the corners, however the device is turned. */
const REACH = (1.2 * Math.hypot(width, height)) / 2;
const WIDTH = 60;

interface Props {
  index: number;
  rotationProgress: SharedValue<number>;
  themeColor: string;
}

/**
 * With 12 rays, index 3 starts at 90 degrees, and a progress of 0.5 takes it to 270. The rotation
 * must come before the shift: the bar then moves by half its length along its own axis, which puts
 * its lower end on the pivot.
 */
export function SunburstRay({ index, rotationProgress, themeColor }: Props) {
  const baseTurn = index / SUNBURST_CONFIG.rayCount;
  const turning = useAnimatedStyle(() => ({
    transform: [
      { rotate: `${(baseTurn + rotationProgress.get()) * 360}deg` },
      { translateY: -REACH / 2 },
    ],
  }));
  const light = { backgroundColor: themeColor, opacity: index % 2 === 0 ? 0.15 : 0.25 };
  return <Animated.View style={[styles.ray, light, turning]} />;
}

const styles = StyleSheet.create({
  ray: {
    position: 'absolute',
    width: WIDTH,
    height: REACH,
    borderTopLeftRadius: WIDTH / 2,
    borderTopRightRadius: WIDTH / 2,
  },
});
