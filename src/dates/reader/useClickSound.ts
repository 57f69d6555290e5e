import { useCallback, useEffect, useRef } from 'react';

import { audio } from '@/platform/audio';
import type { SoundPlayer } from '@/platform/audio.types';
import { ensureAmbientAudioMode } from '@/ui/audioMode';

/** Gives the function that clicks. Where the sound fails, the story goes on without it. */
export function useClickSound(isEnabled: boolean): () => void {
  const player = useRef<SoundPlayer | null>(null);

  useEffect(() => {
    if (!isEnabled) return;
    try {
      player.current = audio.createPlayer(require('@assets/sounds/typing-click.wav'), {
        volume: 0.3,
      });
    } catch {
      return;
    }
    void ensureAmbientAudioMode();
    return () => {
      player.current?.release();
      player.current = null;
    };
  }, [isEnabled]);

  return useCallback(() => {
    if (!player.current) return;
    // A voice note may have left the mode in which even a silenced phone plays.
    ensureAmbientAudioMode()
      .then(() => player.current?.seekTo(0))
      .then(() => player.current?.play())
      .catch(() => {});
  }, []);
}
