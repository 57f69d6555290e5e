/*
 * Two ways to show an error as text: a centred note that screen readers announce politely, and a
 * filled banner with the role of an alert. Both take wording that is ready to show.
 */
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface ErrorNoteProps {
  text?: string | null;
  /**
   * Applied last, so a caller can override the note's colour and alignment as well as add spacing.
   */
  style?: StyleProp<TextStyle>;
  testID: string;
}

/** What has just gone wrong. Without a text it takes no room. */
export function ErrorNote({ text, style, testID }: ErrorNoteProps) {
  const { colors } = useTheme();
  // Covers undefined, null and the empty string, so callers can pass their error state straight
  // in. The theme hook stays above this return to run at each render.
  if (!text) return null;
  return (
    <Text
      style={[styles.note, { color: colors.status.error }, style]}
      accessibilityLiveRegion="polite"
      testID={testID}
    >
      {text}
    </Text>
  );
}

/** Why the server has sent the draft back to this step. */
export function ErrorBanner({ text, testID }: { text: string; testID: string }) {
  const { colors } = useTheme();
  return (
    <View
      accessible
      accessibilityRole="alert"
      style={[styles.banner, { backgroundColor: colors.status.error }]}
      testID={testID}
    >
      <Text style={[TYPOGRAPHY.label, { color: colors.white }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  note: { ...TYPOGRAPHY.note, textAlign: 'center' },
  banner: {
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
  },
});
