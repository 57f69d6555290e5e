import { useEffect, useEffectEvent, useState } from 'react';

const MINUTE = 60_000;

/**
 * Counts down from the minutes that the server named last. Once they are over, it tells so each
 * minute until others are named.
 */
export function useMinutesLeft(minutes: number, onTimeUp?: () => void): number {
  const [count, setCount] = useState({ from: minutes, passed: 0 });
  if (count.from !== minutes) setCount({ from: minutes, passed: 0 });

  const tick = useEffectEvent((passed: number) => {
    setCount({ from: minutes, passed });
    if (passed >= minutes) onTimeUp?.();
  });

  useEffect(() => {
    const namedAt = Date.now();
    // By the clock, since timers stand still while the app is in the background.
    const timer = setInterval(() => tick(Math.floor((Date.now() - namedAt) / MINUTE)), MINUTE);
    return () => clearInterval(timer);
  }, [minutes]);

  return Math.max(0, count.from - count.passed);
}
