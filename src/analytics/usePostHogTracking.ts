/*
 * Turns what users do into named events for the product analytics. Most methods only shape the
 * properties and send them at once. Onboarding steps are kept apart by a set in memory that a
 * sign-out empties, while first swipes, matches and messages go through a check against the
 * key-value store, so that they also stay single after a restart. The hook hands out one shared
 * object, and its state belongs to the module, not to a component.
 */
import type { Id } from '@/api/types';
import { logger } from '@/core/logger';
import { device } from '@/platform/device';
import { keyValueStore } from '@/platform/keyValueStore';
import { productAnalytics } from '@/platform/productAnalytics';

/**
 * The spread makes a fresh object, and an empty one when no properties are given.
 */
const capture = (event: string, properties?: object) =>
  productAnalytics.capture(event, { ...properties });
/**
 * Names of the steps already sent since the app started or the last sign-out. The index plays no
 * part: the same name with another index is still a repeat.
 */
const reportedSteps = new Set<string>();

/**
 * A function, so that the level is read when the event is sent. Without the fallback a missing
 * level would be sent as the word "undefined" or "null".
 */
const platform = () => ({ platform: 'android', os_version: String(device.apiLevel ?? '') });

type Milestone = 'has_swiped' | 'has_matched' | 'has_messaged';
/**
 * Holds whole store keys, user included, so it needs no clearing at sign-out: the next user's keys
 * differ.
 */
const handledMilestones = new Set<string>();

/** Once for each user on this device. The set keeps overlapping calls apart, the store restarts. */
async function captureOnce(userId: string, milestone: Milestone, event: string, extra?: object) {
  // For user anna and has_swiped this gives posthog_anna_has_swiped. Another format would make
  // every milestone already stored count again.
  const key = `posthog_${userId}_${milestone}`;
  if (handledMilestones.has(key)) return;
  // No await may come between the check and this line, or two calls at once would both pass. The
  // key stays in the set even if the store fails below, so this run does not try again.
  handledMilestones.add(key);
  try {
    if (await keyValueStore.get(key)) return;
    // Sent before it is written down: if the write fails, the next run may send it again, but the
    // event is not lost.
    capture(event, { ...extra, $set_once: { [milestone]: true } });
    await keyValueStore.set(key, 'true');
  } catch (error) {
    logger.warn(`[PostHog] ${event} failed:`, error);
  }
}

/** A new identity, for whoever signs in next. */
export function resetOnLogout(): void {
  reportedSteps.clear();
  productAnalytics.reset();
}

interface SharedCharacter {
  characterId: Id;
  characterName: string;
  visibility: string;
}

/**
 * Built once for the module, so each render gets the same object. No method uses "this", so they
 * can be taken out and passed around singly.
 */
const tracking = {
  identifyUser(userId: string, createdAt: string) {
    // An unreadable date gives null from toJSON, where toISOString would throw, and signup_date is
    // then undefined. The day is counted in UTC: a sign-up at 23:30 in a zone two hours behind
    // falls on the next day.
    const signup_date = new Date(createdAt).toJSON()?.slice(0, 10);
    // With $set_once a later sign-in leaves the values of the first one standing.
    productAnalytics.identify(userId, { $set_once: { signup_date, is_new_user: true } });
  },
  resetOnLogout,

  trackSignInStarted: (auth_method: string) =>
    capture('sign_in_started', { auth_method, ...platform() }),
  trackSignInCompleted: (auth_method: string) => capture('sign_in_completed', { auth_method }),
  // The message is cut to 200 characters; a missing or empty one becomes null.
  trackSignInFailed: (auth_method: string, reason: 'cancelled' | 'error', message?: string) =>
    capture('sign_in_failed', {
      auth_method,
      ...platform(),
      reason,
      error_message: message?.slice(0, 200) || null,
    }),

  trackLoginScreenViewed: () => capture('login_screen_viewed'),
  trackOnboardingStepCompleted(step_name: string, step_index: number, extra?: object) {
    if (reportedSteps.has(step_name)) return;
    reportedSteps.add(step_name);
    capture('onboarding_step_completed', { step_name, step_index, ...extra });
  },
  trackOnboardingCompleted: (has_avatar: boolean, has_bio: boolean) =>
    capture('onboarding_completed', { has_avatar, has_bio }),

  trackFirstSwipe: (userId: string, direction: 'left' | 'right' | 'super_like') =>
    captureOnce(userId, 'has_swiped', 'first_swipe', { direction }),
  trackFirstMatch: (userId: string) => captureOnce(userId, 'has_matched', 'first_match'),
  trackFirstMessage: (userId: string) => captureOnce(userId, 'has_messaged', 'first_message'),
  trackShareIntentTapped: ({ characterId, characterName, visibility }: SharedCharacter) =>
    capture('share_intent_tapped', {
      character_id: characterId,
      character_name: characterName,
      visibility,
    }),

  trackFictionNoticeShown: () => capture('fiction_notice_shown'),
  trackFictionNoticeAccepted: () =>
    capture('fiction_notice_accepted', { $set: { fiction_notice_accepted: true } }),
  trackWebNudgeShown: () => capture('web_nudge_shown'),
  trackWebNudgeDismissed: (action: 'ok' | 'remind_later' | 'email_link') =>
    capture('web_nudge_dismissed', { action }),

  trackReviewPrepromptShown: (trigger: string) => capture('review_preprompt_shown', { trigger }),
  trackReviewPrepromptYes: (trigger: string) => capture('review_preprompt_yes', { trigger }),
  trackReviewPrepromptNo: (trigger: string, dismiss_count: number) =>
    capture('review_preprompt_no', { trigger, dismiss_count }),
  trackReviewStoreOpened: (trigger: string) => capture('review_store_opened', { trigger }),
  trackReviewStoreOpenFailed: (reason: string) => capture('review_store_open_failed', { reason }),
  trackReviewTriggerQueued: (trigger: string) => capture('review_trigger_queued', { trigger }),
  trackReviewQueuedTriggerFired: (trigger: string) =>
    capture('review_queued_trigger_fired', { trigger }),
};

/** What users do, for the product analytics. */
export const usePostHogTracking = () => tracking;
