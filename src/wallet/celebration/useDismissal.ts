import { useEffect, useState } from 'react';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

import type { LevelUpData } from '../types';

import { DISMISSAL_CONFIG, getDismissalTimingConfig } from './animationConstants';

/** Fades the screen away after a claim, and brings it back at once for the next record. */
export function useDismissal(record: LevelUpData, isVisible: boolean, onEnd: () => void) {
  const isReduced = useReducedMotionPreference();
  const [dismissed, setDismissed] = useState<LevelUpData | null>(null);
  const dismissalOpacity = useSharedValue(1);
  const dismissalScale = useSharedValue(1);

  useEffect(() => {
    if (!isVisible) return;
    dismissalOpacity.set(1);
    dismissalScale.set(1);
  }, [record, isVisible, dismissalOpacity, dismissalScale]);

  const dismiss = () => {
    setDismissed(record);
    const timing = getDismissalTimingConfig();
    if (!isReduced) dismissalScale.set(withTiming(DISMISSAL_CONFIG.scale, timing));
    // Also when it is cut short: the player has claimed.
    dismissalOpacity.set(withTiming(0, timing, () => scheduleOnRN(onEnd)));
  };

  const style = useAnimatedStyle(() => ({
    opacity: dismissalOpacity.get(),
    transform: [{ scale: dismissalScale.get() }],
  }));
  return { style, dismiss, isDismissed: dismissed === record };
}
