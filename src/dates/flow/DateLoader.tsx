import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function DateLoader() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.column} testID="date-resume">
      <ActivityIndicator size="large" color={colors.primary} />
      <Text style={[styles.text, { color: colors.text.secondary }]}>
        {t('date.loadingDetails')}
      </Text>
    </View>
  );
}

export function DateLoadFailure({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.column}>
      <Text style={[styles.text, { color: colors.text.secondary }]} accessibilityRole="alert">
        {t('chat.dateLoadingErrorFallback')}
      </Text>
      <Button
        title={t('common.retry')}
        onPress={onRetry}
        style={styles.retry}
        testID="date-resume-retry"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.lg,
    padding: SPACING.xxl,
  },
  text: { ...TYPOGRAPHY.lead, maxWidth: 360, textAlign: 'center' },
  retry: { minWidth: 140 },
});
