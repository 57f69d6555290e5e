import { useEffect, useState } from 'react';

import { logger } from '@/core/logger';
import { fonts } from '@/platform/fonts';
import { FONT_FACES } from '@/ui/fontFaces';

let loading: Promise<void> | undefined;

/** Once in a run. It never fails: the system's fonts take the place of ours. */
export function loadFonts(): Promise<void> {
  return (loading ??= fonts.load(FONT_FACES).catch((error) => {
    logger.error('[App] Failed to load custom fonts, falling back to system fonts:', error);
  }));
}

/** Whether texts may be drawn. */
export function useFonts(): boolean {
  const [areReady, setAreReady] = useState(false);
  useEffect(() => void loadFonts().then(() => setAreReady(true)), []);
  return areReady;
}
