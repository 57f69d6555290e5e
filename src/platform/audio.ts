import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { AppState } from 'react-native';

import type { Audio } from './audio.types';

export const audio: Audio = {
  setMode: (mode) => setAudioModeAsync(mode),
  createPlayer(source, { volume = 1, statusInterval = 500 } = {}) {
    const player = createAudioPlayer(source, { updateInterval: statusInterval });
    player.volume = volume;
    // When the app is left, the package silences what sounds, and goes on with it at the return. What
    // is still loading then would begin in the background.
    const leaving = AppState.addEventListener('change', (state) => {
      if (state === 'background') player.pause();
    });
    return {
      get playing() {
        return player.playing;
      },
      play() {
        if (AppState.currentState !== 'background') player.play();
      },
      pause: () => player.pause(),
      seekTo: (seconds) => player.seekTo(seconds),
      onStatus(listener) {
        const subscription = player.addListener('playbackStatusUpdate', listener);
        return () => subscription.remove();
      },
      release() {
        leaving.remove();
        // Other apps are lowered until the package hears of a pause, which it doesn't of a release.
        player.pause();
        player.remove();
        player.release();
      },
    };
  },
};
