import { useEffect, useState } from 'react';

import type { Character } from '../types';
import { useAvatarCycle } from '../useAvatarCycle';

import { photosOf } from './photosOf';

export function useCardPhoto(character: Character, cycles: boolean) {
  const photos = photosOf(character);
  const count = photos.length;
  const { currentIndex, advance, onImageLoaded } = useAvatarCycle({ count, enabled: cycles });
  const url = photos[currentIndex];

  // A card loads its photo while it still waits behind another, and no second report comes.
  const [loadedUrl, setLoadedUrl] = useState<string | null>(null);
  useEffect(() => {
    if (cycles && loadedUrl === url) onImageLoaded();
  }, [cycles, loadedUrl, url, currentIndex, onImageLoaded]);

  return { url, count, currentIndex, advance, onLoad: () => setLoadedUrl(url ?? null) };
}
