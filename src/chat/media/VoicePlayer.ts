import { recordError } from '@/analytics/crashReports';
import { stripQueryStrings } from '@/core/diagnostics';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import { audio } from '@/platform/audio';
import type { SoundPlayer, SoundStatus } from '@/platform/audio.types';
import { ensurePlaybackAudioMode } from '@/ui/audioMode';
import { toastHost } from '@/ui/toastHost';

export interface PlaybackState {
  /** Stays when the note is paused or has played to its end. */
  currentlyPlayingMessageId: number | null;
  isPlaying: boolean;
  /** 0 to 1. */
  progress: number;
  /** Seconds: as the message tells it, until the sound itself does. */
  duration: number;
  positionSeconds: number;
}

type UrlRefresher = () => Promise<string | undefined>;

interface Sound {
  player: SoundPlayer;
  stopListening: () => void;
  isFinished: boolean;
}

const STATUS_INTERVAL_MS = 100;

const AT_START = { isPlaying: false, progress: 0, positionSeconds: 0 };
const IDLE: PlaybackState = { ...AT_START, currentlyPlayingMessageId: null, duration: 0 };

/** Plays the voice notes of a screen, one at a time, and only while it is open. */
export class VoicePlayer extends Store<PlaybackState> {
  private sound: Sound | null = null;
  private refreshUrl?: UrlRefresher;
  private hasRefreshed = false;
  private isOpen = false;
  private stops = 0;

  constructor() {
    super(IDLE);
  }

  /** For as long as the screen is in view. Returns the function that closes it. */
  open(): () => void {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      this.stop();
    };
  }

  /** Starts a note; the one that is loaded it pauses or resumes. Never fails. */
  async play(
    messageId: number,
    uri: string,
    refreshUrl?: UrlRefresher,
    knownDurationSeconds?: number | null,
  ): Promise<void> {
    if (!this.isOpen) return;
    const { stops } = this;
    await ensurePlaybackAudioMode();
    if (stops !== this.stops) return;

    this.refreshUrl = refreshUrl;
    try {
      const isLoaded = this.get().currentlyPlayingMessageId === messageId;
      if (isLoaded && this.sound && !this.sound.isFinished) return this.toggle(this.sound.player);
      const duration = Math.max(knownDurationSeconds ?? 0, 0);
      this.hasRefreshed = false;
      this.set({ ...AT_START, currentlyPlayingMessageId: messageId, isPlaying: true, duration });
      this.load(uri);
    } catch {
      this.reset();
    }
  }

  pause(): void {
    quietly(() => this.sound?.player.pause());
  }

  /** Also ends a start that is still waiting for the audio mode. */
  stop(): void {
    this.stops += 1;
    this.reset();
  }

  private toggle(player: SoundPlayer): void {
    if (player.playing) return this.pause();
    player.play();
    this.set({ isPlaying: true });
  }

  private load(uri: string): void {
    this.release();
    const player = audio.createPlayer(uri, { statusInterval: STATUS_INTERVAL_MS });
    const stopListening = player.onStatus((status) => this.hear(sound, status));
    const sound: Sound = { player, stopListening, isFinished: false };
    this.sound = sound;
    player.play();
  }

  private hear(sound: Sound, status: SoundStatus): void {
    // A player goes on reporting after its end, and repeats its error.
    if (status.error || status.didJustFinish) sound.stopListening();
    if (status.error) return void this.recover(sound, status.error);

    const duration = status.duration > 0 ? status.duration : this.get().duration;
    sound.isFinished = status.didJustFinish;
    if (sound.isFinished) return this.set({ ...AT_START, duration });
    const positionSeconds = status.currentTime;
    const progress = duration > 0 ? Math.min(positionSeconds / duration, 1) : 0;
    this.set({ isPlaying: status.playing, positionSeconds, progress, duration });
  }

  /** The usual cause is an address that has expired, so each note gets one try with a fresh one. */
  private async recover(failed: Sound, error: string): Promise<void> {
    if (!this.refreshUrl || this.hasRefreshed) return this.fail(error);
    this.hasRefreshed = true;
    logger.info('[AudioPlayback] Playback error, refreshing audio URL:', error);
    const uri = await this.refreshUrl().catch(() => undefined);
    if (failed !== this.sound) return;
    try {
      if (uri) this.load(uri);
      else this.fail(error);
    } catch {
      this.fail(error);
    }
  }

  private fail(error: string): void {
    // A player may quote the note's address, which is signed.
    const reason = stripQueryStrings(error);
    logger.error('[AudioPlayback] Voice playback failed:', reason);
    recordError(new Error(`Voice playback failed: ${reason}`));
    toastHost.show({
      type: 'error',
      text1: translator.t('chat.voicePlaybackFailedTitle'),
      text2: translator.t('chat.voicePlaybackFailedBody'),
    });
    this.reset();
  }

  private reset(): void {
    this.release();
    this.set(IDLE);
  }

  private release(): void {
    const { sound } = this;
    this.sound = null;
    quietly(() => sound?.stopListening());
    quietly(() => sound?.player.release());
  }
}

function quietly(step: () => void): void {
  try {
    step();
  } catch {
    // The system has taken the player away already.
  }
}
