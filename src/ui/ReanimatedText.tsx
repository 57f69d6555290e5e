import Animated from 'react-native-reanimated';

import { Text } from './Text';

/** `Text` for styles driven by reanimated; `AnimatedText` is for React Native's own animated values. */
export const ReanimatedText = Animated.createAnimatedComponent(Text);
