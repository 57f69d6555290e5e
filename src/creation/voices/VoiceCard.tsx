/*
 * Draws one voice candidate as a card with a numbered heading, a play button beside a waveform,
 * and a button to choose the voice. Playback and choice state live in the `Audition` store, and
 * the card compares the ids held there with its own candidate's to decide what to show. Play
 * presses go back to the store through `toggleSample`, and its changed state then redraws the
 * card. Choosing is left to the parent through `onChoose`.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { Waveform } from '@/ui/Waveform';

import type { VoiceCandidate } from '../types';

import type { Audition } from './Audition';

interface VoiceCardProps {
  audition: Audition;
  candidate: VoiceCandidate;
  /**
   * Counted from zero; the heading adds one, while the test ids use it as it is.
   */
  index: number;
  bars: number[];
  onChoose: () => void;
  testID: string;
}

export function VoiceCard({ audition, candidate, index, bars, onChoose, testID }: VoiceCardProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const id = candidate.voice_id;
  const isPlaying = useStore(audition, (state) => state.playing === id);
  // Counts the bars to draw as played, rounded up: with 32 bars, a progress of 0.26 gives 8.32 and
  // so 9. Selecting this whole number instead of the raw progress means that updates within one
  // bar yield the same value. A card that isn't playing stays at 0.
  const played = useStore(audition, ({ playing, progress }) =>
    playing === id ? Math.ceil(progress * bars.length) : 0,
  );
  // Holds a voice id or null. This card's own id turns the play icon into a spinner and blocks the
  // play button, whereas any id blocks choosing.
  const preparing = useStore(audition, (state) => state.preparing);
  // Any id here blocks both buttons of the card, so no sample can be started or second voice
  // chosen meanwhile; the card's own id also shows its choose button as loading.
  const committing = useStore(audition, (state) => state.committing);
  const label = t('characterCreation.voiceLabel', { number: index + 1 });

  return (
    <View
      style={[
        styles.card,
        {
          backgroundColor: colors.surface,
          borderColor: isPlaying ? colors.primary : colors.border.medium,
        },
      ]}
      testID={`${testID}-card-${index}`}
    >
      <Text
        style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]}
        accessibilityRole="header"
      >
        {label}
      </Text>
      <View style={styles.player}>
        <Pressable
          onPress={() => void audition.toggleSample(candidate)}
          disabled={preparing === id || committing !== null}
          hitSlop={SPACING.sm}
          accessibilityRole="button"
          accessibilityLabel={isPlaying ? 'Pause voice sample' : 'Play voice sample'}
          accessibilityHint={label}
          style={[styles.control, { backgroundColor: colors.primary }]}
          testID={`${testID}-play-${index}`}
        >
          {preparing === id ? (
            <ActivityIndicator size="small" color={colors.white} />
          ) : (
            <Ionicons name={isPlaying ? 'pause' : 'play'} size={18} color={colors.white} />
          )}
        </Pressable>
        <Waveform bars={bars} played={played} barRadius={1.5} />
      </View>
      <GradientButton
        title={t('characterCreation.useThis')}
        onPress={onChoose}
        loading={committing === id}
        disabled={preparing !== null || committing !== null}
        accessibilityHint={label}
        testID={`${testID}-select-${index}`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 480,
    gap: SPACING.md,
    padding: SPACING.lg,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.lg,
  },
  player: { flexDirection: 'row', alignItems: 'center', gap: SPACING.md },
  control: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
});
