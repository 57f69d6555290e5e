import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { useTheme } from './ThemeProvider';

interface CloseButtonProps {
  onPress: () => void;
  disabled?: boolean;
  /** In the top corner of the card that holds it, and not in the flow of a row. */
  inCorner?: boolean;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
}

export function CloseButton({ inCorner, style, accessibilityLabel, ...rest }: CloseButtonProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Pressable
      {...rest}
      style={({ pressed }) => [
        styles.button,
        inCorner ? styles.inCorner : styles.inRow,
        (pressed || rest.disabled) && styles.dimmed,
        style,
      ]}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ?? t('common.close')}
    >
      <Ionicons name="close" size={24} color={colors.text.secondary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  inCorner: { position: 'absolute', top: 4, end: 4, zIndex: 1 },
  // The glyph lines up with the content; the area for the finger reaches beyond it.
  inRow: { marginVertical: -10, marginEnd: -10 },
  dimmed: { opacity: 0.5 },
});
