/*
 * Gives a style that fades its view from invisible to opaque after `delay` milliseconds.
 */
import { useEffect } from 'react';
import { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';

import { ALWAYS, FADE_IN_CONFIG } from './animationConstants';

export function useFadeIn(delay: number) {
  const opacity = useSharedValue(0);
  // The delay needs `ALWAYS` as well, since reduced motion would otherwise skip the wait.
  useEffect(
    () => opacity.set(withDelay(delay, withTiming(1, FADE_IN_CONFIG), ALWAYS)),
    [opacity, delay],
  );
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}
