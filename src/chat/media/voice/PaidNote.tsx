/*
 * Draws a paid voice note in its two later stages: one that can be played, and one whose sound is
 * still being made. Both share a layout with a clock under the row. The playable note keeps no
 * state of its own but selects from the screen's shared player, and counts that state as its own
 * only when the player holds its message id.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useIsStill } from '@/ui/useIsStill';
import { Waveform } from '@/ui/Waveform';

import type { ChatMessage } from '../../types';
import { VoicePlayer, type PlaybackState } from '../VoicePlayer';

import { Knob, KNOB_SIZE } from './Knob';

/** Never opened, so it plays nothing. */
const NO_PLAYER = new VoicePlayer();

interface ReadyNoteProps {
  message: ChatMessage;
  bars: number[];
  player?: VoicePlayer;
  /**
   * Handed on to the player with each play, so that it can ask for a new address.
   */
  refreshAudioUrl: () => Promise<string | undefined>;
}

export function ReadyNote({ message, bars, player = NO_PLAYER, refreshAudioUrl }: ReadyNoteProps) {
  const { t } = useTranslation();
  const { message_id } = message;
  const { audio_url, duration_seconds } = message.contents;

  // Whole bars and whole seconds: of the player's ten reports a second, most change nothing here.
  const isMine = (state: PlaybackState) => state.currentlyPlayingMessageId === message_id;
  const isPlaying = useStore(player, (state) => isMine(state) && state.isPlaying);
  // Rounding up lights the first bar as soon as there is any progress: 0.31 of 20 bars is 6.2,
  // which lights 7.
  const played = useStore(player, (state) =>
    isMine(state) ? Math.ceil(state.progress * bars.length) : 0,
  );
  // The clock shows the position only while this note plays. Paused or idle, it shows the length:
  // the player's figure if this note is loaded and the figure isn't 0, then the message's, then 0.
  const seconds = useStore(player, (state) => {
    if (isMine(state) && state.isPlaying) return Math.floor(state.positionSeconds);
    return (isMine(state) && state.duration) || (duration_seconds ?? 0);
  });

  // The same call is made whichever face the knob shows, so telling a pause from a start is left
  // to the player. A note without an address ignores the press.
  const handlePlay = () => {
    if (audio_url) void player.play(message_id, audio_url, refreshAudioUrl, duration_seconds);
  };

  return (
    <Track seconds={seconds}>
      <Pressable
        onPress={handlePlay}
        hitSlop={SPACING.sm}
        accessibilityRole="button"
        accessibilityLabel={t(isPlaying ? 'chat.pauseVoiceMessage' : 'chat.playVoiceMessage')}
      >
        <Knob face={isPlaying ? 'pause' : 'play'} />
      </Pressable>
      <Waveform bars={bars} played={played} />
    </Track>
  );
}

/**
 * Has no pressable, as there is nothing to play yet. The pulse is left out when useIsStill says
 * so, and the spinner remains as the sign of waiting.
 */
export function GeneratingNote({ seconds, bars }: { seconds: number; bars: number[] }) {
  const isStill = useIsStill();
  return (
    <Track seconds={seconds}>
      <Knob face="waiting" />
      <Animated.View style={[styles.pulsing, !isStill && motion.pulse]}>
        <Waveform bars={bars} />
      </Animated.View>
    </Track>
  );
}

function Track({ seconds, children }: { seconds: number; children: ReactNode }) {
  const { colors } = useTheme();
  // The fraction is dropped before the split into minutes and seconds: 65.8 becomes 65 and is
  // shown as 1:05.
  const whole = Math.floor(seconds);
  return (
    <>
      <View style={styles.row}>{children}</View>
      <Text maxFontSizeMultiplier={1.1} style={[styles.clock, { color: colors.text.secondary }]}>
        {`${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`}
      </Text>
    </>
  );
}

/**
 * Alternating makes the fade run back the way it came, so a full cycle takes 1.5 seconds and has
 * no jump.
 */
const motion = css.create({
  pulse: {
    animationName: { from: { opacity: 0.4 }, to: { opacity: 0.8 } },
    animationDuration: 750,
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  pulsing: { flex: 1, flexDirection: 'row' },
  clock: {
    ...TYPOGRAPHY.caption,
    fontSize: 11,
    alignSelf: 'flex-start',
    minWidth: KNOB_SIZE,
    textAlign: 'center',
  },
});
