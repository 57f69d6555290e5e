import { useState } from 'react';

import { useStore } from '@/core/Store';

import { PendingMatches } from './match/PendingMatches';

/** A queue of reveals for one component, which shows them itself. The app's is `useMatchNotification`. */
export function useMatchNotificationQueue() {
  const [matches] = useState(() => new PendingMatches());
  const queue = useStore(matches, (lists) => lists);
  return {
    queue,
    pendingCount: queue.pending.length,
    queueMatchNotification: matches.add,
    cancelPendingNotification(matchId: string) {
      if (matches.has(matchId)) matches.cancel(matchId);
    },
    getNextPendingMatch: matches.nextDue,
    markAsDisplayed: matches.markAsDisplayed,
    isPending: matches.has,
  };
}
