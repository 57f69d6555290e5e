/*
 * Shows the reveal of a daily check-in reward as a modal, for a gift box or for a plain day's
 * reward. It is open for as long as `reveal` isn't null, and may open before the reward is known:
 * a null reward reaches the sequence as `hasReward: false` and the footer as waiting for the
 * server. `describeReveal` turns the reveal into what is drawn, and `useRevealSequence` owns the
 * phase that the overlay, hero, reel and footer all follow. Taps and the reel's landing go back
 * into that sequence; closing goes out through `onClose`.
 */
import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { impactHeavy, impactLight, impactMedium } from '@/ui/haptics';
import { PromptModal } from '@/ui/PromptModal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

import type { CheckInReveal } from '../types';

import { boxName, knownBoxSize } from './labels';
import { describeReveal } from './reveal/describeReveal';
import { Reel } from './reveal/Reel';
import { FOOTER_GROWTH, RevealFooter } from './reveal/RevealFooter';
import { RevealHero } from './reveal/RevealHero';
import { RevealOverlay } from './reveal/RevealOverlay';
import { useCheckInSfx } from './reveal/useCheckInSfx';
import { useRevealSequence } from './reveal/useRevealSequence';

/**
 * Ordered by strength and looked up by burst number less one.
 */
const SHAKE_HAPTICS = [impactLight, impactMedium, impactHeavy];

interface Props {
  reveal: CheckInReveal | null;
  /** To be answered by taking `reveal` away. */
  onClose: () => void;
}

export function CheckInRevealModal({ reveal, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const reducedMotion = useReducedMotionPreference();
  const active = reveal !== null;
  // Worked out again only when the reveal object changes, as when ClaimFlow replaces it with one
  // that holds the reward. Other renders, such as a change of phase, keep the same items and
  // target for the reel.
  const { day, reward, kind, items, targetIndex, winner } = useMemo(
    () => describeReveal(reveal),
    [reveal],
  );
  // A modal that the coordinator drops must also give up its reveal. ClaimFlow starts no new claim
  // while its reveal is set.
  const coordinated = useCoordinatedModal(ModalId.CheckInGiftBox, active, {
    nativeShowAck: true,
    userInitiated: true,
    onDropped: onClose,
  });
  const sounds = useCheckInSfx(active);
  const { phase, shakeBurst, canSkip, open, skip, reelLanded } = useRevealSequence({
    active,
    hasReward: reward !== null,
    kind,
    reducedMotion,
    // Burst 1 is light and burst 3 heavy; a number outside 1 to 3 finds no entry, and the optional
    // call does nothing.
    onShakeBurst: (burst) => void SHAKE_HAPTICS[burst - 1]?.(),
    onLanded: sounds.win,
  });

  // Landing turns back from skipping into closing, stops the reel and removes the card's spare
  // bottom margin.
  const isLanded = phase === 'landed';
  const title =
    kind === 'box'
      ? boxName(t, day?.box_size)
      : t('store.checkIn.dayReward', { day: reveal?.runningDay ?? 1 });

  // The reel is drawn for boxes only, and stays mounted after landing so that the winning item
  // doesn't vanish from under the prize.
  return (
    <PromptModal
      visible={active}
      coordinated={coordinated}
      name={title}
      pops={!reducedMotion}
      backdrop={{ dim: 0.75 }}
      cardStyle={[styles.card, { width: width - 2 * SPACING.lg }, !isLanded && styles.roomBelow]}
      onBack={isLanded ? onClose : skip}
      overlay={
        <RevealOverlay
          phase={phase}
          reducedMotion={reducedMotion}
          onTap={phase === 'idle' ? open : skip}
        />
      }
      testID="reveal-modal"
    >
      <Text accessibilityRole="header" style={[styles.title, { color: colors.text.primary }]}>
        {title}
      </Text>
      <RevealHero
        kind={kind}
        boxSize={knownBoxSize(day?.box_size)}
        phase={phase}
        shakeBurst={shakeBurst}
        reward={reward}
        winner={winner}
        reducedMotion={reducedMotion}
      />
      {kind === 'box' && (phase === 'reel' || isLanded) && (
        <Reel
          items={items}
          targetIndex={targetIndex}
          isSpinning={!isLanded}
          onTick={sounds.tick}
          onLand={reelLanded}
        />
      )}
      <RevealFooter
        phase={phase}
        canSkip={canSkip}
        waitingForServer={reward === null}
        reducedMotion={reducedMotion}
        winner={winner}
        onCollect={onClose}
      />
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  card: {
    maxWidth: 400,
    flexShrink: 1,
    gap: SPACING.md,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.xl,
  },
  // The card grows into it, so that the prize doesn't jump at the moment it lands.
  roomBelow: { marginBottom: FOOTER_GROWTH },
  title: { ...TYPOGRAPHY.title, textAlign: 'center' },
});
