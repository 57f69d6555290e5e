/*
 * Draws a voice note that must still be paid for, with its price and its waveform, and unlocks it
 * on a press. The press passes the gem gate, then useAnswer sends the request and puts the reply
 * into the paid message. Only then are the wallet's balance and the parent brought up to date. If
 * gems are lacking, the gate's state feeds the modal drawn below the row.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { APIService } from '@/api/apiService';
import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { usePressScale } from '@/ui/usePressScale';
import { Waveform } from '@/ui/Waveform';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';
import { useWallet } from '@/wallet/PaymentProvider';
import { useGemGate } from '@/wallet/useGemGate';

import { OnceNeeded } from '../OnceNeeded';
import type { PaidMessage } from '../PaidMessage';
import { useAnswer } from '../useAnswer';

import { Knob } from './Knob';

interface LockedNoteProps {
  paid: PaidMessage;
  price: number;
  bars: number[];
  onGoToStore?: () => void;
  /**
   * Runs only after the server has answered the unlocking, never on the press itself.
   */
  onGemUnlock?: () => void;
}

export function LockedNote({ paid, price, bars, onGoToStore, onGemUnlock }: LockedNoteProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const wallet = useWallet();
  const gate = useGemGate(onGoToStore);
  // Busy covers more than the request: after a transient failure the payment may have gone
  // through, so the button stays disabled until a later look at the server settles it.
  const { isBusy, answer } = useAnswer(paid);
  // The animated style is split off because it goes to the knob alone, while the remaining
  // handlers go to the whole pressable. The price therefore keeps its size during a press.
  const { scaleStyle, ...pressHandlers } = usePressScale(0.97);

  const handleUnlock = () => {
    // A refusal here ends the press before anything is sent or marked as busy.
    if (!gate.admits(price)) return;
    answer({
      send: APIService.unlockVoiceMessage,
      failureText: t('chat.failedToUnlockVoiceMessage'),
      // The balance is the server's own figure, and the wallet has it before the parent is told.
      onReply: (reply) => {
        wallet.updateGemBalance(reply.gem_balance);
        onGemUnlock?.();
      },
    });
  };

  return (
    <>
      <View style={[styles.row, isBusy && styles.busy]}>
        <Pressable
          {...pressHandlers}
          onPress={handleUnlock}
          disabled={isBusy}
          hitSlop={SPACING.sm}
          accessibilityRole="button"
          accessibilityLabel={t('chat.unlockVoiceForGems', { count: price })}
          testID="voice-message-unlock-button"
          style={styles.row}
        >
          <Animated.View style={scaleStyle}>
            <Knob face={isBusy ? 'waiting' : 'unlock'} />
          </Animated.View>
          <View style={[styles.pill, { backgroundColor: colors.primary }]}>
            <Text style={styles.price}>{price}💎</Text>
          </View>
        </Pressable>
        <Waveform bars={bars} />
      </View>
      <OnceNeeded isNeeded={gate.modal.visible}>
        <InsufficientGemsModal
          {...gate.modal}
          actionLabel={t('chat.unlockThisVoiceNote')}
          testID="voice-message-insufficient-gems-modal"
        />
      </OnceNeeded>
    </>
  );
}

/**
 * The row style serves twice, for the whole line and for the pressable inside it, which keeps the
 * gaps equal. The waveform lies outside the pressable.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  busy: { opacity: 0.7 },
  pill: { paddingVertical: 2, paddingHorizontal: SPACING.sm, borderRadius: BORDER_RADIUS.round },
  price: { ...TYPOGRAPHY.button, fontSize: 12, lineHeight: 18, color: COLORS.white },
});
