/*
 * Draws one glowing dot of a ring, which twinkles for as long as it is visible. The index fixes
 * its place on the ring, and `brightness`, going from 0 to 1 and back, sets both its opacity and
 * its size. A random delay before the first twinkle keeps the dots out of step.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { EASE_IN, EASE_OUT, SPARKLE_CONFIG } from './animationConstants';

const { count, size, maxStartDelay, fadeInDuration, fadeOutDuration } = SPARKLE_CONFIG;
const { peakOpacity, scaleMin, scaleMax } = SPARKLE_CONFIG;
const ORBIT = 170;

interface Props {
  index: number;
  themeColor: string;
  isVisible: boolean;
}

export function SparkleParticle({ index, themeColor, isVisible }: Props) {
  const brightness = useSharedValue(0);
  useEffect(() => {
    if (!isVisible) return;
    // One twinkle takes 600 + 800 = 1400 ms and ends at 0, where the next begins, so the endless
    // repeat shows no jump. The random delay stands outside the repeat and is waited out only
    // once.
    const twinkle = withSequence(
      withTiming(1, { duration: fadeInDuration, easing: EASE_OUT }),
      withTiming(0, { duration: fadeOutDuration, easing: EASE_IN }),
    );
    brightness.set(withDelay(Math.random() * maxStartDelay, withRepeat(twinkle, -1)));
    return () => brightness.set(0);
  }, [brightness, isVisible]);

  // With six dots, index 1 sits at 60 degrees, about 85 to the right and 147 down. Scaling comes
  // last in the transform, so that it shrinks the dot and not its distance from the centre.
  const angle = (index / count) * 2 * Math.PI;
  const motion = useAnimatedStyle(() => ({
    opacity: brightness.get() * peakOpacity,
    transform: [
      { translateX: ORBIT * Math.cos(angle) },
      { translateY: ORBIT * Math.sin(angle) },
      { scale: interpolate(brightness.get(), [0, 1], [scaleMin, scaleMax]) },
    ],
  }));
  return <Animated.View style={[styles.dot, { backgroundColor: themeColor }, motion]} />;
}

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    width: size,
    height: size,
    borderRadius: size / 2,
    boxShadow: '0 0 8px 2px #FFFFFF, inset 0 0 4px 2px #FFFFFF',
  },
});
