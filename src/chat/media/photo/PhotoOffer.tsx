/*
 * Shows a character's offer of a photo with a button to decline and one to accept, and carries the
 * user's answer to the server. Accepting uses a free photo if the wallet has one, and otherwise
 * must pass the gem gate first. Both answers go through the same useAnswer, so while one is under
 * way or its outcome is unknown, both buttons are busy. On a reply the message is updated first,
 * then the wallet if the offer was accepted, and the parent's listener last.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { APIService } from '@/api/apiService';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';
import { usePayment, useWallet } from '@/wallet/PaymentProvider';
import { useGemGate } from '@/wallet/useGemGate';

import { Bubble } from '../../bubbles/Bubble';
import { Line, type Speaker } from '../../bubbles/Line';
import type { ImageApprovalResult, UpdatedMessage } from '../../types';
import { OnceNeeded } from '../OnceNeeded';
import type { PaidMessage } from '../PaidMessage';
import { useAnswer } from '../useAnswer';

/**
 * Called only when the server has answered. A failure ends in an alert from useAnswer and reaches
 * neither listener.
 */
export interface OfferListeners {
  onApproved?: (reply: ImageApprovalResult) => void;
  onDeclined?: (reply: UpdatedMessage) => void;
}

interface PhotoOfferProps extends Speaker, OfferListeners {
  paid: PaidMessage;
  price: number;
  onGoToStore?: () => void;
}

/**
 * The count in the accept button's title changes its meaning: with 2 free photos it is 2, the
 * number left, and with none it is the price in gems.
 */
export function PhotoOffer(props: PhotoOfferProps) {
  const { characterName, characterAvatar, isFirstInGroup, price } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { freePhotos, isBusy, gemsModal, handleApprove, handleDecline } = useOffer(props);
  const isFree = freePhotos > 0;

  return (
    <>
      <Line {...{ characterName, characterAvatar, isFirstInGroup }}>
        <Bubble style={styles.offer}>
          <Ionicons name="camera" size={20} color={colors.primary} aria-hidden />
          <Text style={[styles.text, { color: colors.chat.otherMessageText }]}>
            {t('image.wantsToSendPhoto', { name: characterName })}
          </Text>
        </Bubble>
      </Line>
      <View style={styles.answers}>
        <Button
          variant="outline"
          size="small"
          pill
          title={t('image.decline')}
          accessibilityLabel={t('image.declinePhoto')}
          busy={isBusy}
          onPress={handleDecline}
          style={styles.decline}
          testID="ai-image-decline-button"
        />
        <Button
          variant="gradient"
          size="small"
          pill
          title={
            isFree
              ? t('image.acceptFree', { count: freePhotos })
              : t('image.acceptWithGems', { count: price })
          }
          accessibilityLabel={
            isFree
              ? 'Accept photo using a free AI photo'
              : t('image.acceptPhotoForGems', { count: price })
          }
          busy={isBusy}
          onPress={handleApprove}
          style={styles.accept}
          testID="ai-image-accept-button"
        />
      </View>
      <OnceNeeded isNeeded={gemsModal.visible}>
        <InsufficientGemsModal
          {...gemsModal}
          actionLabel={t('image.acceptThisPhoto')}
          testID="ai-image-insufficient-gems-modal"
        />
      </OnceNeeded>
    </>
  );
}

/**
 * Holds the offer's logic apart from its drawing. The number of free photos is read from the
 * wallet's state at each drawing, and the handlers made in that drawing use that same number
 * throughout, from the gate to the reply.
 */
function useOffer({ paid, price, onGoToStore, onApproved, onDeclined }: PhotoOfferProps) {
  const { t } = useTranslation();
  const wallet = useWallet();
  // An inventory without an entry for photos counts as zero, which leads to the gem price.
  const freePhotos = usePayment(({ checkInInventory }) => checkInInventory.ai_photo ?? 0);
  const gate = useGemGate(onGoToStore);
  const { isBusy, answer } = useAnswer(paid);

  const handleApprove = () => {
    // The gate is asked only when gems would be spent, so a user with a free photo can accept
    // whatever the balance. If it refuses, no request is sent and the message isn't marked as
    // busy.
    if (freePhotos === 0 && !gate.admits(price)) return;
    answer({
      // The request is started before the wallet is involved. With a free photo the wallet gets
      // the pending promise along with the item, and what useItem returns is then the outcome that
      // useAnswer waits for.
      send: (matchId, messageId) => {
        const approval = APIService.approveAIImage(matchId, messageId);
        return freePhotos > 0 ? wallet.useItem('ai_photo', approval) : approval;
      },
      failureText: t('image.failedToDownloadPhoto'),
      // The balance comes from the reply and isn't worked out here from the price. If the wallet
      // showed 0 free photos but the reply says 'credit', the item is used up afterwards with a
      // promise that is already resolved, as there is no request left to wait for.
      onReply: (reply) => {
        wallet.updateGemBalance(reply.gem_balance);
        // The server knew of one that the wallet is yet to hear of.
        if (freePhotos === 0 && reply.paid_with === 'credit')
          void wallet.useItem('ai_photo', Promise.resolve());
        // Comes after the wallet calls, so the new gem balance has been handed over before the
        // parent reacts.
        onApproved?.(reply);
      },
    });
  };

  // Declining asks neither the gate nor the inventory. It still goes through answer, which returns
  // at once if another answer to this message is held.
  const handleDecline = () =>
    answer({
      send: APIService.declineAIImage,
      failureText: t('image.failedToDeclinePhoto'),
      // The parent hears before the alert opens and doesn't wait for the user to close it.
      onReply: (reply) => {
        onDeclined?.(reply);
        void showAlert(t('image.declinedTitle'), t('image.photoDeclined'));
      },
    });

  return { freePhotos, isBusy, gemsModal: gate.modal, handleApprove, handleDecline };
}

/**
 * The accept title carries a number and can grow long, so that button may shrink, though not below
 * 110.
 */
const styles = StyleSheet.create({
  offer: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  text: { ...TYPOGRAPHY.body, flexShrink: 1 },
  answers: {
    // On a tablet the middle of the line is far from the offer.
    maxWidth: 400,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: SPACING.lg,
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.md,
  },
  decline: { minWidth: 100 },
  accept: { minWidth: 110, flexShrink: 1 },
});
