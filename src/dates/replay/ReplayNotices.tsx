import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function ReplayLoading() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.area} accessibilityLabel="Loading date replay" testID="date-replay-loading">
      <ActivityIndicator size="large" color={colors.primary} />
      <Text style={[styles.text, { color: colors.text.secondary }]}>{t('dateReplay.loading')}</Text>
    </View>
  );
}

export function ReplayFailure({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View
      style={styles.area}
      accessibilityLabel="Failed to load date details"
      testID="date-replay-error"
    >
      <Text style={[styles.text, { color: colors.text.primary }]}>{t('dateReplay.loadError')}</Text>
      <Button
        title={t('common.retry')}
        onPress={onRetry}
        style={styles.retry}
        accessibilityLabel="Retry loading date replay"
        testID="date-replay-retry-button"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.lg,
    padding: SPACING.xl,
  },
  text: { ...TYPOGRAPHY.lead, textAlign: 'center' },
  retry: { paddingHorizontal: SPACING.xxl },
});
