import { Turns } from '@/core/Turns';
import { audio } from '@/platform/audio';

type Mode = 'playback' | 'ambient';

let current: Mode | null = null;
const changes = new Turns();

/** One change after another, so that the sound that asked last plays in the mode it asked for. */
function applyAudioMode(mode: Mode): Promise<void> {
  return changes.take(async () => {
    if (mode === current) return;
    try {
      await audio.setMode({
        playsInSilentMode: mode === 'playback',
        shouldPlayInBackground: false,
        shouldRouteThroughEarpiece: false,
        interruptionMode: 'duckOthers',
      });
      current = mode;
    } catch {
      // The sound plays in the mode that is; the next request tries again.
    }
  });
}

/** For sounds that the user asked to hear, also on a silenced phone. */
export const ensurePlaybackAudioMode = () => applyAudioMode('playback');

/** For clicks and effects. */
export const ensureAmbientAudioMode = () => applyAudioMode('ambient');
