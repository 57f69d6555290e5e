/*
 * Draws a failure as a centred line in the error colour, marked as an alert for screen readers.
 */
import { StyleSheet } from 'react-native';

import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/** Says what went wrong, and is nothing while nothing did. */
export function FailureLine({ text, testID }: { text: string | null; testID: string }) {
  const { colors } = useTheme();
  // An empty string counts as no failure too. The hook stands above this return because hooks must
  // run on every render.
  if (!text) return null;
  return (
    <Text
      style={[styles.line, { color: colors.status.error }]}
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      testID={testID}
    >
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({ line: { ...TYPOGRAPHY.note, textAlign: 'center' } });
