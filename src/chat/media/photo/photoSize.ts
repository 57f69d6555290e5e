import { useState } from 'react';
import { Dimensions } from 'react-native';

import { perSession } from '@/account/perSession';

interface Size {
  width: number;
  height: number;
}

export const IMAGE_MAX_WIDTH = Math.min(Dimensions.get('window').width * 0.7, 280);
export const IMAGE_MAX_HEIGHT = 300;

/** Scales down, never up. A photo whose size isn't known takes the whole box. */
export function fitImageSize(
  natural: Size | undefined,
  box: Size = { width: IMAGE_MAX_WIDTH, height: IMAGE_MAX_HEIGHT },
): Size & { isTruncated: boolean } {
  if (!natural?.width || !natural.height) return { ...box, isTruncated: false };
  const { width, height } = natural;
  const scale = Math.min(1, box.width / width, box.height / height);
  const isTruncated = height > width && height > box.height;
  return { width: width * scale, height: height * scale, isTruncated };
}

class KnownSizes extends Map<string | undefined, Size> {
  close(): void {
    this.clear();
  }
}

/** By address. They outlast the rows, or one that scrolls back into view would change its height. */
const knownSizes = perSession(() => new KnownSizes());

/**
 * The photo tells its size as it loads, which spares a second download. One that was just sent is
 * known by the file that was picked.
 */
export function useNaturalSize(url: string, localUri?: string) {
  const [natural, setNatural] = useState(() => knownSizes().get(url) ?? knownSizes().get(localUri));

  const onLoad = ({ source: { width, height } }: { source: Size }) => {
    // A phone decodes no more than it shows, so only a load into the whole box tells enough.
    if (natural) return;
    knownSizes().set(url, { width, height });
    setNatural({ width, height });
  };
  return { natural, onLoad };
}
