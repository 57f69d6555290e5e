import { useTranslation } from '@/i18n/translator';
import { Button, ButtonRow, type ButtonProps } from '@/ui/Button';

interface DialogButtonsProps extends ButtonProps {
  onCancel: () => void;
  cancelTestID: string;
}

/** The button that goes ahead, and before it a Cancel that waits while that one is busy. */
export function DialogButtons({ onCancel, cancelTestID, ...goAhead }: DialogButtonsProps) {
  const { t } = useTranslation();
  return (
    <ButtonRow>
      <Button
        variant="quiet"
        title={t('common.cancel')}
        onPress={onCancel}
        disabled={goAhead.busy}
        accessibilityLabel="Cancel"
        testID={cancelTestID}
      />
      <Button {...goAhead} />
    </ButtonRow>
  );
}
