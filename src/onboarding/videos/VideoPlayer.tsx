import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { video } from '@/platform/video';
import type { VideoStatus } from '@/platform/video.types';

export interface PlayerCallbacks {
  onPlaybackError?: () => void;
  onPlayersReady?: () => void;
  /** Another video has begun to load. */
  onPlayerRecreated?: () => void;
}

interface VideoPlayerProps extends PlayerCallbacks {
  source: string | null;
  /** One that doesn't loop starts over whenever it is to play. */
  loop: boolean;
  isPlaying: boolean;
}

interface Layer {
  id: number;
  source: string;
}

/**
 * Each source has a player of its own. The one before stays beneath until the next change, so that
 * the new one, which has no picture yet, leaves no gap.
 */
export function VideoPlayer({ source, ...playback }: VideoPlayerProps) {
  const [layers, setLayers] = useState<Layer[]>([]);
  const top = layers.at(-1);
  if (source !== null && source !== top?.source) {
    setLayers([...layers.slice(-1), { id: (top?.id ?? 0) + 1, source }]);
  }
  // Or a video that has failed would be asked for again, to lie beneath the one in its place.
  if (source === null && top) setLayers([]);
  return layers.map((layer) =>
    layer === top ? (
      <PlayerLayer key={layer.id} {...playback} source={layer.source} />
    ) : (
      <PlayerLayer key={layer.id} source={layer.source} loop={playback.loop} isPlaying={false} />
    ),
  );
}

function PlayerLayer({
  source,
  loop,
  isPlaying,
  onPlaybackError,
  onPlayersReady,
  onPlayerRecreated,
}: VideoPlayerProps) {
  const [player] = useState(() => video.createPlayer(source, { loop }));
  useEffect(() => () => player.release(), [player]);

  useEffect(() => {
    onPlayerRecreated?.();
    const report = (status: VideoStatus) => {
      if (status === 'error') onPlaybackError?.();
      if (status === 'readyToPlay') onPlayersReady?.();
    };
    report(player.status);
    return player.onStatus(report);
  }, [player, onPlaybackError, onPlayersReady, onPlayerRecreated]);

  useEffect(() => {
    if (!isPlaying) return player.pause();
    if (!loop) player.seekTo(0);
    player.play();
  }, [player, isPlaying, loop]);

  return <video.View player={player} style={StyleSheet.absoluteFill} />;
}
