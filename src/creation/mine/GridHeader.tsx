import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function GridHeader({ onBack }: { onBack: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.header}>
      <Pressable
        style={styles.back}
        onPress={onBack}
        accessibilityRole="button"
        accessibilityLabel="Go back"
        testID="customs-grid-back"
      >
        <Text style={[TYPOGRAPHY.subheading, { color: colors.primary }]} numberOfLines={1}>
          {t('character.backArrow')}
        </Text>
      </Pressable>
      <Text
        style={[styles.title, { color: colors.text.primary }]}
        numberOfLines={1}
        accessibilityRole="header"
      >
        {t('character.yourCharacters')}
      </Text>
      <View style={styles.balance} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: 44, flexDirection: 'row', alignItems: 'center', paddingHorizontal: SPACING.lg },
  back: { flex: 1, minWidth: 88, alignSelf: 'stretch', justifyContent: 'center' },
  balance: { flex: 1 },
  title: { ...TYPOGRAPHY.heading, flexShrink: 1 },
});
