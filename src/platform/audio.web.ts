import type { Audio, SoundPlayer, SoundStatus } from './audio.types';
import { assetAddress } from './browser/assetAddress';

/** Where there is no page there is no sound. */
const silence: SoundPlayer = {
  playing: false,
  play: () => undefined,
  pause: () => undefined,
  seekTo: async () => undefined,
  onStatus: () => () => undefined,
  release: () => undefined,
};

export const audio: Audio = {
  // A page has no say in how its sound mixes with others.
  setMode: async () => undefined,
  createPlayer(source, { volume = 1, statusInterval = 500 } = {}) {
    if (!globalThis.Audio) return silence;
    const sound = new globalThis.Audio(assetAddress(source));
    sound.volume = volume;

    const isPlaying = () => !sound.paused && !sound.ended && !sound.error;
    const listeners = new Set<(status: SoundStatus) => void>();
    const report = (didJustFinish = false) => {
      const status: SoundStatus = {
        playing: isPlaying(),
        currentTime: sound.currentTime,
        duration: Number.isFinite(sound.duration) ? sound.duration : 0,
        didJustFinish,
        error: sound.error && (sound.error.message || `Media error ${sound.error.code}`),
      };
      listeners.forEach((listener) => listener(status));
    };
    let timer: ReturnType<typeof setInterval> | undefined;
    sound.onplay = () => {
      clearInterval(timer);
      timer = setInterval(() => report(), statusInterval);
      report();
    };
    sound.onpause = () => {
      clearInterval(timer);
      // The browser pauses a sound at its end, too; that is told once, by the end.
      if (!sound.ended) report();
    };
    sound.onended = () => report(true);
    sound.onloadedmetadata = () => report();
    sound.onerror = () => {
      clearInterval(timer);
      report();
    };

    return {
      get playing() {
        return isPlaying();
      },
      // A browser may refuse to start; a broken sound has told of its error already.
      play: () => void sound.play().catch(() => sound.error ?? report()),
      pause: () => sound.pause(),
      seekTo: async (seconds) => void (sound.currentTime = seconds),
      onStatus(listener) {
        listeners.add(listener);
        return () => void listeners.delete(listener);
      },
      release() {
        listeners.clear();
        clearInterval(timer);
        sound.pause();
        sound.removeAttribute('src');
        sound.load();
      },
    };
  },
};
