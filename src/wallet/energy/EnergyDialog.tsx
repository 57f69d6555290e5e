/*
 * Offers a player who is out of messages two ways to get more: paying gems or watching an ad. The
 * balance decides whether the gem way is a restore or a link to the store, and the ad button shows
 * only while an ad is ready. `useEnergyOffers` runs both ways and reports what is busy and what
 * failed. Closing, the reward and the trip to the store all go back to the host through callbacks.
 */
import { StyleSheet } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import type { RewardedAd } from '@/store/types';
import { Button } from '@/ui/Button';
import { CloseButton } from '@/ui/CloseButton';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { GemOffer, StoreLink } from '../GemOffers';

import { EnergyHeading } from './EnergyHeading';
import { useEnergyOffers } from './useEnergyOffers';

/** The modal never closes itself: its host does, in each of the three callbacks. */
export interface EnergyModalProps {
  /**
   * The host should hide the dialog with this rather than unmount it: a granted ad is noticed by
   * an effect, which needs the component to stay mounted.
   */
  visible: boolean;
  /** Null while it isn't known: then the restore is offered, and the server decides. */
  gemBalance: number | null;
  gemCost: number;
  nextRegenAt: string | null;
  onDismiss: () => void;
  /**
   * Called after a paid restore as well as after a granted ad, and possibly when the modal is
   * already closed.
   */
  onRewarded: () => void;
  onGoToStore: () => void;
  testID?: string;
}

interface EnergyDialogProps extends EnergyModalProps {
  /**
   * Has to reject when the restore fails, since that is what brings up the error text.
   */
  restore: () => Promise<void>;
  ad: RewardedAd;
  adReward: number;
}

/**
 * `ways` gathers `restore`, `ad` and `onRewarded`, which go on to the hook untouched. A new prop
 * that isn't named here ends up there too.
 */
export function EnergyDialog({
  visible,
  gemBalance,
  gemCost,
  nextRegenAt,
  onDismiss,
  onGoToStore,
  adReward: reward,
  testID = 'energy-modal',
  ...ways
}: EnergyDialogProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // A drop by the coordinator is treated like a dismissal, so that the host can set `visible`
  // back.
  const modal = useCoordinatedModal(ModalId.Energy, visible, {
    nativeShowAck: true,
    onDropped: onDismiss,
  });
  const { restore, isRestoring, isAdBusy, failure } = useEnergyOffers({ visible, ...ways });

  // At a cost of 10, a balance of 9 leads to the store, while 10 or an unknown balance offers the
  // restore. Zero is a known balance, hence the comparison with null. Both buttons carry the same
  // `testID`, as only one of them is ever there.
  return (
    <PromptModal
      visible={visible}
      coordinated={modal}
      name={t('energy.depleted')}
      onBack={onDismiss}
      onBackdropPress={onDismiss}
      backdrop={{ dim: 0.85, testID: `${testID}-overlay` }}
      pops
      cardStyle={styles.card}
      testID={testID}
    >
      <CloseButton inCorner onPress={onDismiss} testID={`${testID}-close-button`} />
      <PromptBody style={styles.heading}>
        <EnergyHeading nextRegenAt={nextRegenAt} testID={testID} />
      </PromptBody>
      {gemBalance !== null && gemBalance < gemCost ? (
        <StoreLink onPress={onGoToStore} testID={`${testID}-gems-button`} />
      ) : (
        <GemOffer
          title={t('energy.restoreMessages')}
          accessibilityLabel={`Restore messages for ${gemCost} gems`}
          gemCost={gemCost}
          busy={isRestoring}
          onPress={restore}
          testID={`${testID}-gems-button`}
        />
      )}
      {ways.ad.isReady && (
        <Button
          variant="outline"
          icon="play"
          title={t('energy.watchAdReward', { reward })}
          busy={isAdBusy}
          onPress={() => ways.ad.watch()}
          accessibilityLabel={`Watch ad to get ${reward} messages`}
          style={styles.ad}
          testID={`${testID}-watch-ad-button`}
        />
      )}
      {failure && (
        <Text
          style={[styles.failure, { color: colors.text.error }]}
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
          testID={`${testID}-error`}
        >
          {t(failure)}
        </Text>
      )}
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACING.md },
  heading: { marginVertical: SPACING.sm },
  ad: { alignSelf: 'stretch' },
  failure: { ...TYPOGRAPHY.note, textAlign: 'center' },
});
