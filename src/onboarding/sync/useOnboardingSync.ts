import { useState, useSyncExternalStore } from 'react';

import { sessionQueue } from './sessionQueue';

/** Whether the phone is online, and how the reports to the server are getting on. */
export function useOnboardingSync() {
  const [queue] = useState(sessionQueue);
  const state = useSyncExternalStore(queue.subscribe, queue.getState);
  return { ...state, manualRetry: queue.manualRetry };
}
