/*
 * Draws one answer of a prompt as a rounded button, with an optional icon beside its title. The
 * main answer gets white text on the brand's gradient; the others get a quiet background chosen to
 * stand out from the card. Caller styles come last and so win over the button's own, including the
 * dimming while it is pressed.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentProps } from 'react';
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';

interface PromptButtonProps {
  title: string;
  onPress: () => void;
  /** The answer that the prompt is made for; the others stand back. */
  isMain?: boolean;
  icon?: ComponentProps<typeof Ionicons>['name'];
  /**
   * Read out in place of the title, for an answer whose few words don't say enough by themselves.
   */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** An answer to a `PromptModal`. Where two share a row, some languages need two lines. */
export function PromptButton({
  title,
  onPress,
  isMain = false,
  icon,
  accessibilityLabel = title,
  style,
  testID,
}: PromptButtonProps) {
  const { theme, colors } = useTheme();
  // In the dark theme the card has the secondary background itself.
  const quietColor = colors.background[theme === 'dark' ? 'tertiary' : 'secondary'];
  // The icon and the title share this colour. White suits the gradient, while the quiet background
  // needs the theme's own text colour.
  const textColor = isMain ? colors.white : colors.text.primary;
  // The gradient is the first child, so it lies over the quiet background but under icon and
  // title. A long title takes a second line and then shrinks, at 15 points down to 12 and for the
  // main answer from 16 to 12.8.
  return (
    <Pressable
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: quietColor },
        pressed && styles.pressed,
        style,
      ]}
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
    >
      {isMain && (
        <LinearGradient
          colors={colors.primaryGradient}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={StyleSheet.absoluteFill}
        />
      )}
      {icon && <Ionicons name={icon} size={20} color={textColor} />}
      <Text
        style={[styles.title, isMain && styles.mainTitle, { color: textColor }]}
        numberOfLines={2}
        adjustsFontSizeToFit
        minimumFontScale={0.8}
      >
        {title}
      </Text>
    </Pressable>
  );
}

/**
 * Clipping the overflow gives the gradient the button's round corners. The title may shrink in
 * width, so beside an icon it wraps instead of pushing out of the row.
 */
const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    minHeight: 48,
    paddingHorizontal: SPACING.sm,
    paddingVertical: SPACING.xs,
    borderRadius: BORDER_RADIUS.md,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.8 },
  title: {
    flexShrink: 1,
    fontFamily: 'DMSans-SemiBold',
    fontSize: 15,
    lineHeight: 19,
    textAlign: 'center',
  },
  mainTitle: { fontSize: 16 },
});
