/*
 * Draws a character's voice note according to its status: an end notice, a playable note, a note
 * in the making or a locked one with its price. The message comes from the hook that keeps the
 * bubble's own copy, not straight from the props, so an older copy from the list can't undo an
 * unlock. The same hook calls back when the wait is over, and that starts the sound or shows a
 * toast.
 */
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { toastHost } from '@/ui/toastHost';
import { useBarHeights } from '@/ui/Waveform';

import { Bubble } from '../bubbles/Bubble';
import { Line } from '../bubbles/Line';
import { MessageTime } from '../bubbles/MessageTime';
import { reactionsOf } from '../bubbles/ReactionBadges';

import { EndNotice } from './Notices';
import type { AudioPlaybackController } from './useAudioPlayback';
import { usePaidMessage, type PaidMediaProps } from './usePaidMessage';
import { LockedNote } from './voice/LockedNote';
import { GeneratingNote, ReadyNote } from './voice/PaidNote';
import { Transcript, TranscriptText } from './voice/Transcript';

const VOICE_WAVEFORM_BAR_COUNT = 40;

export interface VoiceMessageProps extends PaidMediaProps {
  /**
   * Without a player the note is still drawn, and the start after a finished wait is skipped.
   */
  audioPlayback?: AudioPlaybackController;
  onGemUnlock?: () => void;
}

/** A character's voice note, from its price to its sound. */
export function VoiceMessage(props: VoiceMessageProps) {
  const { characterName, characterAvatar, isFirstInGroup, audioPlayback } = props;
  const speaker = { characterName, characterAvatar, isFirstInGroup };
  const { t } = useTranslation();
  // The same heights go to the locked, generating and ready note, so the waveform keeps its shape
  // as the status changes.
  const bars = useBarHeights(VOICE_WAVEFORM_BAR_COUNT);
  const { paid, message } = usePaidMessage(props, ({ message_id, contents }) => {
    // The address has just been read, so no refresher is passed along; should it fail to play, the
    // player reports that at once. A rejected note gets no toast, because the bubble goes back to
    // its price.
    if (contents.voice_status === 'ready' && contents.audio_url) {
      void audioPlayback?.play(
        message_id,
        contents.audio_url,
        undefined,
        contents.duration_seconds,
      );
    } else if (contents.voice_status === 'failed') {
      toastHost.show({
        type: 'error',
        text1: t('chat.voiceGenerationFailedTitle'),
        text2: t('chat.voiceGenerationFailedRefund'),
      });
    }
  });
  const { contents, timestamp } = message;
  const status = contents.voice_status;

  // These two ends offer no way to pay. The return has to stay below the hooks, which React needs
  // to run in the same order at each render.
  if (status === 'failed' || status === 'declined') {
    const hasFailed = status === 'failed';
    return (
      <Line {...speaker}>
        <EndNotice
          icon={hasFailed ? 'warning-outline' : 'mic-outline'}
          text={t(hasFailed ? 'chat.voiceNoteUnavailable' : 'chat.voiceNoteDeclined')}
          above={hasFailed && <TranscriptText text={contents.text} />}
          below={<MessageTime timestamp={timestamp} />}
        />
      </Line>
    );
  }

  // A missing, expired, rejected or unknown status falls through to the locked note, from where it
  // can be paid for. A missing price shows as 0.
  return (
    <Line {...speaker}>
      <Bubble style={styles.note}>
        {status === 'ready' ? (
          <ReadyNote
            message={message}
            bars={bars}
            player={audioPlayback}
            refreshAudioUrl={paid.refreshAudioUrl}
          />
        ) : status === 'generating' ? (
          <GeneratingNote seconds={contents.duration_seconds ?? 0} bars={bars} />
        ) : (
          <LockedNote
            paid={paid}
            price={contents.gem_cost ?? 0}
            bars={bars}
            onGoToStore={props.onGoToStore}
            onGemUnlock={props.onGemUnlock}
          />
        )}
        <Transcript
          text={contents.text}
          timestamp={timestamp}
          reactions={status === 'ready' ? reactionsOf(message) : []}
        />
      </Bubble>
    </Line>
  );
}

const styles = StyleSheet.create({
  // Wider than a text may be on a narrow phone, where forty bars would otherwise be hairlines.
  note: { width: 290, maxWidth: '100%', paddingHorizontal: SPACING.md, paddingBottom: SPACING.sm },
});
