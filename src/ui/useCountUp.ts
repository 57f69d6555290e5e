/*
 * Animates a number by setting React state on each animation frame. A start first resets, which
 * abandons any earlier count, and then keeps the new count's cancel function in a ref for the next
 * reset or the unmount.
 */
import { useCallback, useEffect, useRef, useState } from 'react';

interface CountUpOptions {
  /** In milliseconds, without the delay. */
  duration?: number;
  /**
   * During the delay the value is already the starting one and isAnimating is true.
   */
  delay?: number;
  onComplete?: () => void;
}

/** A number that runs from one value to another, such as a balance after a reward. */
export function useCountUp(
  initialValue: number,
  { duration = 1000, delay = 0, onComplete }: CountUpOptions = {},
) {
  const [value, setValue] = useState(initialValue);
  const [isAnimating, setIsAnimating] = useState(false);
  const abandon = useRef(() => {});

  const reset = useCallback((newValue: number) => {
    abandon.current();
    setValue(newValue);
    setIsAnimating(false);
  }, []);

  const startAnimation = useCallback(
    (from: number, to: number) => {
      reset(from);
      // Nothing runs here, so onComplete is not called either.
      if (from === to) return;
      setIsAnimating(true);
      abandon.current = count(from, to, duration, delay, setValue, () => {
        setIsAnimating(false);
        onComplete?.();
      });
    },
    [reset, duration, delay, onComplete],
  );

  useEffect(() => () => abandon.current(), []);

  return { value, isAnimating, formatted: value.toLocaleString(), startAnimation, reset };
}

/** Returns the function that abandons the count: it then neither moves nor ends. */
function count(
  from: number,
  to: number,
  duration: number,
  delay: number,
  onValue: (value: number) => void,
  onEnd: () => void,
): () => void {
  let frame: number;
  let start: number | undefined;

  const step = (now: number) => {
    // Timed from the first frame, so the delay takes nothing from the duration.
    start ??= now;
    const progress = duration > 0 ? Math.min((now - start) / duration, 1) : 1;
    if (progress === 1) {
      // The target is set unrounded, so a fraction such as 0.5 is reached exactly.
      onValue(to);
      onEnd();
      return;
    }
    // Fast at first, then slowing: halfway in time gives 0.875, so 0 to 100 shows 88.
    const eased = 1 - (1 - progress) ** 3;
    onValue(Math.round(from + (to - from) * eased));
    frame = requestAnimationFrame(step);
  };
  const begin = () => {
    frame = requestAnimationFrame(step);
  };

  const timer = delay > 0 ? setTimeout(begin, delay) : undefined;
  if (!timer) begin();
  return () => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  };
}
