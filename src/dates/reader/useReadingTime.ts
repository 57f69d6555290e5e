import { useEffect, useEffectEvent } from 'react';

import { foregroundCoordinator } from '@/core/foreground';
import { modalCoordinator } from '@/core/modalCoordinator';
import { OneShotTimer } from '@/core/oneShotTimer';
import { useIsInFront } from '@/core/useIsInFront';
import { isAppCovered } from '@/ui/isAppCovered';

/** For whoever reads slowly, and has to notice first that there is more. */
const NOTICING_MS = 2000;
const BYTE_MS = 50;
const LOOK_MS = 500;

/** By its bytes: letters that have more of them, as in Japanese, also take longer to read. */
const readingTime = (text: string) =>
  text === '' ? 0 : NOTICING_MS + BYTE_MS * new TextEncoder().encode(text).length;

/**
 * Calls `onRead` once the player has had the time for a text, null while there is none to read. It
 * begins anew after another screen or a modal has been before it. After another app or the lock it goes
 * on: the screen may go dark sooner than a long text is read.
 */
export function useReadingTime(text: string | null, onRead: () => void): void {
  const isInFront = useIsInFront();
  const finish = useEffectEvent(onRead);

  useEffect(() => {
    if (text === null || !isInFront) return;
    const timer = new OneShotTimer();
    const wholeMs = readingTime(text);
    let leftMs = wholeMs;
    const read = () =>
      timer.start(Math.min(leftMs, LOOK_MS), () => {
        if (isAppCovered()) {
          leftMs = wholeMs;
          timer.start(LOOK_MS, read);
        } else if (leftMs > LOOK_MS) {
          leftMs -= LOOK_MS;
          read();
        } else finish();
      });
    const comeBack = () => {
      // If it still runs, nobody had left: it counted while a notice was before the text.
      leftMs = timer.isPending ? wholeMs : Math.max(leftMs, NOTICING_MS);
      read();
    };
    read();
    const ends = [
      foregroundCoordinator.onBackground(() => timer.stop()),
      foregroundCoordinator.onForeground(comeBack, 0),
      () => timer.stop(),
      modalCoordinator.occupy(),
    ];
    return () => ends.forEach((end) => end());
  }, [text, isInFront]);
}
