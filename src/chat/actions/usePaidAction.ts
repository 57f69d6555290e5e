import { useCallback } from 'react';

import { useStore } from '@/core/Store';

import type { MessageList } from '../conversation/MessageList';

type PaidAction = 'wakeUp' | 'apology' | 'upload';

/** `useBusy` for a whole match, whichever visit has begun the action. */
export function usePaidAction({ underWay }: MessageList, action: PaidAction) {
  const isBusy = useStore(underWay, (state) => state[action]);
  const run = useCallback(
    async (work: () => Promise<void>) => {
      if (underWay.get()[action]) return;
      underWay.set({ [action]: true });
      try {
        await work();
      } finally {
        underWay.set({ [action]: false });
      }
    },
    [underWay, action],
  );
  return { isBusy, run };
}
