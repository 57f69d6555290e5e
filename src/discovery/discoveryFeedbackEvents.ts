import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';

const reset = new ListenerList('Error in discovery feedback reset listener:');

/** Tells the decks that a developer has cleared `DISCOVERY_FLAGS`, so that they may ask again. */
export const DiscoveryFeedbackEventEmitter = {
  onReset: reset.subscribe,
  emitReset(): void {
    logger.log('Discovery feedback reset event emitted');
    reset.emit();
  },
};
