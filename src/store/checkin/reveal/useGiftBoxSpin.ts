/*
 * Moves a highlight along the items of a box while isSpinning holds. Each step rests for the delay
 * that buildSpinSchedule gives it, and onLand is called when the delays have run out.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { OneShotTimer } from '@/core/oneShotTimer';

import { buildSpinSchedule, indexAfterSteps } from './spinSchedule';

interface Spin {
  isSpinning: boolean;
  itemCount: number;
  targetIndex: number;
  onTick: () => void;
  onLand: () => void;
}

/** Gives the item that the reel is passing. */
export function useGiftBoxSpin({ isSpinning, itemCount, targetIndex, onTick, onLand }: Spin) {
  const [highlightIndex, setHighlightIndex] = useState(0);
  // As effect events these call the newest callbacks, while a render that passes new functions
  // doesn't restart the spin.
  const land = useEffectEvent(onLand);
  const reach = useEffectEvent((step: number) => {
    setHighlightIndex(indexAfterSteps(itemCount, step));
    onTick();
  });

  useEffect(() => {
    if (!isSpinning) return undefined;
    const timer = new OneShotTimer();
    const schedule = buildSpinSchedule(itemCount, targetIndex);
    const take = (step: number) => {
      const delay = schedule[step];
      // With one item or none the schedule is empty, so the reel lands at once, without a tick.
      if (delay === undefined) return land();
      reach(step);
      timer.start(delay, () => take(step + 1));
    };
    take(0);
    return () => timer.stop();
  }, [isSpinning, itemCount, targetIndex]);

  return highlightIndex;
}
