import { useEffect } from 'react';

import { useIsInFront } from './useIsInFront';

const moments = new Set<object>();

/** The player celebrates or waits for how something ends, and no match is to be revealed over that. */
export const isUndisturbed = (): boolean => moments.size > 0;

/** While the caller's screen is in front. */
export function useUndisturbed(isTense = true): void {
  const isOn = useIsInFront() && isTense;
  useEffect(() => {
    if (!isOn) return undefined;
    const moment = {};
    moments.add(moment);
    return () => void moments.delete(moment);
  }, [isOn]);
}
