/*
 * Shows a character's categories as a row of small tinted labels, worded by `categoryLabel` in the
 * app's language, with the label that came with the category handed over as well.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { categoryLabel } from '../categories';
import type { CategoryTag } from '../types';

/** At this size the primary colour itself can't be read on a dark card. */
const PRIMARY_ON_DARK = '#A594FF';

/** Wraps where its parent limits its width. */
export function CategoryChips({ categories }: { categories: CategoryTag[] }) {
  // The `key` of a category also serves as React's key, so it has to be unique within the list.
  const { t } = useTranslation();
  const color = useTheme().theme === 'dark' ? PRIMARY_ON_DARK : COLORS.primary;
  return (
    <View style={styles.row}>
      {categories.map(({ key, label }) => (
        <View key={key} style={styles.chip}>
          <Text style={[styles.label, { color }]}>{categoryLabel(key, t, label)}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The `20` appended to the colour is its alpha in hex, 32 of 255 or about an eighth. This works
 * only while the primary colour is written with six hex digits. `maxWidth` makes a long label wrap
 * inside its chip instead of running out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.xs, paddingTop: 2 },
  chip: {
    maxWidth: '100%',
    paddingHorizontal: SPACING.sm,
    paddingVertical: 3,
    borderRadius: BORDER_RADIUS.sm,
    backgroundColor: `${COLORS.primary}20`,
  },
  label: { fontFamily: 'DMSans-SemiBold', fontSize: 10 },
});
