import { useEffect, useEffectEvent, useState } from 'react';
import { css, useReducedMotion, useSharedValue } from 'react-native-reanimated';

import { useIsInFront } from '@/core/useIsInFront';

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

const pulses = css.create({
  beating: {
    animationName: { from: { opacity: 1 }, to: { opacity: 0.3 } },
    animationDuration: 500,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  },
  // From the middle of a beat: nothing tells where a CSS animation has stopped.
  recovering: {
    animationName: { from: { opacity: 0.65 } },
    animationDuration: 150,
    // A browser would keep those of the beat, and the ring would flicker for ever.
    animationDirection: 'normal',
    animationIterationCount: 1,
  },
});

export function usePulse(isLow: boolean, isRefilling: boolean) {
  const isStill = useReducedMotion();
  const isInFront = useIsInFront();
  const [wasLow, setWasLow] = useState(false);
  if (isLow && !wasLow) setWasLow(true);
  if (isRefilling && wasLow) setWasLow(false);
  // On a phone an endless beat costs every frame, seen or not.
  return wasLow && !isStill && (isLow ? isInFront && pulses.beating : pulses.recovering);
}
