import { useCallback, useEffect, useState } from 'react';

import { OneShotTimer } from '@/core/oneShotTimer';

interface Cycle {
  count: number;
  /** How long a photo stays once it has loaded. */
  interval?: number;
  /** Off, the photos change only by hand. */
  enabled?: boolean;
}

/** Steps through photos. The wait begins when a photo has loaded, so that a slow one is seen too. */
export function useAvatarCycle({ count, interval = 3000, enabled = true }: Cycle) {
  const [timer] = useState(() => new OneShotTimer());
  const [shown, setShown] = useState({ index: 0, count });
  if (shown.count !== count) setShown({ index: 0, count });

  useEffect(() => () => timer.stop(), [timer, count, enabled]);

  const setCurrentIndex = useCallback(
    (index: number) => {
      timer.stop();
      setShown((last) => ({ ...last, index }));
    },
    [timer],
  );

  const advance = useCallback(() => {
    if (count <= 1) return;
    timer.stop();
    setShown((last) => ({ ...last, index: (last.index + 1) % count }));
  }, [timer, count]);

  const onImageLoaded = useCallback(() => {
    if (enabled && count > 1) timer.start(interval, advance);
  }, [timer, enabled, count, interval, advance]);

  return { currentIndex: shown.index, setCurrentIndex, advance, onImageLoaded };
}

export type AvatarCycle = ReturnType<typeof useAvatarCycle>;
