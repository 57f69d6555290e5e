import { useSyncExternalStore } from 'react';

import { navigationRef } from '@/core/navigation';

const subscribe = (listener: () => void) => navigationRef.addListener('state', listener);

function isStoreOpen(): boolean {
  if (!navigationRef.isReady()) return false;
  const tabs = navigationRef.getRootState()?.routes.find(({ name }) => name === 'MainTabs')?.state;
  return tabs?.routes[tabs.index ?? 0]?.name === 'Store';
}

/** Whether the Store is the tab in front, also for who stands outside the tabs. */
export const useIsStoreOpen = () => useSyncExternalStore(subscribe, isStoreOpen);
