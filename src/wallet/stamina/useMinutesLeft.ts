import { useEffect, useRef, useState } from 'react';

const MINUTE = 60_000;

/** Counts down from the minutes that the server named last. */
export function useMinutesLeft(minutes: number): number {
  const [count, setCount] = useState({ from: minutes, passed: 0 });
  if (count.from !== minutes) setCount({ from: minutes, passed: 0 });

  const namedAt = useRef(0);
  useEffect(() => {
    namedAt.current = Date.now();
  }, [minutes]);

  useEffect(() => {
    const timer = setInterval(() => {
      // By the clock, since timers stand still while the app is in the background.
      const passed = Math.floor((Date.now() - namedAt.current) / MINUTE);
      setCount(({ from }) => ({ from, passed }));
    }, MINUTE);
    return () => clearInterval(timer);
  }, []);

  return Math.max(0, count.from - count.passed);
}
