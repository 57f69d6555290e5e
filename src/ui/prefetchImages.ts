import { Image } from 'expo-image';

import { getOptimizedImageUrlByPreset, type ImagePreset } from './imageUrls';

/** Fetches pictures that an `OptimizedImage` with this preset will soon show. It deals with those that fail. */
export function prefetchImages(urls: readonly string[], preset: ImagePreset): void {
  const sized = urls.flatMap((url) => getOptimizedImageUrlByPreset(url, preset) ?? []);
  if (sized.length > 0) Image.prefetch(sized, 'memory-disk').catch(() => {});
}

/** Removes every picture that was fetched or shown from the device. Never fails. */
export async function forgetImages(): Promise<void> {
  await Promise.allSettled([Image.clearMemoryCache(), Image.clearDiskCache()]);
}
