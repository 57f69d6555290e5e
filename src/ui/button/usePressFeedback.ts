/*
 * Gives a button one of two press effects: shrinking, or fading when an opacity is passed.
 */
import { useState } from 'react';

import { usePressScale } from '../usePressScale';

export function usePressFeedback(scaleValue: number, pressedOpacity: number | undefined) {
  const { scaleStyle, ...shrinking } = usePressScale(scaleValue);
  const [isPressed, setIsPressed] = useState(false);

  // Both hooks have run by here, which keeps their order the same for either effect.
  if (pressedOpacity === undefined) return { pressStyle: scaleStyle, ...shrinking };
  return {
    pressStyle: isPressed && { opacity: pressedOpacity },
    onPressIn: () => setIsPressed(true),
    onPressOut: () => setIsPressed(false),
  };
}
