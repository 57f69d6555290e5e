import { useIsInFront } from '@/core/useIsInFront';

import { useReducedMotionPreference } from './useReducedMotionPreference';

/** For endless movement, which on a phone costs every frame: the user wants none, or sees none of it. */
export function useIsStill(): boolean {
  const isReduced = useReducedMotionPreference();
  return !useIsInFront() || isReduced;
}
