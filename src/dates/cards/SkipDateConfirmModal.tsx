import { useTranslation } from '@/i18n/translator';
import { ConfirmModal, type ConfirmationProps } from '@/ui/ConfirmModal';

export function SkipDateConfirmModal({
  testID = 'skip-date-confirm-modal',
  ...confirmation
}: ConfirmationProps) {
  const { t } = useTranslation();
  return (
    <ConfirmModal
      {...confirmation}
      title={t('date.skipThisDate')}
      body={t('date.alwaysGoOnAnother')}
      confirm={{
        title: t('common.skip'),
        accessibilityLabel: 'Skip date',
        accessibilityHint: 'Confirms skipping the date',
        testID: `${testID}-skip-button`,
      }}
      testID={testID}
    />
  );
}
