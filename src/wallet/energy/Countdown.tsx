/*
 * Shows a formatted time with each character in a cell of its own, while screen readers get the
 * whole string as one timer.
 */
import { StyleSheet } from 'react-native';

import { LeftToRight } from '@/ui/layoutDirection';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/** Our font has no figures of equal width, so each gets a cell: else the line jumps every second. */
export function Countdown({ time, testID }: { time: string; testID: string }) {
  // Keyed by place, so a changed figure updates its cell instead of replacing it. The row runs
  // left to right even where the layout is mirrored.
  const { colors } = useTheme();
  return (
    <LeftToRight
      style={styles.line}
      accessible
      accessibilityRole="timer"
      accessibilityLabel={time}
      testID={testID}
    >
      {[...time].map((sign, place) => (
        <Text
          key={place}
          style={[styles.sign, sign !== ':' && styles.figure, { color: colors.text.primary }]}
          maxFontSizeMultiplier={1}
          aria-hidden
        >
          {sign}
        </Text>
      ))}
    </LeftToRight>
  );
}

/**
 * `figure` comes after `sign` and overrides its width: 04:59 takes 4 × 23 + 14 = 106. Font scaling
 * is capped at 1 to fit these cells.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row' },
  sign: { ...TYPOGRAPHY.figure, minWidth: 14, textAlign: 'center' },
  figure: { minWidth: 23 },
});
