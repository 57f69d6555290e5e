import { useEffect, useState } from 'react';

import { translator } from '@/i18n/translator';

export const GENERATING_CAPTION_ROTATION_MS = 10_000;

const captionsOf =
  (key: 'date.generatingCaptions' | 'date.pendingDateCaptions') =>
  (elapsedMs: number): string => {
    const captions = translator.t(key, { returnObjects: true });
    if (!Array.isArray(captions)) return '';
    const period = Math.floor(Math.max(0, elapsedMs) / GENERATING_CAPTION_ROTATION_MS);
    return captions[period % captions.length] ?? '';
  };

export const pickGeneratingCaption = captionsOf('date.generatingCaptions');
export const pickPendingDateCaption = captionsOf('date.pendingDateCaptions');

/** The caption that is due in a wait. It goes by the clock, since timers rest in the background. */
export function useRotatingCaption(pick: (elapsedMs: number) => string, isWaiting = true): string {
  const [elapsedMs, setElapsedMs] = useState(0);

  useEffect(() => {
    if (!isWaiting) return;
    const start = Date.now();
    const timer = setInterval(
      () => setElapsedMs(Date.now() - start),
      GENERATING_CAPTION_ROTATION_MS,
    );
    return () => {
      clearInterval(timer);
      setElapsedMs(0);
    };
  }, [isWaiting]);

  return pick(elapsedMs);
}
