import { useCallback } from 'react';

import { Store, useStore } from '@/core/Store';

import type { MessageList } from '../conversation/MessageList';

type PaidAction = 'wakeUp' | 'apology' | 'upload';
type Running = Store<Record<PaidAction, boolean>>;

/** A match has one list until the player signs out. */
const runningByList = new WeakMap<MessageList, Running>();

function runningIn(messages: MessageList): Running {
  const running =
    runningByList.get(messages) ??
    new Store<Record<PaidAction, boolean>>({ wakeUp: false, apology: false, upload: false });
  runningByList.set(messages, running);
  return running;
}

/** `useBusy` for a whole match: who leaves the chat and comes back finds the action still running. */
export function usePaidAction(messages: MessageList, action: PaidAction) {
  const running = runningIn(messages);
  const isBusy = useStore(running, (state) => state[action]);
  const run = useCallback(
    async (work: () => Promise<void>) => {
      if (running.get()[action]) return;
      running.set({ [action]: true });
      try {
        await work();
      } finally {
        running.set({ [action]: false });
      }
    },
    [running, action],
  );
  return { isBusy, run };
}
