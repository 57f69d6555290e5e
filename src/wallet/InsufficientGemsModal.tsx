import { StyleSheet } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { Button, ButtonRow } from '@/ui/Button';
import { PromptLayer } from '@/ui/PromptLayer';
import { PromptMessage } from '@/ui/PromptMessage';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';

interface InsufficientGemsProps {
  gemsNeeded: number;
  currentBalance: number;
  /** Translated, and fit for "You need 50 gems to …". */
  actionLabel: string;
  onCancel: () => void;
  onGoToStore: () => void;
  testID?: string;
}

const TEST_ID = 'insufficient-gems-modal';

/** Only tells. `useGemGate` decides when. */
export function InsufficientGemsModal({
  visible,
  testID = TEST_ID,
  ...shortfall
}: InsufficientGemsProps & { visible: boolean }) {
  const { t } = useTranslation();
  const modal = useCoordinatedModal(ModalId.InsufficientGems, visible, {
    nativeShowAck: true,
    onDropped: shortfall.onCancel,
  });
  return (
    <PromptModal
      visible={visible}
      coordinated={modal}
      name={t('store.needMoreGemsTitle')}
      onBack={shortfall.onCancel}
      testID={testID}
    >
      <Shortfall {...shortfall} testID={testID} />
    </PromptModal>
  );
}

/** The same card, for laying over a modal that is on screen already. */
export function InsufficientGemsContent({ testID = TEST_ID, ...shortfall }: InsufficientGemsProps) {
  return (
    <PromptLayer testID={testID}>
      <Shortfall {...shortfall} testID={testID} />
    </PromptLayer>
  );
}

function Shortfall({ onCancel, onGoToStore, testID, ...told }: Required<InsufficientGemsProps>) {
  const { t } = useTranslation();
  return (
    <>
      <PromptMessage
        icon="diamond"
        title={t('store.needMoreGemsTitle')}
        body={t('store.insufficientGemsMessage', told)}
        testID={testID}
      />
      <ButtonRow style={styles.answers}>
        <Button
          variant="quiet"
          title={t('common.cancel')}
          numberOfLines={1}
          onPress={onCancel}
          accessibilityLabel="Cancel"
          testID={`${testID}-cancel-button`}
        />
        <Button
          variant="gradient"
          title={t('common.goToStore')}
          numberOfLines={1}
          onPress={onGoToStore}
          accessibilityLabel="Go to store to buy gems"
          testID={`${testID}-store-button`}
        />
      </ButtonRow>
    </>
  );
}

const styles = StyleSheet.create({
  answers: { marginTop: SPACING.xl },
});
