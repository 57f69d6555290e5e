import { Pressable, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { ChatList } from './ChatList';

const OPTIONS = [
  { mode: 'recent', text: 'matches.sortMostRecent' },
  { mode: 'available', text: 'matches.sortAvailableFirst' },
] as const;

export function SortHeader({ list }: { list: ChatList }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const sortMode = useStore(list, (state) => state.sortMode);

  return (
    <View style={styles.header}>
      {OPTIONS.map(({ mode, text }) => {
        const isInUse = mode === sortMode;
        return (
          <Pressable
            key={mode}
            style={[
              styles.option,
              { backgroundColor: isInUse ? colors.primary : colors.background.secondary },
            ]}
            onPress={() => list.setSortMode(mode)}
            hitSlop={SPACING.xs}
            accessibilityRole="button"
            accessibilityLabel={t('matches.sortByLabel', { label: t(text) })}
            aria-selected={isInUse}
            testID={`matches-sort-${mode}-button`}
          >
            <Text style={[styles.text, { color: isInUse ? colors.white : colors.text.secondary }]}>
              {t(text)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    paddingTop: SPACING.md,
    paddingBottom: SPACING.sm,
  },
  option: {
    flexShrink: 1,
    justifyContent: 'center',
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.xl,
  },
  text: { ...TYPOGRAPHY.label, textAlign: 'center' },
});
