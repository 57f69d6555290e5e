import { audio } from '@/platform/audio';
import type { SoundPlayer } from '@/platform/audio.types';
import { ensurePlaybackAudioMode } from '@/ui/audioMode';

let player: SoundPlayer | null = null;

function renewPlayer(): SoundPlayer {
  cleanupSounds();
  player = audio.createPlayer(require('@assets/sounds/match.mp3'), { volume: 0.8 });
  return player;
}

/** A match is a match without its sound. */
function quietly(work: () => void): void {
  try {
    work();
  } catch {}
}

export async function playMatchSound(): Promise<void> {
  await ensurePlaybackAudioMode();
  quietly(() => {
    const sound = renewPlayer();
    sound.onStatus(({ didJustFinish }) => {
      if (didJustFinish && player === sound) cleanupSounds();
    });
    sound.play();
  });
}

export function preloadSounds(): void {
  if (!player) quietly(renewPlayer);
}

export function cleanupSounds(): void {
  quietly(() => player?.release());
  player = null;
}
