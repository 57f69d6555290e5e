import { useEffect, useState } from 'react';

import { logger } from '@/core/logger';
import { files } from '@/platform/files';

import { useRemoteVideoFallback } from './useRemoteVideoFallback';
import type { PlayerCallbacks } from './VideoPlayer';

export interface VideoItem {
  /** For the log. */
  name: string;
  /** The app's own English video. */
  asset: number;
  /** In the user's language, where there is one. */
  remoteUri: string | null;
}

interface VideoSources {
  /** One for each item; null until it is known, and when the video can't be loaded. */
  sources: (string | null)[];
  /** A remote video is on its way. */
  isWaiting: boolean;
  playerCallbacks: PlayerCallbacks;
}

/** What a screen plays: the remote videos, or the app's own when those fail it. */
export function useVideoSources(items: VideoItem[], tag: string): VideoSources {
  const isLocalized = items.every(({ remoteUri }) => remoteUri !== null);
  const { failed, ready, onPlaybackError, onPlayersReady, resetReady } =
    useRemoteVideoFallback(isLocalized);
  const isRemote = isLocalized && !failed;
  const [bundled, setBundled] = useState<{ items: VideoItem[]; uris: (string | null)[] }>();

  useEffect(() => {
    if (isRemote) return undefined;
    let isWanted = true;
    void Promise.all(items.map((item) => load(item, tag))).then((uris) => {
      if (isWanted) setBundled({ items, uris });
    });
    return () => {
      isWanted = false;
    };
  }, [isRemote, items, tag]);

  if (isRemote) {
    return {
      sources: items.map(({ remoteUri }) => remoteUri),
      isWaiting: !ready,
      playerCallbacks: { onPlaybackError, onPlayersReady, onPlayerRecreated: resetReady },
    };
  }
  return {
    sources: bundled?.items === items ? bundled.uris : items.map(() => null),
    isWaiting: false,
    playerCallbacks: {},
  };
}

async function load({ name, asset }: VideoItem, tag: string): Promise<string | null> {
  try {
    return await files.loadAsset(asset);
  } catch (error) {
    logger.warn(`${tag} Failed to load video:`, name, error);
    return null;
  }
}
