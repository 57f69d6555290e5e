import { logger } from '@/core/logger';

/** Events that stay on the device. */
const record =
  <Args extends unknown[]>(event_type: string, toProperties: (...args: Args) => object) =>
  (...args: Args): void =>
    logger.info('[Analytics]', {
      event_type,
      timestamp: new Date().toISOString(),
      properties: toProperties(...args),
    });

const ofTrigger = (trigger: string) => ({ trigger });

export const analyticsLog = {
  trackReviewPrepromptShown: record('review_preprompt_shown', ofTrigger),
  trackReviewPrepromptYes: record('review_preprompt_yes', ofTrigger),
  trackReviewPrepromptNo: record(
    'review_preprompt_no',
    (trigger: string, dismiss_count: number) => ({ trigger, dismiss_count }),
  ),
  trackReviewStoreOpened: record('review_store_opened', ofTrigger),
  trackReviewStoreOpenFailed: record('review_store_open_failed', (reason: string) => ({ reason })),
  trackReviewTriggerQueued: record('review_trigger_queued', ofTrigger),
  trackReviewQueuedTriggerFired: record('review_queued_trigger_fired', ofTrigger),
};
