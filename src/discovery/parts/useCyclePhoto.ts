import { useEffect, useState } from 'react';

import type { AvatarCycle } from '../useAvatarCycle';

/**
 * The cycle's photo, and the `onLoad` for it. A photo may load before the cycle can run, on a waiting
 * card or before the other photos are known, and doesn't report a second time.
 */
export function useCyclePhoto(photos: readonly string[], cycle: AvatarCycle) {
  const { currentIndex, onImageLoaded } = cycle;
  const url = photos[currentIndex];
  const [loadedUrl, setLoadedUrl] = useState<string | null>(null);

  useEffect(() => {
    if (url === loadedUrl) onImageLoaded();
  }, [url, loadedUrl, currentIndex, onImageLoaded]);

  return { url, onLoad: () => setLoadedUrl(url ?? null) };
}
