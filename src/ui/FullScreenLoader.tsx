/*
 * Centres a large spinner over the full area, with up to two lines of text below it. Its colours
 * are the constants in COLORS, not those of the current theme.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { COLORS } from './colors';
import { SPACING } from './scales';
import { Text } from './Text';
import { TYPOGRAPHY } from './typography';

/**
 * Both texts are optional, and an empty string counts as none: `!!` turns it into false, which
 * draws nothing.
 */
export function FullScreenLoader({ text, subtext }: { text?: string; subtext?: string }) {
  return (
    <View style={styles.area}>
      <ActivityIndicator size="large" color={COLORS.primary} />
      {!!text && <Text style={styles.text}>{text}</Text>}
      {!!subtext && <Text style={styles.subtext}>{subtext}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACING.xl,
    backgroundColor: COLORS.background.primary,
  },
  text: {
    ...TYPOGRAPHY.heading,
    marginTop: SPACING.lg,
    textAlign: 'center',
    color: COLORS.text.primary,
  },
  subtext: {
    ...TYPOGRAPHY.note,
    marginTop: SPACING.sm,
    textAlign: 'center',
    color: COLORS.text.secondary,
  },
});
