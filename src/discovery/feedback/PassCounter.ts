import { analyticsLog } from '@/analytics/analyticsLog';
import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { keyValueStore } from '@/platform/keyValueStore';

import { DiscoveryFeedbackEventEmitter } from '../discoveryFeedbackEvents';
import { DISCOVERY_FLAGS } from '../keys';

/** The tab's deck lives on behind a category's, and must not ask what that one has asked. */
const ended = new ListenerList('Error in discovery feedback end listener:');

/** Counts the passes on one deck, until it is time to ask what the player misses. Once on a device. */
export class PassCounter extends Store<{ shouldShowModal: boolean }> {
  private passes = 0;
  /** Null until the stored flag is read. */
  private isHandled: boolean | null = null;

  constructor() {
    super({ shouldShowModal: false });
  }

  open(): () => void {
    void this.start();
    const subscriptions = [
      DiscoveryFeedbackEventEmitter.onReset(() => void this.start()),
      ended.subscribe(() => (this.isHandled = true)),
    ];
    return () => subscriptions.forEach((end) => end());
  }

  countPass(threshold: number): void {
    if (this.isHandled !== false || ++this.passes < threshold) return;
    this.set({ shouldShowModal: true });
    analyticsLog.trackDiscoveryFeedbackShown(this.passes, threshold);
  }

  /** Who likes somebody has found their type. */
  countLike(): void {
    if (this.isHandled === false) this.end();
  }

  readonly end = (): void => {
    this.set({ shouldShowModal: false });
    ended.emit();
    keyValueStore.set(DISCOVERY_FLAGS.feedbackShown, 'true').catch((error) => {
      logger.error('Failed to persist discovery_feedback_shown:', error);
    });
  };

  private async start(): Promise<void> {
    this.passes = 0;
    this.isHandled = null;
    this.set({ shouldShowModal: false });
    const stored = await keyValueStore.get(DISCOVERY_FLAGS.feedbackShown).catch(() => null);
    this.isHandled ??= stored === 'true';
  }
}
