import { createVideoPlayer, VideoView, type VideoPlayer as ExpoPlayer } from 'expo-video';
import { AppState } from 'react-native';

import type { Video, VideoPlayer } from './video.types';

const players = new WeakMap<VideoPlayer, ExpoPlayer>();

export const video: Video = {
  createPlayer(source, { loop = false } = {}) {
    const expo = createVideoPlayer(source);
    expo.muted = true;
    expo.loop = loop;
    // The package pauses what plays when the app is left, and doesn't go on with it afterwards.
    let isToPlay = false;
    const returns = AppState.addEventListener('change', (state) => {
      if (state === 'active' && isToPlay) expo.play();
    });
    const player: VideoPlayer = {
      get status() {
        return expo.status;
      },
      play() {
        isToPlay = true;
        expo.play();
      },
      pause() {
        isToPlay = false;
        expo.pause();
      },
      seekTo: (seconds) => void (expo.currentTime = seconds),
      onStatus(listener) {
        const subscription = expo.addListener('statusChange', ({ status }) => listener(status));
        return () => subscription.remove();
      },
      release() {
        returns.remove();
        expo.release();
      },
    };
    players.set(player, expo);
    return player;
  },
  View: ({ player, style }) => (
    <VideoView
      player={players.get(player)}
      style={style}
      contentFit="contain"
      // The usual surface is black until the first picture and doesn't move with what it stands on.
      surfaceType="textureView"
      nativeControls={false}
      allowsPictureInPicture={false}
    />
  ),
};
