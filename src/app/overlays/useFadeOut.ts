import { useEffect, useState } from 'react';
import { Animated, Platform } from 'react-native';

/** Fades an overlay out once it has done its duty. Then it is gone, and stays so. */
export function useFadeOut(isDone: boolean, duration: number) {
  const [opacity] = useState(() => new Animated.Value(1));
  const [isGone, setIsGone] = useState(isDone);

  useEffect(() => {
    if (!isDone) return;
    const fade = Animated.timing(opacity, {
      toValue: 0,
      duration,
      useNativeDriver: Platform.OS !== 'web',
    });
    fade.start(({ finished }) => {
      if (finished) setIsGone(true);
    });
    return () => fade.stop();
  }, [isDone, duration, opacity]);

  return { opacity, isGone };
}
