export interface AudioMode {
  playsInSilentMode: boolean;
  shouldPlayInBackground: boolean;
  shouldRouteThroughEarpiece: boolean;
  /** What happens to the sound of other apps. */
  interruptionMode: 'duckOthers' | 'doNotMix' | 'mixWithOthers';
}

export interface SoundStatus {
  playing: boolean;
  /** Seconds. */
  currentTime: number;
  /** Seconds; 0 until it is known. */
  duration: number;
  /** True in the one status that reports the end of the sound. */
  didJustFinish: boolean;
  error: string | null;
}

export interface SoundOptions {
  /** 0 to 1; 1 by default. */
  volume?: number;
  /** Milliseconds between two reports while the sound plays; 500 by default. */
  statusInterval?: number;
}

export interface SoundPlayer {
  readonly playing: boolean;
  /** On a phone it does nothing while the app is in the background. */
  play(): void;
  pause(): void;
  seekTo(seconds: number): Promise<void>;
  /** Returns the function that ends the subscription. */
  onStatus(listener: (status: SoundStatus) => void): () => void;
  /** Stops the sound and frees it. The player is of no use afterwards. */
  release(): void;
}

export interface Audio {
  setMode(mode: AudioMode): Promise<void>;
  /** `source` is an address or a required asset. */
  createPlayer(source: string | number, options?: SoundOptions): SoundPlayer;
}
