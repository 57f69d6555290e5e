/*
 * Runs the voice step of a draft: it loads the candidate voices, plays their samples one at a time
 * and submits the chosen one. open has to be called before a sample can sound or a choice can be
 * handed over, and the function it returns ends both. The sample field holds the one live player,
 * whose status events drive playing and progress in the store. preparing and committing double as
 * a lock between toggleSample and commitVoice.
 */
import { APIService } from '@/api/apiService';
import { sanitizeErrorMessage } from '@/api/errorText';
import { asFailure } from '@/api/failures';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import { audio } from '@/platform/audio';
import type { SoundPlayer, SoundStatus } from '@/platform/audio.types';
import { ensurePlaybackAudioMode } from '@/ui/audioMode';

import { characterCreationApi } from '../characterCreationApi';
import { failureText } from '../creationFailures';
import type { CreationDraft, VoiceCandidate } from '../types';

/** A sample lasts a few seconds: at the usual pace its bars would fill four at a time. */
const STATUS_INTERVAL_MS = 100;

interface AuditionState {
  candidates: VoiceCandidate[];
  isLoading: boolean;
  loadError: string | null;
  /** Each of these three is the id of a voice. */
  playing: string | null;
  preparing: string | null;
  committing: string | null;
  /** Of the sample that plays, from 0 to 1. */
  progress: number;
  commitError: string | null;
}

/** The voices of a draft: hearing one at a time, and choosing one. */
export class Audition extends Store<AuditionState> {
  private readonly session = APIService.sessionSignal;
  /**
   * Checked again after an await, since the audition may have been closed in the meantime.
   */
  private isOpen = false;
  /**
   * Owned here: a player must go through releaseSamplePlayer before another takes its place, or it
   * could go on sounding with nothing left to stop it.
   */
  private sample: { voiceId: string; player: SoundPlayer } | null = null;

  constructor(
    private readonly draftId: string,
    initial?: CreationDraft,
  ) {
    // Candidates that came with the draft are shown at once. With a missing or empty list
    // isLoading starts as true, before loadVoiceCandidates is even called.
    super({
      candidates: initial?.voice_candidates ?? [],
      isLoading: !initial?.voice_candidates?.length,
      loadError: null,
      playing: null,
      preparing: null,
      committing: null,
      progress: 0,
      commitError: null,
    });
  }

  /** Returns the function that closes it. After that nothing sounds, and nothing is handed over. */
  open(): () => void {
    this.isOpen = true;
    return () => {
      // Cleared so that a toggleSample still waiting for the audio mode creates no player after
      // the release below.
      this.isOpen = false;
      this.releaseSamplePlayer();
    };
  }

  async loadVoiceCandidates(): Promise<void> {
    this.set({ isLoading: true, loadError: null });
    try {
      const draft = await characterCreationApi.getDraftState(this.draftId);
      this.set({ candidates: draft.voice_candidates ?? [] });
    } catch (failure) {
      if (this.session.aborted) return;
      logger.error('VoiceAuditionScreen: getDraftState failed', failure);
      const fallback = translator.t('characterCreation.couldntLoadVoices');
      this.set({ loadError: sanitizeErrorMessage(asFailure(failure).message, fallback) });
    }
    this.set({ isLoading: false });
  }

  /** A sample that was paused starts again from its beginning. */
  async toggleSample(candidate: VoiceCandidate): Promise<void> {
    if (this.isBusy) return;
    const { sample } = this;
    // Asks the player itself whether it sounds. Tapping voice A while it plays pauses it; tapping
    // B then, or A again, releases that player and makes a new one.
    if (sample?.voiceId === candidate.voice_id && sample.player.playing) {
      return this.pause(sample.player);
    }
    this.set({ preparing: candidate.voice_id });
    // Released before the wait, so the old sample falls silent at the tap and not when the next
    // one is ready.
    this.releaseSamplePlayer();
    await ensurePlaybackAudioMode();
    if (this.isOpen) this.play(candidate);
    this.set({ preparing: null });
  }

  async commitVoice(
    { voice_id }: VoiceCandidate,
    onSelected?: (reply: unknown) => void,
  ): Promise<void> {
    if (this.isBusy) return;
    this.set({ committing: voice_id, commitError: null });
    this.releaseSamplePlayer();
    try {
      const reply = await characterCreationApi.selectVoice(this.draftId, { voice_id });
      // The server has accepted the voice by now, so a missing handler is logged and not shown to
      // the player as an error.
      if (!onSelected) {
        logger.warn('VoiceAuditionScreen: selectVoice succeeded but no onVoiceSelected handler', {
          draft_id: this.draftId,
          voice_id,
        });
      } else if (this.isOpen) onSelected(reply);
    } catch (failure) {
      if (this.session.aborted) return;
      logger.error('VoiceAuditionScreen: selectVoice failed', failure);
      this.set({
        commitError: failureText(failure, translator.t('characterCreation.couldntLockVoice')),
      });
    }
    this.set({ committing: null });
  }

  private get isBusy(): boolean {
    const { preparing, committing } = this.get();
    return preparing !== null || committing !== null;
  }

  private play({ voice_id: voiceId, sample_audio_url }: VoiceCandidate): void {
    try {
      const player = audio.createPlayer(sample_audio_url, { statusInterval: STATUS_INTERVAL_MS });
      // Stored before the listener is attached and play is called, so the first status event
      // already matches, and the catch below can release a player that failed to start.
      this.sample = { voiceId, player };
      // Told apart by the player, not by the voice: the same voice may be playing again in a new one.
      player.onStatus((status) => {
        if (this.sample?.player === player) this.handleSampleStatus(voiceId, status);
      });
      player.play();
      this.set({ playing: voiceId });
    } catch (error) {
      logger.error('VoiceAuditionScreen: failed to play voice sample', {
        voice_id: voiceId,
        error,
      });
      this.releaseSamplePlayer();
    }
  }

  /**
   * Keeps the player and the progress, so the bars stay where the sound stopped until the next
   * tap.
   */
  private pause(player: SoundPlayer): void {
    try {
      player.pause();
      this.set({ playing: null });
    } catch (failure) {
      logger.error('VoiceAuditionScreen: pause failed', failure);
    }
  }

  private handleSampleStatus(voiceId: string, status: SoundStatus): void {
    const { didJustFinish, playing, currentTime, duration } = status;
    // The end resets the progress to 0, so a finished sample looks unplayed and not full.
    if (didJustFinish) return this.set({ playing: null, progress: 0 });
    // Second 1.5 of 6 gives 0.25, and a time slightly past the end is capped at 1. While the
    // duration is 0 or NaN the comparison fails, nothing is spread, and the earlier progress
    // stays.
    this.set({
      playing: playing ? voiceId : null,
      ...(duration > 0 && { progress: Math.min(1, Math.max(0, currentTime / duration)) }),
    });
  }

  private releaseSamplePlayer(): void {
    const { sample } = this;
    // Forgotten before the release, so a late status event from the old player no longer matches
    // and can't undo the reset.
    this.sample = null;
    this.set({ playing: null, progress: 0 });
    try {
      sample?.player.release();
    } catch {
      // The system has taken it back already.
    }
  }
}
