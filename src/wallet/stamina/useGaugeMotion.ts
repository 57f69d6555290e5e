import { useEffect, useEffectEvent, useState } from 'react';
import {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { easeTo } from './easeTo';

/** How much of the ring is filled, and how many refills have run to their end. */
export function useFill(share: number, isRefilling: boolean, onRefillComplete?: () => void) {
  const progress = useSharedValue(0);
  const [refills, setRefills] = useState(0);
  const complete = useEffectEvent(() => {
    setRefills(refills + 1);
    onRefillComplete?.();
  });

  // The new points arrive during the refill, and must not start it again.
  const target = isRefilling ? 1 : share;
  useEffect(
    () =>
      isRefilling ? easeTo(progress, target, 500, () => complete()) : easeTo(progress, target, 300),
    [progress, target, isRefilling],
  );

  return { progress, refills };
}

const BEAT = { duration: 500, easing: Easing.inOut(Easing.ease) };

export function usePulse(isLow: boolean, isRefilling: boolean) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (isLow)
      opacity.set(withRepeat(withSequence(withTiming(0.3, BEAT), withTiming(1, BEAT)), -1));
    else opacity.set(isRefilling ? 1 : withTiming(1, { duration: 150 }));
  }, [opacity, isLow, isRefilling]);
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}
