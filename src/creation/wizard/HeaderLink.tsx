/*
 * Draws a pressable line of text that dims while pressed. The props other than title and text
 * style go straight to the `Pressable`.
 */
import { Pressable, StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface HeaderLinkProps {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Overrides the primary colour, but not the disabled one, which is applied after it: a red
   * discard link still turns to the tertiary text colour when disabled.
   */
  textStyle?: StyleProp<TextStyle>;
  accessibilityLabel: string;
  testID: string;
}

/** A button of words only, for a corner of a step. */
export function HeaderLink({ title, textStyle, ...button }: HeaderLinkProps) {
  const { colors } = useTheme();
  return (
    <Pressable
      {...button}
      hitSlop={SPACING.sm}
      accessibilityRole="button"
      style={({ pressed }) => [styles.link, pressed && styles.pressed]}
    >
      <Text
        maxFontSizeMultiplier={1.3}
        numberOfLines={1}
        style={[
          styles.title,
          { color: colors.primary },
          textStyle,
          button.disabled && { color: colors.text.tertiary },
        ]}
      >
        {title}
      </Text>
    </Pressable>
  );
}

/**
 * The minimum height keeps a single short line easy to hit, and `hitSlop` widens the touch area
 * beyond it.
 */
const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  title: { ...TYPOGRAPHY.label, fontSize: 15 },
});
