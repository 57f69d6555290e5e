import { useEffect, useRef } from 'react';

import { hasElapsed } from '@/core/hasElapsed';

const OPENING_GUARD_MS = 300;

/**
 * Wraps an action so that it does nothing just after something has opened: the finger that opened it
 * may come down a second time, or only now lift from a long press.
 */
export function useOpeningGuard(isOpen: boolean) {
  const openedAt = useRef(0);
  useEffect(() => {
    if (isOpen) openedAt.current = Date.now();
  }, [isOpen]);

  return (action: () => void) => () => {
    if (hasElapsed(OPENING_GUARD_MS, openedAt.current)) action();
  };
}
