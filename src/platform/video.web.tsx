import { useEffect, useRef } from 'react';
import { View } from 'react-native';

import type { Video, VideoPlayer, VideoStatus } from './video.types';

const elements = new WeakMap<VideoPlayer, HTMLVideoElement>();

export const video: Video = {
  createPlayer(source, { loop = false } = {}) {
    // Without a page the player stays where it starts.
    const element: HTMLVideoElement | undefined = globalThis.document?.createElement('video');
    const listeners = new Set<(status: VideoStatus) => void>();
    let status: VideoStatus = source ? 'loading' : 'idle';
    const change = (next: VideoStatus) => () => {
      if (next === status) return;
      status = next;
      listeners.forEach((listener) => listener(status));
    };

    const player: VideoPlayer = {
      get status() {
        return status;
      },
      // A start that the browser refuses or that a pause overtakes is nothing to report.
      play: () => void element?.play().catch(() => undefined),
      pause: () => element?.pause(),
      seekTo(seconds) {
        if (element) element.currentTime = seconds;
      },
      onStatus(listener) {
        listeners.add(listener);
        return () => void listeners.delete(listener);
      },
      release() {
        listeners.clear();
        element?.pause();
        element?.removeAttribute('src');
        element?.load();
      },
    };
    if (element) {
      Object.assign(element, { muted: true, playsInline: true, preload: 'auto', loop });
      element.oncanplay = change('readyToPlay');
      element.onerror = change('error');
      if (source) element.src = source;
      elements.set(player, element);
    }
    return player;
  },

  View({ player, style }) {
    const frame = useRef<View>(null);
    useEffect(() => {
      const element = elements.get(player);
      // react-native-web draws a View as an HTML element.
      const host = frame.current as unknown as HTMLElement | null;
      if (!element || !host) return;
      element.style.cssText = 'width: 100%; height: 100%; object-fit: contain';
      host.append(element);
      return () => element.remove();
    }, [player]);
    return <View ref={frame} style={style} />;
  },
};
