import { useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { OptimizedImage, type OptimizedImageProps } from '@/ui/OptimizedImage';

import type { AvatarCycle } from '../useAvatarCycle';

interface CyclingPhotoProps extends Pick<
  OptimizedImageProps,
  'preset' | 'contentFit' | 'contentPosition'
> {
  avatars: readonly string[];
  cycle: AvatarCycle;
  name?: string;
}

/** Fills its parent with the cycle's photo. A tap shows the next. */
export function CyclingPhoto({ avatars, cycle, name, ...picture }: CyclingPhotoProps) {
  const { currentIndex, advance, onImageLoaded } = cycle;
  const url = avatars[currentIndex];
  const [loadedUrl, setLoadedUrl] = useState<string | null>(null);

  // Not from `onLoad` alone: the first photo has often loaded before the others are known, and
  // doesn't load again.
  useEffect(() => {
    if (url === loadedUrl) onImageLoaded();
  }, [url, loadedUrl, currentIndex, onImageLoaded]);

  const canTurn = avatars.length > 1;
  return (
    <Pressable
      style={StyleSheet.absoluteFill}
      onPress={advance}
      disabled={!canTurn}
      accessible={canTurn}
      accessibilityRole={canTurn ? 'button' : undefined}
      accessibilityLabel={canTurn ? `Next photo${name ? ` of ${name}` : ''}` : undefined}
    >
      <OptimizedImage
        {...picture}
        source={url}
        style={StyleSheet.absoluteFill}
        onLoad={() => setLoadedUrl(url ?? null)}
        testID="cycling-photo"
      />
    </Pressable>
  );
}
