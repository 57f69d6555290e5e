/*
 * Tells the user how many gems are needed and offers to dismiss the dialog or to open the gem
 * offers. It keeps no state: the parent controls `visible` and has to clear it in `onClose`.
 */
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { openGemOffers } from '@/wallet/openGemOffers';

import { WizardDialog } from './WizardDialog';

interface GemsNeededDialogProps {
  visible: boolean;
  gems: number;
  body: string;
  /**
   * Called on every way out: going back, declining, and moving on to the offers.
   */
  onClose: () => void;
  /** The step's own. */
  testID: string;
}

export function GemsNeededDialog({ visible, gems, body, onClose, testID }: GemsNeededDialogProps) {
  const { t } = useTranslation();
  return (
    <WizardDialog
      visible={visible}
      title={t('characterCreation.youNeedGems', { gems })}
      body={body}
      onBack={onClose}
      testID={`${testID}-insufficient-gems-modal`}
    >
      <Button
        variant="quiet"
        title={t('characterCreation.notNow')}
        onPress={onClose}
        accessibilityLabel="Dismiss insufficient gems modal"
        testID={`${testID}-insufficient-gems-dismiss`}
      />
      <Button
        title={t('characterCreation.getGems')}
        onPress={() => {
          // Comes first so that the parent can take the dialog down before the offers open.
          onClose();
          openGemOffers();
        }}
        accessibilityLabel="Go to gem store"
        testID={`${testID}-insufficient-gems-store`}
      />
    </WizardDialog>
  );
}
