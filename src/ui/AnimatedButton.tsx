/*
 * Splits what usePressScale returns: the handlers go on the outer Pressable, the animated style on
 * the face inside it. So the area that takes the touch keeps its size while the face scales.
 */
import type { ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

import { usePressScale } from './usePressScale';

interface AnimatedButtonProps extends Omit<PressableProps, 'style' | 'children'> {
  /** Of the face, which holds the content and shrinks under the finger. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  scaleValue?: number;
}

export function AnimatedButton({
  style,
  children,
  scaleValue = 0.95,
  ...rest
}: AnimatedButtonProps) {
  // The caller's props are spread after these handlers, so one of the same name replaces the
  // handler from here.
  const { scaleStyle, ...pressHandlers } = usePressScale(scaleValue);
  return (
    <Pressable {...pressHandlers} {...rest}>
      <Animated.View style={[style, scaleStyle]}>{children}</Animated.View>
    </Pressable>
  );
}
