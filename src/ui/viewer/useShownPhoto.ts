import { useCallback, useState } from 'react';

import type { ViewerImage } from './types';

/** The list may change meanwhile: the photo stays, and what takes a deleted one's place is shown. */
export function useShownPhoto(images: readonly ViewerImage[], initialIndex: number) {
  const [shown, setShown] = useState({ index: initialIndex, id: images[initialIndex]?.image_id });

  const isInPlace = shown.id !== undefined && images[shown.index]?.image_id === shown.id;
  const found = isInPlace ? shown.index : images.findIndex(({ image_id }) => image_id === shown.id);
  const index = found < 0 ? Math.max(0, Math.min(shown.index, images.length - 1)) : found;
  const id = images[index]?.image_id;
  if (id !== undefined && (index !== shown.index || id !== shown.id)) setShown({ index, id });

  const turnTo = useCallback(
    (next: number) => setShown({ index: next, id: images[next]?.image_id }),
    [images],
  );
  return {
    index,
    image: images[index],
    canGoNext: index < images.length - 1,
    canGoPrev: index > 0,
    goToNext: useCallback(() => turnTo(index + 1), [turnTo, index]),
    goToPrev: useCallback(() => turnTo(index - 1), [turnTo, index]),
  };
}

export type ShownPhoto = ReturnType<typeof useShownPhoto>;
