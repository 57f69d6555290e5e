import { Image, type ImageErrorEventData, type ImageProps, type ImageSource } from 'expo-image';
import { useMemo, useState, type ReactNode } from 'react';

import { diagnoseImageError } from './imageDiagnostics';
import {
  getOptimizedImageUrl,
  getOptimizedImageUrlByPreset,
  type ImagePreset,
  type TransformOptions,
} from './imageUrls';

export interface OptimizedImageProps extends Omit<ImageProps, 'source'> {
  /** An address, one of the app's own pictures, or a source record for the image view. */
  source?: string | number | ImageSource | null;
  preset?: ImagePreset;
  /** Used when there is no preset. */
  transformOptions?: TransformOptions;
  /** Shown when there is no picture or it can't be loaded. */
  fallback?: ReactNode;
}

export function OptimizedImage({
  source,
  preset,
  transformOptions,
  fallback = null,
  contentFit = 'cover',
  cachePolicy = 'memory-disk',
  transition = 200,
  onError,
  ...rest
}: OptimizedImageProps) {
  const shown = useMemo(
    () => sizedSource(source, preset, transformOptions),
    [source, preset, transformOptions],
  );

  const picture = source && typeof source === 'object' ? source.uri : source;
  const [lastPicture, setLastPicture] = useState(picture);
  const [failed, setFailed] = useState(false);
  if (picture !== lastPicture) {
    setLastPicture(picture);
    setFailed(false);
  }

  const handleError = (event: ImageErrorEventData) => {
    if (typeof source === 'string' && /^https?:\/\//.test(source)) {
      void diagnoseImageError(source, event);
    }
    setFailed(true);
    onError?.(event);
  };

  if (!shown || failed) return fallback;
  return (
    <Image
      {...rest}
      source={shown}
      contentFit={contentFit}
      cachePolicy={cachePolicy}
      transition={transition}
      // A mouse would carry the picture away in place of swiping it.
      draggable={false}
      onError={handleError}
    />
  );
}

function sizedSource(
  source: OptimizedImageProps['source'],
  preset?: ImagePreset,
  transformOptions?: TransformOptions,
) {
  if (typeof source !== 'string' || /^(file:\/\/|data:)/.test(source)) return source;
  if (preset) return getOptimizedImageUrlByPreset(source, preset);
  return transformOptions ? getOptimizedImageUrl(source, transformOptions) : source;
}
