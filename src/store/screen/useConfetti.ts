/*
 * Shows confetti for three seconds: `celebrate` raises a flag, and an effect lowers it again.
 */
import { useCallback, useEffect, useState } from 'react';

import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

const CONFETTI_MS = 3000;

/** A second reason to celebrate neither restarts nor extends a run. */
export function useConfetti() {
  const isMotionReduced = useReducedMotionPreference();
  const [isRunning, setIsRunning] = useState(false);
  useEffect(() => {
    if (!isRunning) return undefined;
    const timer = setTimeout(() => setIsRunning(false), CONFETTI_MS);
    return () => clearTimeout(timer);
  }, [isRunning]);

  // Setting true again changes no state, so the effect keeps its first timer.
  const celebrate = useCallback(() => setIsRunning(true), []);
  return { showsConfetti: isRunning && !isMotionReduced, celebrate };
}
