import { useEffect, useState } from 'react';

import type { CheckInSummary } from './types';

/** A longer timer would overflow and fire at once. */
const LONGEST_TIMER_MS = 2_147_000_000;

/** The day's reward waits when the server says so, or when the moment it named has come. */
export function useDailyCheckInState(isSignedIn: boolean, summary: CheckInSummary | undefined) {
  const nextClaimAt = summary?.next_claim_at;
  const [reached, setReached] = useState<string | null>(null);

  useEffect(() => {
    const wait = nextClaimAt ? Date.parse(nextClaimAt) - Date.now() : NaN;
    if (!nextClaimAt || Number.isNaN(wait) || wait > LONGEST_TIMER_MS) return undefined;
    const timer = setTimeout(() => setReached(nextClaimAt), Math.max(0, wait));
    return () => clearTimeout(timer);
  }, [nextClaimAt]);

  const isClaimable = summary?.claimable || (reached !== null && reached === nextClaimAt);
  return { isDailyCheckInClaimable: isSignedIn && Boolean(isClaimable) };
}
