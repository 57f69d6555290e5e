/*
 * Shows categories as a wrapping row of coloured pills, in the order given and cut at a maximum.
 */
import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { categoryLabel, getCategoryAccentColor, isKnownCategory } from './categories';
import type { CategoryTag } from './types';

interface CategoryPillsProps {
  categories?: readonly CategoryTag[] | null;
  /**
   * The surplus is dropped without a sign: of six categories, the default shows the first four.
   */
  maxVisible?: number;
  size?: 'sm' | 'md';
  style?: StyleProp<ViewStyle>;
}

/**
 * The memo compares props by identity, so a parent that builds a new array or style each time
 * renders the pills again.
 */
export const CategoryPills = memo(function CategoryPills({
  categories,
  maxVisible = 4,
  size = 'sm',
  style,
}: CategoryPillsProps) {
  const { t } = useTranslation();
  // Affects the pill's colour alone; the label is white in either theme.
  const isDark = useTheme().theme === 'dark';
  // Has to follow the hooks above, which React needs to run on every render. Null, undefined and
  // an empty list draw no row at all.
  if (!categories?.length) return null;

  const isLarger = size === 'md';
  return (
    <View style={[styles.row, style]}>
      {categories.slice(0, maxVisible).map(({ key, label }) => (
        <View
          key={key}
          style={[
            isLarger ? styles.largerPill : styles.pill,
            { backgroundColor: getCategoryAccentColor(key, isDark) },
          ]}
        >
          <Text
            style={[
              styles.label,
              isLarger && styles.largerLabel,
              !isKnownCategory(key) && styles.untranslated,
            ]}
          >
            {categoryLabel(key, t, label)}
          </Text>
        </View>
      ))}
    </View>
  );
});

/**
 * The larger label is listed after the base label, so its 12 replaces the 11, while the larger
 * pill is used in place of the smaller one.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  pill: { paddingHorizontal: 10, paddingVertical: 4, borderRadius: BORDER_RADIUS.md },
  largerPill: { paddingHorizontal: 12, paddingVertical: 6, borderRadius: BORDER_RADIUS.lg },
  label: { fontFamily: 'DMSans-SemiBold', fontSize: 11, color: COLORS.white },
  largerLabel: { fontSize: 12 },
  /** The server's word, or its key. */
  untranslated: { textTransform: 'capitalize' },
});
