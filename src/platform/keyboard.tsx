import {
  KeyboardAvoidingView,
  KeyboardProvider,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import type { KeyboardRoom } from './keyboard.types';

function Spacer({ minHeight }: { minHeight: number }) {
  // An offset, and so negative.
  const { height } = useReanimatedKeyboardAnimation();
  const style = useAnimatedStyle(() => ({ height: Math.max(minHeight, -height.get()) }));
  return <Animated.View style={style} />;
}

export const keyboard: KeyboardRoom = {
  // The provider takes the keyboard of a modal over from the system: there, React Native's own
  // KeyboardAvoidingView can't be relied on.
  Provider: KeyboardProvider,
  AvoidingView: (props) => <KeyboardAvoidingView {...props} behavior="padding" />,
  Spacer,
};
