/*
 * Picks a button's background or border and the colour of its text from the theme. Callers must
 * cope with a missing face, since gradient and plain give an ink alone.
 */
import type { ViewStyle } from 'react-native';

import type { ThemeColors } from '../colors';

export type ButtonVariant = 'gradient' | 'solid' | 'danger' | 'quiet' | 'outline' | 'plain';

export function lookOf(
  variant: ButtonVariant,
  colors: ThemeColors,
  isDark: boolean,
): { face?: ViewStyle; ink: string } {
  // There is no default, so under strict type checks a new variant without a case fails to
  // compile.
  switch (variant) {
    case 'gradient':
      return { ink: colors.white };
    case 'solid':
      return { face: { backgroundColor: colors.primary }, ink: colors.white };
    case 'danger':
      return { face: { backgroundColor: colors.status.error }, ink: colors.white };
    case 'quiet':
      // In the dark theme cards and sheets have the secondary background themselves.
      return {
        face: { backgroundColor: colors.background[isDark ? 'tertiary' : 'secondary'] },
        ink: colors.text.primary,
      };
    case 'outline':
      return {
        face: { borderWidth: 1, borderColor: colors.border.dark },
        ink: colors.text.primary,
      };
    case 'plain':
      return { ink: colors.text.secondary };
  }
}
