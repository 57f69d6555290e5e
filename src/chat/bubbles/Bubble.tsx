import type { ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  View,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

const TAIL_RADIUS = 4;

/** Round but for the lower corner on the sender's side. */
export const bubbleShape = (isOwn = false): ViewStyle => (isOwn ? styles.own : styles.other);

/** A press that is held, and the same as an action for those who use a screen reader. */
export const heldPress = (onLongPress: () => void): PressableProps => ({
  onLongPress,
  delayLongPress: 500,
  accessibilityActions: [{ name: 'longpress' }],
  onAccessibilityAction: onLongPress,
});

interface BubbleProps {
  isOwn?: boolean;
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export function Bubble({ isOwn, onLongPress, style, children }: BubbleProps) {
  const { chat } = useTheme().colors;
  const backgroundColor = isOwn ? chat.myMessage : chat.otherMessage;
  const look = [styles.bubble, bubbleShape(isOwn), { backgroundColor }, style];
  return onLongPress ? (
    <Pressable {...heldPress(onLongPress)} style={look}>
      {children}
    </Pressable>
  ) : (
    <View style={look}>{children}</View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    flexShrink: 1,
    maxWidth: '78%',
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.lg,
  },
  own: { borderRadius: BORDER_RADIUS.xl, borderBottomEndRadius: TAIL_RADIUS },
  other: { borderRadius: BORDER_RADIUS.xl, borderBottomStartRadius: TAIL_RADIUS },
});
