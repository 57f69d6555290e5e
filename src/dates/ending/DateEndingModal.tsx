import { StyleSheet, View } from 'react-native';

import type { DateOutcome } from '@/chat/types';
import { navigationService } from '@/core/navigation';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useIsOnItsSide } from '@/ui/useIsOnItsSide';
import { openGemOffers } from '@/wallet/openGemOffers';

import { knownOrNeutral, OUTCOME_TINTS } from '../results/outcomes';
import { CardTint } from '../results/ResultParts';
import { TakeDateSelfieButton } from '../selfies/TakeDateSelfieButton';
import { useDateSelfie } from '../selfies/useDateSelfie';
import type { DateCompletion, DateEndingState } from '../types';

import { EndingResults } from './EndingResults';
import { SelfiePanels } from './SelfiePanels';

interface DateEndingModalProps {
  /** The coordinator presents it. */
  visible: boolean;
  dateState: DateEndingState | null;
  matchId: string;
  characterId: string;
  characterName: string;
  characterAvatar?: string;
  /** Every way out leads through it. */
  onConfirm: () => void;
  isConfirming?: boolean;
  /** Null until the server has completed the date. */
  confirmResult: DateCompletion | null;
  onShow: () => void;
  onDismiss: () => void;
}

const ENDING_OUTCOME_STYLES = {
  success: { icon: '💚', ...OUTCOME_TINTS.success },
  neutral: { icon: '💛', ...OUTCOME_TINTS.neutral },
  failed: { icon: '💔', ...OUTCOME_TINTS.failed },
  catastrophic: { icon: '💥', ...OUTCOME_TINTS.catastrophic },
} satisfies Record<DateOutcome, object>;

/** For the buttons beside the results, on a phone on its side. */
const SIDE = { width: 220, minHeight: 130 };

/** Tells how a date went, offers a selfie of it, and leads back to the chat. */
export function DateEndingModal({
  visible,
  dateState,
  matchId,
  characterId,
  characterName,
  characterAvatar,
  onConfirm,
  isConfirming = false,
  confirmResult,
  onShow,
  onDismiss,
}: DateEndingModalProps) {
  const { t } = useTranslation();
  const { colors, theme } = useTheme();
  const isOnItsSide = useIsOnItsSide();
  const outcome = knownOrNeutral(dateState?.outcome);
  const look = ENDING_OUTCOME_STYLES[outcome];
  const title = t(`date.outcomeTitle.${outcome}`);
  const dateId = visible ? (dateState?.date_instance_id ?? null) : null;
  const selfie = useDateSelfie({
    host: 'ending',
    matchId,
    characterId,
    dateId,
    onCreated: onConfirm,
  });

  const leaveFor = (place: () => void) => () => {
    selfie.closePrompt();
    onConfirm();
    place();
  };
  const openReplay = () => {
    if (dateId === null) return;
    const date = { matchId, characterId, characterName, characterAvatar, dateInstanceId: dateId };
    navigationService.navigate('DateReplay', date);
  };

  return (
    <PromptModal
      coordinated={{ presented: visible, onShow, onDismiss }}
      name={title}
      onBack={confirmResult ? onConfirm : undefined}
      overlay={
        <SelfiePanels
          selfie={selfie}
          onViewExisting={leaveFor(openReplay)}
          onGoToStore={leaveFor(openGemOffers)}
        />
      }
      cardStyle={isOnItsSide && styles.wide}
      testID="date-ending-modal"
    >
      <CardTint color={look[theme]} />
      <View
        style={[styles.content, isOnItsSide && styles.besideButtons]}
        aria-hidden={selfie.prompt !== null}
      >
        {!isOnItsSide && (
          <Text style={styles.icon} aria-hidden>
            {look.icon}
          </Text>
        )}
        <Text style={[styles.title, { color: colors.text.primary }]} accessibilityRole="header">
          {title}
        </Text>
        <EndingResults dateState={dateState} result={confirmResult} />
        <View style={[styles.buttons, isOnItsSide && styles.side]}>
          {dateId !== null && (
            <TakeDateSelfieButton
              onPress={selfie.handleDateSelfiePress}
              isFree={selfie.isFree}
              loading={selfie.isUploading}
              disabled={isConfirming}
              testID="date-ending-selfie-button"
            />
          )}
          <Button
            variant="gradient"
            pill
            title={t(confirmResult ? 'date.returnToChat' : 'date.continue')}
            onPress={() => onConfirm()}
            busy={isConfirming}
            style={isConfirming && styles.confirming}
            testID="date-ending-modal-confirm-button"
          />
        </View>
      </View>
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  wide: { maxWidth: 720, paddingVertical: SPACING.md },
  content: { alignSelf: 'stretch', flexShrink: 1 },
  besideButtons: { minHeight: SIDE.minHeight, paddingEnd: SIDE.width + SPACING.xl },
  icon: { fontSize: 64, lineHeight: 76, textAlign: 'center' },
  title: { ...TYPOGRAPHY.headline, marginVertical: SPACING.sm, textAlign: 'center' },
  buttons: { gap: SPACING.md, marginTop: SPACING.lg },
  side: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    end: 0,
    width: SIDE.width,
    justifyContent: 'center',
    marginTop: 0,
  },
  confirming: { opacity: 0.8 },
});
