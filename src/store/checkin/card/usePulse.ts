import { useEffect } from 'react';
import { Easing, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

const HALF_BEAT = { duration: 900, easing: Easing.inOut(Easing.quad) };

/** Swings between 0 and 1, and rests at 0. */
export function usePulse(isOn: boolean) {
  const pulse = useSharedValue(0);
  useEffect(() => {
    if (!isOn) return undefined;
    pulse.set(withRepeat(withTiming(1, HALF_BEAT), -1, true));
    return () => pulse.set(0);
  }, [isOn, pulse]);
  return pulse;
}
