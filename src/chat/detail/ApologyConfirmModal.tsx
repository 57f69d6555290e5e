/*
 * Shows one of two cards for the same wish: the question whether to pay for an apology, or the
 * notice that the gems don't suffice. The balance, the cost and the loading state decide between
 * them on each drawing, and the two are never visible together. It holds no state of its own:
 * every answer goes back to the caller, who changes the visible flag.
 */
import { StyleSheet } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { Button, ButtonRow } from '@/ui/Button';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';

interface ApologyConfirmModalProps {
  visible: boolean;
  /**
   * With a cost of 0, a balance of 0 or more never counts as short, so the question is asked.
   */
  apologyCost: number;
  /** Null while the wallet hasn't loaded, which stops nobody. */
  gemBalance: number | null;
  onConfirm: () => void;
  /**
   * Reached from both cards, the back action and a dropped modal. The Cancel button is disabled
   * while loading but the back action isn't, so the caller has to ignore a cancel that comes while
   * sending.
   */
  onCancel: () => void;
  /**
   * Offered by the card for too few gems.
   */
  onGoToStore: () => void;
  isLoading?: boolean;
  testID?: string;
}

/** Asks before an apology is paid for, or says that the gems are too few for one. */
export function ApologyConfirmModal({
  visible,
  apologyCost,
  gemBalance,
  onConfirm,
  onCancel,
  onGoToStore,
  isLoading = false,
  testID,
}: ApologyConfirmModalProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // While it is being sent, the gems that go missing are the ones that paid for it.
  const isShort = !isLoading && gemBalance !== null && gemBalance < apologyCost;
  const asks = visible && !isShort;
  // Gets the flag of the question, not the wish itself, so the coordinator doesn't hold this modal
  // while the other card shows. A drop counts as a cancel, which lets the caller clear the wish.
  const modal = useCoordinatedModal(ModalId.Apology, asks, {
    nativeShowAck: true,
    onDropped: onCancel,
  });
  // The default serves the question alone; without a testID the other card gets none.
  const id = testID ?? 'apology-confirm-modal';
  const ink = { color: colors.text.primary };

  return (
    <>
      <PromptModal
        visible={asks}
        coordinated={modal}
        name={t('date.sendApologyTitle')}
        onBack={onCancel}
        cardStyle={[styles.card, { backgroundColor: colors.cardBg }]}
        testID={id}
      >
        <PromptBody>
          <Text style={[styles.title, ink]} accessibilityRole="header" testID={`${id}-title`}>
            {t('date.sendApologyTitle')}
          </Text>
          <Text style={[styles.price, ink]} testID={`${id}-cost`}>
            💎 {apologyCost}
          </Text>
          <Text style={[styles.body, { color: colors.text.secondary }]} testID={`${id}-body`}>
            {t('date.spendGemsApologyBody', { cost: apologyCost })}
          </Text>
        </PromptBody>
        <ButtonRow style={styles.answers}>
          <Button
            pill
            variant="quiet"
            title={t('common.cancel')}
            disabled={isLoading}
            onPress={onCancel}
            accessibilityLabel="Cancel"
            testID={`${id}-cancel-button`}
          />
          <Button
            pill
            title={t('common.confirm')}
            busy={isLoading}
            onPress={onConfirm}
            accessibilityLabel={`Confirm apology for ${apologyCost} gems`}
            testID={`${id}-confirm-button`}
          />
        </ButtonRow>
      </PromptModal>
      <InsufficientGemsModal
        visible={visible && isShort}
        gemsNeeded={apologyCost}
        currentBalance={gemBalance ?? 0}
        actionLabel={t('date.apologyActionLabel')}
        onCancel={onCancel}
        onGoToStore={onGoToStore}
        testID={testID && `${testID}-insufficient`}
      />
    </>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 320 },
  title: { ...TYPOGRAPHY.title, textAlign: 'center' },
  price: { ...TYPOGRAPHY.figure, marginVertical: SPACING.md },
  body: { ...TYPOGRAPHY.body, textAlign: 'center' },
  answers: { marginTop: SPACING.xl },
});
