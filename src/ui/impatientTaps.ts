import { useEffect, useState } from 'react';

import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';

/** Longer than people take from one tap of a series to the next. */
const PAUSE_MS = 400;

const touches = new Store({ count: 0 });

/** For a view around screens that slide in, since those hear no touch. It never takes the touch. */
export function noteTouch(): boolean {
  touches.set({ count: touches.get().count + 1 });
  return false;
}

/**
 * False until the finger has paused once: till then its taps are meant for the screen before, whose
 * button stood in the same place.
 */
export function useTakesTouches(): boolean {
  const [takesTouches, setTakesTouches] = useState(false);
  useEffect(() => {
    if (takesTouches) return undefined;
    const timer = new OneShotTimer();
    const waitForPause = () => timer.start(PAUSE_MS, () => setTakesTouches(true));
    waitForPause();
    const unsubscribe = touches.subscribe(waitForPause);
    return () => {
      timer.stop();
      unsubscribe();
    };
  }, [takesTouches]);
  return takesTouches;
}
