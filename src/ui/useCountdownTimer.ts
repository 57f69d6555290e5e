import { useEffect, useMemo, useRef, useSyncExternalStore } from 'react';

import { useIsInFront } from '@/core/useIsInFront';

export interface CountdownState {
  /** Hours, minutes and seconds, as "36:05:09". */
  formatted: string;
  isComplete: boolean;
  totalSeconds: number;
  hours: number;
  minutes: number;
  seconds: number;
}

/**
 * Counts down to a moment that the server gave. `onComplete` is called once for each moment, and
 * also when there is none to wait for. Where nobody sees the seconds, only their end is drawn.
 */
export function useCountdownTimer(
  target: string | Date | null | undefined,
  onComplete?: () => void,
): CountdownState {
  const moment = momentOf(target);
  const isInFront = useIsInFront();
  const countdown = useMemo(() => createCountdown(moment, isInFront), [moment, isInFront]);
  const secondsLeft = useSyncExternalStore(countdown.subscribe, countdown.getSecondsLeft);
  const isComplete = secondsLeft === COMPLETE;

  const announced = useRef<number | null>(undefined);
  useEffect(() => {
    if (!isComplete) {
      announced.current = undefined;
    } else if (onComplete && announced.current !== moment) {
      announced.current = moment;
      onComplete();
    }
  }, [isComplete, moment, onComplete]);

  const totalSeconds = Math.max(0, secondsLeft);
  const hours = Math.floor(totalSeconds / 3600);
  const minutes = Math.floor((totalSeconds % 3600) / 60);
  const seconds = totalSeconds % 60;
  const formatted = [hours, minutes, seconds]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
  return { formatted, isComplete, totalSeconds, hours, minutes, seconds };
}

const COMPLETE = -1;

/** Reads the device's clock once a second, so it is right again after the app was held up. */
function createCountdown(moment: number | null, tellsSeconds: boolean) {
  let secondsLeft = secondsUntil(moment);
  return {
    getSecondsLeft: () => secondsLeft,
    subscribe(notify: () => void) {
      if (secondsLeft === COMPLETE) return () => {};
      const timer = setInterval(() => {
        secondsLeft = secondsUntil(moment);
        if (secondsLeft === COMPLETE) clearInterval(timer);
        if (tellsSeconds || secondsLeft === COMPLETE) notify();
      }, 1000);
      return () => clearInterval(timer);
    },
  };
}

function secondsUntil(moment: number | null): number {
  const remaining = moment === null ? 0 : moment - Date.now();
  return remaining > 0 ? Math.floor(remaining / 1000) : COMPLETE;
}

function momentOf(target: string | Date | null | undefined): number | null {
  const moment = target ? new Date(target).getTime() : NaN;
  return Number.isNaN(moment) ? null : moment;
}
