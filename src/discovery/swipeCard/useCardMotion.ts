import { useEffect } from 'react';
import {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  type SharedValue,
} from 'react-native-reanimated';

const DEGREES_PER_POINT = 0.075;
const WAITING_SCALE = 0.95;
// React Native's spring of tension 60 and friction 8, in reanimated's terms.
const GROW = { mass: 1, stiffness: 302.6, damping: 25 };

/** A card waits a little smaller, grows when its turn comes, and tilts as it is dragged. */
export function useCardMotion(isNext: boolean, pan?: SharedValue<number>) {
  const scale = useSharedValue(isNext ? WAITING_SCALE : 1);
  useEffect(() => scale.set(isNext ? WAITING_SCALE : withSpring(1, GROW)), [isNext, scale]);

  return useAnimatedStyle(() => {
    const x = pan?.get() ?? 0;
    return {
      transform: [
        { translateX: x },
        { rotate: `${x * DEGREES_PER_POINT}deg` },
        { scale: scale.get() },
      ],
    };
  });
}
