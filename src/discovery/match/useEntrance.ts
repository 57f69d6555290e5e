import { useCallback, useEffect, useState } from 'react';
import {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { useAppForeground } from '@/ui/useAppForeground';

const FADE = { duration: 300 };
const POP = { mass: 1, damping: 12, stiffness: 100 };
const BUTTONS_RISE = 50;
const SAFETY_NET_MS = 1200;

/** The title and the photo pop up, the buttons rise, and all of it fades in. */
export function useEntrance() {
  const opacity = useSharedValue(0);
  const scale = useSharedValue(0);
  const offset = useSharedValue(BUTTONS_RISE);
  const [isEntering, setIsEntering] = useState(true);

  useEffect(() => {
    opacity.set(withTiming(1, FADE));
    scale.set(withSpring(1, POP));
    offset.set(withTiming(0, FADE));
    const timer = setTimeout(() => setIsEntering(false), FADE.duration);
    return () => clearTimeout(timer);
  }, [opacity, scale, offset]);
  useEntranceSafetyNet(opacity, scale, offset);

  return {
    isEntering,
    fade: useAnimatedStyle(() => ({ opacity: opacity.get() })),
    pop: useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] })),
    rise: useAnimatedStyle(() => ({
      opacity: opacity.get(),
      transform: [{ translateY: offset.get() }],
    })),
  };
}

/** An entrance that began in the background may never run, and would leave nothing to press. */
export function useEntranceSafetyNet(
  opacity: SharedValue<number>,
  scale: SharedValue<number>,
  offset: SharedValue<number>,
): void {
  const arrive = useCallback(() => {
    if (opacity.get() >= 1) return;
    opacity.set(1);
    scale.set(1);
    offset.set(0);
  }, [opacity, scale, offset]);

  useEffect(() => {
    const timer = setTimeout(arrive, SAFETY_NET_MS);
    return () => clearTimeout(timer);
  }, [arrive]);
  useAppForeground(arrive, [arrive], 0);
}
