/*
 * Shows a spinner, a label for the phase of the update and one to three running dots. The phase
 * comes from the caller; only the count of the dots is kept here.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { OtaPhase } from '@/core/otaGate';
import { useTranslation } from '@/i18n/translator';

import { SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { MAX_FONT_SCALE } from './typography';

const FONT_SIZE = 15;
const DOT_STEP_MS = 400;

/**
 * `satisfies` makes a phase without a label a type error. `done` repeats the words of `checking`,
 * so the end of a search brings no new text.
 */
const LABELS = {
  checking: 'update.checking',
  downloading: 'update.downloading',
  updating: 'update.updating',
  done: 'update.checking',
} as const satisfies Record<OtaPhase, string>;

interface UpdateCheckIndicatorProps {
  phase: OtaPhase;
  color?: string;
  testID?: string;
}

/** Says what the search for an over-the-air update is doing. */
export function UpdateCheckIndicator({ phase, color, testID }: UpdateCheckIndicatorProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [dots, setDots] = useState(1);

  // The count goes 1, 2, 3 and back to 1, since 3 % 3 + 1 = 1. With no dependencies, a change of
  // phase doesn't restart it.
  useEffect(() => {
    const timer = setInterval(() => setDots((count) => (count % 3) + 1), DOT_STEP_MS);
    return () => clearInterval(timer);
  }, []);

  // One colour for spinner, words and dots.
  const tint = color ?? colors.indicator.primary;
  const textStyle = [styles.text, { color: tint }];
  return (
    <View style={styles.row} testID={testID}>
      <ActivityIndicator size="small" color={tint} />
      <View style={styles.label}>
        <Text style={[textStyle, styles.words]}>{t(LABELS[phase])}</Text>
        <Text style={[textStyle, styles.dots]} aria-hidden>
          {'.'.repeat(dots)}
        </Text>
      </View>
    </View>
  );
}

/**
 * Words and their container may both shrink, so a long translation wraps and the dots keep their
 * width.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: SPACING.lg,
  },
  label: { flexDirection: 'row', flexShrink: 1 },
  text: { fontFamily: 'DMSans-Medium', fontSize: FONT_SIZE },
  words: { flexShrink: 1 },
  // Wide enough for three dots at the largest font scale: the words never move.
  dots: { width: Math.ceil(FONT_SIZE * MAX_FONT_SCALE * 1.1) },
});
