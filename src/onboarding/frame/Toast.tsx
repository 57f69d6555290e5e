import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';

import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

interface ToastProps {
  message: string | null;
  icon?: ComponentProps<typeof Ionicons>['name'];
  /** Distance from the top of the screen's frame. */
  top: number;
}

/** Floats over the step. */
export function Toast({ message, icon, top }: ToastProps) {
  if (message === null) return null;
  return (
    <Animated.View
      style={[styles.box, { top }]}
      entering={FadeIn.duration(200)}
      exiting={FadeOut.duration(200)}
      accessibilityLiveRegion="polite"
    >
      {icon && <Ionicons name={icon} size={16} color={COLORS.white} />}
      <Text style={styles.text}>{message}</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    start: SPACING.xl,
    end: SPACING.xl,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    paddingVertical: SPACING.md,
    borderRadius: BORDER_RADIUS.sm,
    backgroundColor: COLORS.text.primary,
    boxShadow: '0 2px 4px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
  text: { ...TYPOGRAPHY.label, flexShrink: 1, color: COLORS.white, textAlign: 'center' },
});
