import { useEffect, useState } from 'react';

import { logger } from '@/core/logger';

export const REMOTE_READY_TIMEOUT_MS = 8000;

/**
 * Whether a screen has to do without its remote videos: one could not be played, or took too long.
 * There is no way back for the life of the screen.
 */
export function useRemoteVideoFallback(enabled: boolean) {
  const [failed, setFailed] = useState(false);
  const [ready, setReady] = useState(false);
  const [callbacks] = useState(() => ({
    onPlaybackError() {
      logger.warn('[RemoteVideoFallback] Remote video error — falling back to bundled English');
      setFailed(true);
    },
    onPlayersReady: () => setReady(true),
    resetReady: () => setReady(false),
  }));

  const isWaiting = enabled && !failed && !ready;
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => {
      logger.warn(
        '[RemoteVideoFallback] Remote videos not ready in time — falling back to bundled English',
      );
      setFailed(true);
    }, REMOTE_READY_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [isWaiting]);

  return { failed, ready, ...callbacks };
}
