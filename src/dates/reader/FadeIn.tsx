import { useLayoutEffect, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useAppForeground } from '@/ui/useAppForeground';

export const FADE_IN_MS = 300;

interface FadeInProps {
  /** It fades in anew whenever this changes. */
  page?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
  testID?: string;
}

export function FadeIn({ page, style, ...rest }: FadeInProps) {
  const opacity = useSharedValue(0);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  useLayoutEffect(() => {
    opacity.set(
      withSequence(withTiming(0, { duration: 0 }), withTiming(1, { duration: FADE_IN_MS })),
    );
  }, [page, opacity]);
  // A fade that was cut off in the background would leave the text unseen.
  useAppForeground(() => opacity.set(1), [opacity], 0);

  return <Animated.View {...rest} style={[style, fade]} />;
}
