/*
 * Counts a gem reward up from zero in 20 even steps spread over COUNT_MS, while the phase is
 * 'counting'.
 */
import { useEffect, useState } from 'react';

import type { CheckInReward } from '../../types';

import { COUNT_MS, type RevealPhase } from './RevealSequence';

const STEPS = 20;

export function useGemCountUp(phase: RevealPhase, reward: CheckInReward | null): number {
  const total = reward?.kind === 'gems' ? reward.quantity : 0;
  const [step, setStep] = useState(0);

  useEffect(() => {
    if (phase !== 'counting') return undefined;
    const timer = setInterval(() => setStep((last) => Math.min(STEPS, last + 1)), COUNT_MS / STEPS);
    return () => clearInterval(timer);
  }, [phase]);

  // With 40 gems, step 5 shows 10. Landing shows the total whatever the step, so a skipped count
  // still ends right.
  return phase === 'landed' ? total : Math.round((total * step) / STEPS);
}
