/*
 * Draws the frame that the toasts share and the column of title and body inside it. ToastCard
 * takes its colours from the theme, lets the caller's style override them, and decides whether the
 * toast acts as a button. ToastTexts is meant to be a child of the card, where it fills the width
 * that a picture leaves.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { BORDER_RADIUS, SPACING } from '../scales';
import { Text } from '../Text';
import { useTheme } from '../ThemeProvider';
import { TYPOGRAPHY } from '../typography';

import { NO_ACTION } from './types';

interface ToastCardProps {
  isVisible: boolean;
  onPress?: () => void;
  /**
   * Applied after the base style and the theme colours, so a toast can replace the background,
   * border or direction.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export function ToastCard({ isVisible, onPress = NO_ACTION, style, children }: ToastCardProps) {
  const { colors } = useTheme();
  // Compared by identity: another empty function would make the card a button. The default covers
  // toasts that pass no handler.
  const isButton = onPress !== NO_ACTION;
  return (
    <Pressable
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: colors.cardBg, borderColor: colors.border.light },
        style,
        pressed && styles.pressed,
      ]}
      onPress={onPress}
      // Keyboards and screen readers must pass a toast by that is sliding away.
      disabled={!isButton || !isVisible}
      aria-hidden={!isVisible}
      accessibilityRole={isButton ? 'button' : undefined}
      accessibilityLiveRegion="polite"
    >
      {children}
    </Pressable>
  );
}

interface ToastTextsProps {
  title: string;
  titleColor?: string;
  titleLines?: number;
  /**
   * Null, undefined or empty text leaves out the second line altogether.
   */
  body?: string | null;
  bodyLines?: number;
}

export function ToastTexts({
  title,
  titleColor,
  titleLines = 1,
  body,
  bodyLines = 2,
}: ToastTextsProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.texts}>
      <Text
        style={[TYPOGRAPHY.subheading, { color: titleColor ?? colors.text.primary }]}
        numberOfLines={titleLines}
      >
        {title}
      </Text>
      {body ? (
        <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]} numberOfLines={bodyLines}>
          {body}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The card takes 94% of the width up to 480: 376 in a parent of 400, but 480 in one of 600.
 */
const styles = StyleSheet.create({
  card: {
    width: '94%',
    maxWidth: 480,
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.lg,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.15)',
  },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, gap: 2 },
});
