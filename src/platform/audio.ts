import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

import type { Audio } from './audio.types';

export const audio: Audio = {
  setMode: (mode) => setAudioModeAsync(mode),
  createPlayer(source, { volume = 1, statusInterval = 500 } = {}) {
    const player = createAudioPlayer(source, { updateInterval: statusInterval });
    player.volume = volume;
    return {
      get playing() {
        return player.playing;
      },
      play: () => player.play(),
      pause: () => player.pause(),
      seekTo: (seconds) => player.seekTo(seconds),
      onStatus(listener) {
        const subscription = player.addListener('playbackStatusUpdate', listener);
        return () => subscription.remove();
      },
      release() {
        // Other apps are lowered until the package hears of a pause, which it doesn't of a release.
        player.pause();
        player.remove();
        player.release();
      },
    };
  },
};
