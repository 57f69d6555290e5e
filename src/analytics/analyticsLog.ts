/*
 * Builds one logging function for each event of sign-in, matches, discovery, push and review
 * prompts. `record` takes the event's name and a function that turns the arguments into
 * properties, and returns the function that callers use. Each call writes one info entry with the
 * name, the time of that call and the properties. No state is kept, so repeated calls give
 * repeated entries.
 */
import type { Id } from '@/api/types';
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

/**
 * For events without details: the entry still carries `properties`, as an empty object, so that
 * all entries have the same shape.
 */
const nothing = () => ({});
/**
 * Shared by the review events that tell only what set them off.
 */
const ofTrigger = (trigger: string) => ({ trigger });

/**
 * The argument types come from each event's property function, so callers are checked against it.
 * For example, `trackPushGemsGranted(50, 120)` logs "push_gems_granted" with `{ amount: 50,
 * new_balance: 120 }`. Most property names are taken from the parameters by shorthand, so renaming
 * a parameter there renames the logged property too. Arguments go in by position: swapping two of
 * the same type, such as `swipeCount` and `threshold`, passes the compiler.
 */
export const analyticsLog = {
  trackAppleSigninAttempted: record(
    'apple_signin_attempted',
    (platform: string, device_model: string) => ({ platform, device_model }),
  ),
  trackAppleSigninSucceeded: record(
    'apple_signin_succeeded',
    (platform: string, is_new_user: boolean, is_private_email: boolean) => ({
      platform,
      is_new_user,
      is_private_email,
    }),
  ),
  trackAppleSigninFailed: record(
    'apple_signin_failed',
    (platform: string, error_type: string, error_message: string) => ({
      platform,
      error_type,
      error_message,
    }),
  ),

  trackMatchModalShown: record(
    'match_modal_shown',
    (matchId: Id, characterId: Id, delayMs: number, isFirstMatch: boolean) => ({
      matchId,
      characterId,
      delayMs,
      isFirstMatch,
    }),
  ),
  trackMatchModalDismissed: record(
    'match_modal_dismissed',
    (matchId: Id, characterId: Id, action: 'start_chat' | 'dismiss') => ({
      matchId,
      characterId,
      action,
    }),
  ),
  trackExploreTileTap: record('explore_tile_tap', (axis: string, key: string, category_id: Id) => ({
    axis,
    key,
    category_id,
  })),
  trackDiscoveryFeedbackShown: record(
    'discovery_feedback_shown',
    (swipeCount: number, threshold: number) => ({ swipeCount, threshold }),
  ),
  trackDiscoveryFeedbackDismissed: record('discovery_feedback_dismissed', nothing),
  trackDiscoveryFeedbackSubmitted: record('discovery_feedback_submitted', (bodyLength: number) => ({
    bodyLength,
  })),

  trackPushPrimerShown: record(
    'push_primer_shown',
    (trigger_type: string, gem_offer_shown: boolean, dismiss_count: number) => ({
      trigger_type,
      gem_offer_shown,
      dismiss_count,
    }),
  ),
  trackPushPrimerDismissed: record(
    'push_primer_dismissed',
    (trigger_type: string, dismiss_count: number) => ({ trigger_type, dismiss_count }),
  ),
  trackPushPrimerAccepted: record('push_primer_accepted', (trigger_type: string) => ({
    trigger_type,
  })),
  trackPushOsPromptResult: record('push_os_prompt_result', (result: string) => ({ result })),
  trackPushGemsGranted: record('push_gems_granted', (amount: number, new_balance: number) => ({
    amount,
    new_balance,
  })),
  trackPushSettingsRedirectTapped: record('push_settings_redirect_tapped', nothing),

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
