import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/** Colours the card that holds it. The dark tints are translucent: the story would show through them alone. */
export function CardTint({ color }: { color: string }) {
  return <View style={[StyleSheet.absoluteFill, styles.tint, { backgroundColor: color }]} />;
}

export function ResultBox({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return <View style={[styles.box, { backgroundColor: `${colors.cardBg}B3` }]}>{children}</View>;
}

interface ResultLineProps {
  label: string;
  value?: string;
  valueColor?: string;
  /** What a screen reader says in place of the value. */
  spokenValue?: string;
}

/** A label, and its value at the other end of the line. */
export function ResultLine({ label, value, valueColor, spokenValue }: ResultLineProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.line} accessible>
      <Text style={[styles.label, { color: colors.text.secondary }]}>{label}</Text>
      {value !== undefined && (
        <Text
          style={[styles.value, { color: valueColor ?? colors.text.primary }]}
          accessibilityLabel={spokenValue}
        >
          {value}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tint: { borderRadius: BORDER_RADIUS.lg - 1, pointerEvents: 'none' },
  box: {
    alignSelf: 'stretch',
    gap: SPACING.sm,
    marginTop: SPACING.md,
    padding: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
  },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACING.sm,
  },
  label: { ...TYPOGRAPHY.label, flexShrink: 1 },
  value: { ...TYPOGRAPHY.subheading, fontFamily: 'DMSans-Bold' },
});
