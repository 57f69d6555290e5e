import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CheckInItem } from '../../types';
import { itemLabel } from '../labels';

import type { RevealPhase } from './RevealSequence';

const CAPTION_HEIGHT = 28;
const RESULT_HEIGHT = 92;
/** By how much the footer grows at the landing. */
export const FOOTER_GROWTH = RESULT_HEIGHT - CAPTION_HEIGHT;

interface Props {
  phase: RevealPhase;
  canSkip: boolean;
  waitingForServer: boolean;
  /** The box then opens by itself as soon as the server has answered. */
  reducedMotion: boolean;
  winner: CheckInItem | null;
  onCollect: () => void;
}

export function RevealFooter({
  phase,
  canSkip,
  waitingForServer,
  reducedMotion,
  winner,
  onCollect,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const opensItself = reducedMotion && waitingForServer;
  const caption =
    phase === 'idle'
      ? t(opensItself ? 'store.checkIn.opening' : 'store.checkIn.tapToOpen')
      : canSkip && t('store.checkIn.tapToSkip');

  return (
    <View
      // Android would leave out a view without a face, and nobody would hear of the prize.
      collapsable={false}
      aria-live="polite"
      style={[styles.footer, phase === 'landed' && styles.landed]}
    >
      {caption && (
        <Text style={[styles.caption, { color: colors.text.secondary }]} testID="reveal-caption">
          {caption}
        </Text>
      )}
      {phase === 'landed' && winner && (
        <Text style={[styles.result, { color: colors.text.primary }]} testID="reveal-result">
          {t('store.checkIn.youGot', { reward: itemLabel(t, winner) })}
        </Text>
      )}
      {phase === 'landed' && (
        <GradientButton
          title={t('store.checkIn.collect')}
          onPress={onCollect}
          testID="reveal-collect"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: {
    alignSelf: 'stretch',
    minHeight: CAPTION_HEIGHT,
    justifyContent: 'flex-end',
    gap: SPACING.md,
  },
  landed: { minHeight: RESULT_HEIGHT },
  caption: { ...TYPOGRAPHY.note, textAlign: 'center' },
  result: { ...TYPOGRAPHY.heading, fontFamily: 'DMSans-Bold', textAlign: 'center' },
});
