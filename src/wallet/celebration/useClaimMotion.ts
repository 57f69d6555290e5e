/*
 * Moves the claim button, before the press and after it. `useBeckoning` loops a pulse, a glow and
 * a sheen until it is cleaned up, and `useBurst` plays a single burst and calls `onEnd` when that
 * has run out. The claim thus waits for the animation's end, not for the tap.
 */
import { useEffect, useState } from 'react';
import {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { haptics } from '@/ui/haptics';

import {
  ALWAYS,
  BURST_CONFIG,
  getPulseTimingConfig,
  PULSE_CONFIG,
  SHIMMER_CONFIG,
} from './animationConstants';

const { scaleMin, scaleMax, glowOpacityMin, glowOpacityMax } = PULSE_CONFIG;
const SHEEN_TRAVEL = 200;

/** The pulse, the glow and the sheen with which the button asks to be pressed. */
export function useBeckoning(delay: number, isReduced: boolean) {
  // Pulse and glow share this value and so stay in phase.
  const beat = useSharedValue(0);
  const sheenPosition = useSharedValue(SHIMMER_CONFIG.startPosition);

  useEffect(() => {
    // Under reduced motion nothing starts: the scale stays at 1, the glow at 0.3, and the sheen at
    // its starting point.
    if (isReduced) return;
    const { startPosition, endPosition, ...timing } = SHIMMER_CONFIG;
    // The beat reverses on every repeat, while the sheen starts over from the left: -1 to 1 times
    // 200 carries it from -200 to 200 each time.
    beat.set(withDelay(delay, withRepeat(withTiming(1, getPulseTimingConfig()), -1, true)));
    sheenPosition.set(withDelay(delay, withRepeat(withTiming(endPosition, timing), -1)));
    // Setting a plain value also cancels the endless loop, which would otherwise run on with the
    // old delay.
    return () => {
      beat.set(0);
      sheenPosition.set(startPosition);
    };
  }, [beat, sheenPosition, delay, isReduced]);

  const pulse = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(beat.get(), [0, 1], [scaleMin, scaleMax]) }],
  }));
  const glow = useAnimatedStyle(() => ({
    opacity: interpolate(beat.get(), [0, 1], [glowOpacityMin, glowOpacityMax]),
  }));
  const sheen = useAnimatedStyle(() => ({
    transform: [{ translateX: sheenPosition.get() * SHEEN_TRAVEL }],
  }));
  return { pulse, glow, sheen };
}

export function useBurst(onEnd: () => void) {
  const [isBursting, setBursting] = useState(false);
  const progress = useSharedValue(0);

  const handleBurstComplete = () => {
    setBursting(false);
    onEnd();
  };
  const burst = () => {
    void haptics.impactMedium();
    setBursting(true);
    const { duration, easing } = BURST_CONFIG;
    // A second tap cancels the running burst, whose callback then gets `finished` as false, and
    // starts again from 0. Only the last burst gets to call `onEnd`.
    progress.set(0);
    progress.set(
      // It takes its time even where it isn't drawn, so that a double tap claims only once.
      withTiming(1, { duration, easing, reduceMotion: ALWAYS }, (finished) => {
        // The callback runs on the UI thread, and React state may only be set from the JavaScript
        // thread.
        if (finished) scheduleOnRN(handleBurstComplete);
      }),
    );
  };
  return { burst, isBursting, progress };
}
