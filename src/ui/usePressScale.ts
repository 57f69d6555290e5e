import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

// React Native's spring of tension 300 and friction 10, in reanimated's terms.
const SPRING = { mass: 1, stiffness: 1171.4, damping: 31 };

/** A face that shrinks under the finger and springs back when it lifts. */
export function usePressScale(pressedScale: number, spring = SPRING) {
  const scale = useSharedValue(1);
  const scaleStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  return {
    scaleStyle,
    onPressIn: () => scale.set(withSpring(pressedScale, spring)),
    onPressOut: () => scale.set(withSpring(1, spring)),
  };
}
