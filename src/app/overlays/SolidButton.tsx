import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';

interface SolidButtonProps {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  /** A spinner takes the place of the title. */
  isBusy?: boolean;
  isSecondary?: boolean;
  accessibilityLabel?: string;
  testID?: string;
}

/** The way out of an overlay. It needs no theme, so it works where there is none. */
export function SolidButton({
  title,
  onPress,
  disabled = false,
  isBusy = false,
  isSecondary = false,
  accessibilityLabel = title,
  testID,
}: SolidButtonProps) {
  return (
    <Pressable
      style={({ pressed }) => [
        styles.button,
        isSecondary && styles.secondary,
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
      onPress={onPress}
      disabled={disabled || isBusy}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-busy={isBusy}
      testID={testID}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={COLORS.white} />
      ) : (
        <Text style={[styles.title, isSecondary && styles.secondaryTitle]}>{title}</Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 48,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
    backgroundColor: COLORS.primary,
  },
  secondary: { backgroundColor: COLORS.background.secondary },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.6 },
  title: { fontFamily: 'DMSans-SemiBold', fontSize: 16, textAlign: 'center', color: COLORS.white },
  secondaryTitle: { color: COLORS.text.primary },
});
