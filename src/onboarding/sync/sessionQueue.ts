import { AuthEventEmitter } from '@/api/authEvents';
import { keyValueStore } from '@/platform/keyValueStore';
import { network } from '@/platform/network';

import * as server from '../server/calls';
import { loadSyncQueue } from '../state/onboardingStorage';
import type { OnboardingSyncItem } from '../types';

import { SyncQueue } from './SyncQueue';

const open = (leftOver: Promise<OnboardingSyncItem[]>) =>
  new SyncQueue(server, keyValueStore, network, leftOver);

let queue = open(loadSyncQueue());

/**
 * The queue of the present session. Hold on to it through whatever takes time: once the session has
 * ended it takes and sends nothing more.
 */
export const sessionQueue = () => queue;

AuthEventEmitter.onAuthCleared(() => {
  queue.close();
  queue = open(Promise.resolve([]));
});
