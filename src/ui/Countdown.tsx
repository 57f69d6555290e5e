/*
 * Splits the time into signs and draws each in a cell with a minimum width, in a line that runs
 * left to right in every language. A screen reader gets the line as one timer with one label, and
 * the cells are hidden from it.
 */
import { StyleSheet } from 'react-native';

import { LeftToRight } from './layoutDirection';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

interface CountdownProps {
  time: string;
  size?: 'large' | 'small';
  accessibilityLabel?: string;
  testID?: string;
}

/** Our font has no figures of equal width, so each gets a cell: else the line jumps every second. */
export function Countdown({
  time,
  size = 'large',
  accessibilityLabel = time,
  testID,
}: CountdownProps) {
  const { colors } = useTheme();
  const cells = CELLS[size];
  return (
    <LeftToRight
      style={styles.line}
      accessible
      accessibilityRole="timer"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
    >
      {[...time].map((sign, place) => (
        <Text
          key={place}
          style={[cells.sign, sign !== ':' && cells.figure, { color: colors.text.primary }]}
          maxFontSizeMultiplier={1}
          aria-hidden
        >
          {sign}
        </Text>
      ))}
    </LeftToRight>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row' } });

/**
 * A digit's cell takes the figure's wider minimum over the sign's, a colon keeps the narrow one: a
 * large "12:05" needs at least 4 × 23 + 14 = 106. The widths are fixed, so the text may not grow
 * with the system's font scale.
 */
const CELLS = {
  large: StyleSheet.create({
    sign: { ...TYPOGRAPHY.figure, minWidth: 14, textAlign: 'center' },
    figure: { minWidth: 23 },
  }),
  small: StyleSheet.create({
    sign: { ...TYPOGRAPHY.subheading, minWidth: 6, textAlign: 'center' },
    figure: { minWidth: 11.5 },
  }),
};
