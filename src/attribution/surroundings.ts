import type { KeyValueStore } from '@/platform/keyValueStore.types';

import type { AttributionSignalEmitter } from './signals';
import type { AttributionServer } from './types';

/** What both ways of attributing an install stand on. */
export interface Surroundings {
  server: AttributionServer;
  store: KeyValueStore;
  signals: AttributionSignalEmitter;
  now(): number;
}
