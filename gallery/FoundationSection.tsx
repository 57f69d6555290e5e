/*
 * Draws the design tokens straight from the theme and the scale objects: a square for each colour,
 * a line for each text style and a block for each spacing or radius step. The lists are read with
 * Object.entries, so a new token appears without a change here. The exception is the row of text
 * colours, whose names are written out by hand.
 */
import { StyleSheet, View } from 'react-native';

import type { ThemeColors } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { row, Section, Specimen } from './Section';

export function FoundationSection() {
  const { colors } = useTheme();
  return (
    <Section title="Colours, type and measures">
      <Specimen label="ThemeColors" style={row}>
        {swatches(colors).map(([name, color]) => (
          <View
            key={name}
            accessibilityLabel={`${name} ${color}`}
            style={[styles.swatch, { backgroundColor: color, borderColor: colors.border.dark }]}
          />
        ))}
      </Specimen>
      <Specimen label="TYPOGRAPHY">
        {Object.entries(TYPOGRAPHY).map(([name, style]) => (
          <Text key={name} style={[style, { color: colors.text.primary }]}>
            {name}: it’s a match
          </Text>
        ))}
        {(['secondary', 'tertiary', 'link', 'warning', 'error'] as const).map((name) => (
          <Text key={name} style={[TYPOGRAPHY.body, { color: colors.text[name] }]}>
            text.{name}
          </Text>
        ))}
      </Specimen>
      <Specimen label="SPACING and BORDER_RADIUS" style={row}>
        {Object.entries(SPACING).map(([name, size]) => (
          <View key={name} style={{ width: size, height: 40, backgroundColor: colors.primary }} />
        ))}
        {Object.entries(BORDER_RADIUS).map(([name, borderRadius]) => (
          <View key={name} style={[styles.corner, { borderRadius, borderColor: colors.accent }]} />
        ))}
      </Specimen>
    </Section>
  );
}

/**
 * Refers to itself so that a palette may nest to any depth, with lists of colours beside single
 * ones.
 */
type Group = { [name: string]: string | readonly string[] | Group };

/**
 * Flattens the palette by calling itself on each value that is not a string and adding the name
 * and a dot to the path. The colour under text and then primary comes out named text.primary, so
 * equal names in different groups still give different React keys. A list takes the same branch,
 * as Object.entries names its items 0, 1 and so on.
 */
function swatches(group: ThemeColors | Group, path = ''): [name: string, color: string][] {
  return Object.entries(group).flatMap(([name, value]) =>
    typeof value === 'string'
      ? [[path + name, value]]
      : swatches(value as Group, `${path}${name}.`),
  );
}

const styles = StyleSheet.create({
  swatch: { width: 24, height: 24, borderRadius: BORDER_RADIUS.sm, borderWidth: 1 },
  corner: { width: 48, height: 48, borderWidth: 2 },
});
