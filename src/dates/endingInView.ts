import { useEffect } from 'react';

import { useIsInFront } from '@/core/useIsInFront';

const views = new Set<object>();

/** Nothing that can wait is to come over the last scene of a date, nor between it and its results. */
export const isEndingInView = (): boolean => views.size > 0;

export function useEndingInView(isEnding: boolean): void {
  const isInView = useIsInFront() && isEnding;
  useEffect(() => {
    if (!isInView) return undefined;
    const view = {};
    views.add(view);
    return () => void views.delete(view);
  }, [isInView]);
}
