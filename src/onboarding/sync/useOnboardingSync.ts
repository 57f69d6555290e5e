import { useState } from 'react';

import { perSession } from '@/account/perSession';
import { useStore } from '@/core/Store';
import { keyValueStore } from '@/platform/keyValueStore';
import { network } from '@/platform/network';

import * as server from '../server/calls';
import { getSyncQueue } from '../state/onboardingStorage';

import { SyncQueue } from './SyncQueue';

/** Once its session has ended, a queue takes and sends nothing more. */
export const sessionQueue = perSession(
  () => new SyncQueue(server, keyValueStore, network, getSyncQueue()),
);

/** The queue of the session in which the caller was mounted. */
export const useSyncQueue = () => useState(sessionQueue)[0];

/** Whether the phone is online, and how the reports to the server are getting on. */
export function useOnboardingSync() {
  const queue = useSyncQueue();
  return { ...useStore(queue, (state) => state), manualRetry: queue.manualRetry };
}
