import { useCallback, useEffect, useRef } from 'react';

import { audio } from '@/platform/audio';
import type { SoundPlayer } from '@/platform/audio.types';

import { ensureAmbientAudioMode } from './audioMode';

/** Gives the function that plays a short effect. Where the sound fails, things go on without it. */
export function useSound(asset: number, volume: number, isEnabled: boolean): () => void {
  const player = useRef<SoundPlayer | null>(null);

  useEffect(() => {
    if (!isEnabled) return;
    try {
      player.current = audio.createPlayer(asset, { volume });
    } catch {
      return;
    }
    void ensureAmbientAudioMode();
    return () => {
      player.current?.release();
      player.current = null;
    };
  }, [asset, volume, isEnabled]);

  return useCallback(() => {
    if (!player.current) return;
    // A voice note may have left the mode in which even a silenced phone plays.
    ensureAmbientAudioMode()
      .then(() => {
        // A sound at its end plays on when it is wound back, and asks no silenced phone.
        player.current?.pause();
        return player.current?.seekTo(0);
      })
      .then(() => player.current?.play())
      .catch(() => {});
  }, []);
}
