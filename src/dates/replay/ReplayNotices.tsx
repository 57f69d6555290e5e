import { useTranslation } from '@/i18n/translator';
import { LoadingNotice, Notice } from '@/ui/Notice';
import { useTheme } from '@/ui/ThemeProvider';

export function ReplayLoading() {
  const { t } = useTranslation();
  return (
    <LoadingNotice
      text={t('dateReplay.loading')}
      accessibilityLabel="Loading date replay"
      testID="date-replay-loading"
    />
  );
}

export function ReplayFailure({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Notice
      text={t('dateReplay.loadError')}
      textColor={colors.text.primary}
      retry={{
        onPress: onRetry,
        accessibilityLabel: 'Retry loading date replay',
        testID: 'date-replay-retry-button',
      }}
      accessibilityLabel="Failed to load date details"
      testID="date-replay-error"
    />
  );
}
