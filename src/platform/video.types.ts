import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type VideoStatus = 'idle' | 'loading' | 'readyToPlay' | 'error';

/** A muted video. */
export interface VideoPlayer {
  readonly status: VideoStatus;
  play(): void;
  pause(): void;
  seekTo(seconds: number): void;
  /** Returns the function that ends the subscription. */
  onStatus(listener: (status: VideoStatus) => void): () => void;
  /** Stops the video and frees it. Its view must be gone by then. */
  release(): void;
}

export interface Video {
  /** Without a source the player stays idle. */
  createPlayer(source: string | null, options?: { loop?: boolean }): VideoPlayer;
  /** Fits the whole picture into its frame and shows no controls. */
  View: ComponentType<{ player: VideoPlayer; style?: StyleProp<ViewStyle> }>;
}
