import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function CategoryHeader({ title, onBack }: { title?: string; onBack?: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={[styles.bar, { borderBottomColor: colors.border.light }]}>
      <Pressable
        style={styles.side}
        onPress={onBack}
        accessibilityRole="button"
        accessibilityLabel={t('common.back')}
      >
        <Text style={[TYPOGRAPHY.button, { color: colors.primary }]}>{t('swipe.backArrow')}</Text>
      </Pressable>
      <Text
        style={[styles.title, { color: colors.text.primary }]}
        numberOfLines={1}
        accessibilityRole="header"
      >
        {title}
      </Text>
      <View style={styles.side} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    borderBottomWidth: 1,
  },
  side: { minWidth: 60, alignSelf: 'stretch', justifyContent: 'center' },
  title: { ...TYPOGRAPHY.heading, flex: 1, textAlign: 'center' },
});
