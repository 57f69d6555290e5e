import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

const BACK_WIDTH = 88;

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
  back: { flexGrow: 1, flexBasis: BACK_WIDTH, alignSelf: 'stretch', justifyContent: 'center' },
  // Keeps the title in the middle, for as long as that leaves it enough room.
  balance: { flexGrow: 1, flexShrink: 1, flexBasis: BACK_WIDTH },
  title: { ...TYPOGRAPHY.heading, flexShrink: 0, maxWidth: '70%' },
});
