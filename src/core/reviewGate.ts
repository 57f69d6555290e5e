/*
 * Decides when the user may be asked for a rating, and keeps the history which that decision needs
 * in the key-value store. The recorders write single facts, `readState` turns the stored texts
 * back into a `ReviewState`, and `evaluateTrigger` judges that state without writing anything.
 * Acting on the verdict is up to the caller: queue the trigger, or show the question and record
 * that and the answer. Public functions that touch the stored state run inside `guard`, so a
 * storage failure ends in a log entry and a fallback value. `openStoreReview` stands apart and
 * reads none of this state.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { links } from '@/platform/links';
import { storeReview } from '@/platform/storeReview';

import { STORE_REVIEW_URLS, STORE_URLS } from './externalLinks';
import { logger } from './logger';

/** A completed date, or a message that the user sent. */
export type ReviewTrigger = 'date_completion' | 'message_sent';

/**
 * 'queue' means that the cooldown alone stands in the way; 'skip' means that a condition isn't met
 * or that the user has answered for good.
 */
type ReviewVerdict =
  | { action: 'show'; trigger: ReviewTrigger }
  | { action: 'queue'; trigger: ReviewTrigger; reason: 'global_cooldown' }
  | { action: 'skip'; reason: string };

type StoreReviewResult =
  { opened: true } | { opened: false; reason: 'no_url' | 'unsupported' | 'linking_error' };

/**
 * Times are ISO texts, or null when nothing is stored; missing counts are 0.
 */
interface ReviewState {
  lastPromptAt: string | null;
  lastStoreLinkAt: string | null;
  prepromptDismissCount: number;
  userRated: boolean;
  installAt: string | null;
  sessionCount: number;
  dateCompletionCount: number;
  queuedTrigger: { trigger: ReviewTrigger; queuedAt: string } | null;
}

const MIN_COOLDOWN_DAYS = 3;
const PERMANENT_DISMISS_THRESHOLD = 2;
const DATE_COMPLETION_MIN_COUNT = 1;
const FOREGROUND_MIN_SESSIONS = 5;
const FOREGROUND_MIN_DAYS_SINCE_INSTALL = 1;
const DAY_MS = 86_400_000;

/**
 * The stored data hangs on these names: renaming one loses its value on devices that have it.
 * `readState` fetches the whole list, but a new key also needs a line in `decodeState`.
 */
const KEYS = {
  LAST_PROMPT_AT: 'review_prompt:v1:last_prompt_at',
  LAST_STORE_LINK_AT: 'review_prompt:v1:last_store_link_at',
  PREPROMPT_DISMISS_COUNT: 'review_prompt:v1:preprompt_dismiss_count',
  USER_RATED: 'review_prompt:v1:user_rated',
  INSTALL_AT: 'review_prompt:v1:install_at',
  SESSION_COUNT: 'review_prompt:v1:session_count',
  DATE_COMPLETION_COUNT: 'review_prompt:v1:date_completion_count',
  QUEUED_TRIGGER: 'review_prompt:v1:queued_trigger',
};

/**
 * Must stand below `KEYS`, which `decodeState` uses as soon as it is called. Failed reads share
 * this one object, so it must not be changed.
 */
const EMPTY_STATE = decodeState({});

/**
 * After a failed read this looks like a fresh install, whose zero counts make `evaluateTrigger`
 * skip both triggers. Don't compute a new count from it; the recorders use `readState` for that.
 */
export async function getState(): Promise<ReviewState> {
  return guard('read state', EMPTY_STATE, readState);
}

export function isPermanentlyDismissed(state: ReviewState): boolean {
  return state.userRated || state.prepromptDismissCount >= PERMANENT_DISMISS_THRESHOLD;
}

/** Whether the app may now ask the user to rate it. */
export async function evaluateTrigger(
  trigger: ReviewTrigger,
  now = Date.now(),
): Promise<ReviewVerdict> {
  const state = await getState();
  // The cooldown is checked last, so a trigger is queued when it has passed the other rules, and
  // one that fails them isn't kept for later.
  const obstacle = isPermanentlyDismissed(state)
    ? 'permanently_dismissed'
    : findObstacle(trigger, state, now);
  if (obstacle) return { action: 'skip', reason: obstacle };
  // With no earlier prompt the age is Infinity and the cooldown doesn't apply. A prompt 2.9 days
  // ago still queues; one exactly 3 days ago lets the trigger through.
  if (daysSince(state.lastPromptAt, now) < MIN_COOLDOWN_DAYS) {
    return { action: 'queue', trigger, reason: 'global_cooldown' };
  }
  return { action: 'show', trigger };
}

/**
 * A completed date needs no minimum of sessions or install age. For a message the sessions are
 * checked first, so the reason names the first obstacle and not the whole list.
 */
function findObstacle(trigger: ReviewTrigger, state: ReviewState, now: number): string | null {
  if (trigger === 'date_completion') {
    return state.dateCompletionCount < DATE_COMPLETION_MIN_COUNT
      ? `date_completions_below_${DATE_COMPLETION_MIN_COUNT}`
      : null;
  }
  if (state.sessionCount < FOREGROUND_MIN_SESSIONS) {
    return `sessions_below_${FOREGROUND_MIN_SESSIONS}`;
  }
  return daysSince(state.installAt, now) < FOREGROUND_MIN_DAYS_SINCE_INSTALL
    ? `install_age_below_${FOREGROUND_MIN_DAYS_SINCE_INSTALL}d`
    : null;
}

/**
 * Starts the cooldown for both triggers, whichever of them led to the prompt.
 */
export async function recordPrepromptShown(): Promise<void> {
  await guard('record preprompt shown', undefined, async () => {
    // An empty trigger reads as none, should the removal fail.
    await keyValueStore.setMany({ [KEYS.LAST_PROMPT_AT]: nowText(), [KEYS.QUEUED_TRIGGER]: '' });
    await keyValueStore.remove(KEYS.QUEUED_TRIGGER);
  });
}

/**
 * Consent alone counts as rated, whether or not the store opens afterwards, and it ends the
 * questions for good.
 */
export async function recordPrepromptYes(): Promise<void> {
  await guard('record preprompt yes', undefined, () =>
    keyValueStore.setMany({ [KEYS.USER_RATED]: 'true', [KEYS.LAST_STORE_LINK_AT]: nowText() }),
  );
}

/**
 * Gives the new number of refusals, or 0 when it could not be read or stored.
 */
export async function recordPrepromptNo(): Promise<number> {
  return guard('record preprompt no', 0, async () => {
    // `readState` throws on a failed read and so stops the write; with `getState`, one earlier
    // refusal could be stored as 1 again instead of 2.
    const count = (await readState()).prepromptDismissCount + 1;
    await keyValueStore.set(KEYS.PREPROMPT_DISMISS_COUNT, String(count));
    return count;
  });
}

/**
 * There is one slot: a later trigger replaces the one that waits.
 */
export async function queueTrigger(trigger: ReviewTrigger): Promise<void> {
  await guard('queue trigger', undefined, () =>
    keyValueStore.set(KEYS.QUEUED_TRIGGER, JSON.stringify({ trigger, queuedAt: nowText() })),
  );
}

export async function clearQueuedTrigger(): Promise<void> {
  await guard('clear queued trigger', undefined, () => keyValueStore.remove(KEYS.QUEUED_TRIGGER));
}

export async function incrementDateCompletionCount(): Promise<void> {
  await guard('increment date completion count', undefined, async () => {
    const count = (await readState()).dateCompletionCount + 1;
    await keyValueStore.set(KEYS.DATE_COMPLETION_COUNT, String(count));
  });
}

/** Counts one more session. */
export async function onForeground(): Promise<number> {
  return guard('handle foreground', 0, async () => {
    const state = await readState();
    const count = state.sessionCount + 1;
    // The first counted session fixes the install time. Later ones leave it alone, or the install
    // age would start again with each return to the app.
    await keyValueStore.setMany({
      [KEYS.SESSION_COUNT]: String(count),
      ...(state.installAt === null ? { [KEYS.INSTALL_AT]: nowText() } : {}),
    });
    return count;
  });
}

/** Asks for the store's dialog inside the app, or else opens the app's page in the store. */
export async function openStoreReview(): Promise<StoreReviewResult> {
  // A failure of the check or of the request itself lands in the same catch, and the links below
  // are tried next.
  try {
    if (await storeReview.isAvailable()) {
      await storeReview.request();
      logger.debug('[ReviewPrompt] Native in-app review dialog requested');
      return { opened: true };
    }
  } catch (error) {
    logger.warn('[ReviewPrompt] Native StoreReview not available:', error);
  }

  const reviewUrl = STORE_REVIEW_URLS.android;
  const listingUrl = STORE_URLS.android;
  if (!reviewUrl && !listingUrl) return { opened: false, reason: 'no_url' };
  // An error here isn't final either: the listing is still to come.
  try {
    if (reviewUrl && (await links.canOpen(reviewUrl))) {
      await links.open(reviewUrl);
      return { opened: true };
    }
  } catch (error) {
    logger.warn('[ReviewPrompt] Deep-link canOpenURL failed:', error);
  }
  // A review address exists at this point but didn't open, and there is no listing to fall back
  // on.
  if (!listingUrl) return { opened: false, reason: 'unsupported' };
  try {
    await links.open(listingUrl);
    return { opened: true };
  } catch (error) {
    logger.error('[ReviewPrompt] Failed to open store URL:', error);
    return { opened: false, reason: 'linking_error' };
  }
}

/** A lost count only makes the question come earlier or later, so no failure goes further. */
async function guard<T>(purpose: string, fallback: T, work: () => Promise<T>): Promise<T> {
  try {
    // Without `await` the promise would leave the `try` before it fails, and the catch would miss
    // the rejection.
    return await work();
  } catch (error) {
    logger.error(`[ReviewPrompt] Failed to ${purpose}:`, error);
    return fallback;
  }
}

/** Fails when the store can't be read: counts must not start again from nothing. */
async function readState(): Promise<ReviewState> {
  const keys = Object.values(KEYS);
  const values = await keyValueStore.getMany(keys);
  // Pairs keys and values by position, so it relies on `getMany` answering in the order of `keys`.
  return decodeState(Object.fromEntries(keys.map((key, index) => [key, values[index]])));
}

function decodeState(stored: Record<string, string | null | undefined>): ReviewState {
  return {
    lastPromptAt: stored[KEYS.LAST_PROMPT_AT] ?? null,
    lastStoreLinkAt: stored[KEYS.LAST_STORE_LINK_AT] ?? null,
    prepromptDismissCount: toCount(stored[KEYS.PREPROMPT_DISMISS_COUNT]),
    userRated: stored[KEYS.USER_RATED] === 'true',
    installAt: stored[KEYS.INSTALL_AT] ?? null,
    sessionCount: toCount(stored[KEYS.SESSION_COUNT]),
    dateCompletionCount: toCount(stored[KEYS.DATE_COMPLETION_COUNT]),
    queuedTrigger: toQueuedTrigger(stored[KEYS.QUEUED_TRIGGER]),
  };
}

/**
 * Missing or unreadable text gives NaN, which becomes 0; '4' gives 4.
 */
function toCount(text: string | null | undefined): number {
  return Number.parseInt(text ?? '', 10) || 0;
}

/**
 * Broken JSON or an unknown trigger name counts as nothing queued, so one bad entry can't make the
 * whole state unreadable.
 */
function toQueuedTrigger(text: string | null | undefined): ReviewState['queuedTrigger'] {
  try {
    const entry = text ? JSON.parse(text) : null;
    const isKnown = entry?.trigger === 'date_completion' || entry?.trigger === 'message_sent';
    return isKnown ? entry : null;
  } catch {
    return null;
  }
}

/**
 * A missing or unreadable time is infinitely long ago, which satisfies both minimum ages. Twelve
 * hours give 0.5; a time ahead of `now` gives a negative age, which still counts as too recent.
 */
function daysSince(time: string | null, now: number): number {
  const at = Date.parse(time ?? '');
  return Number.isNaN(at) ? Infinity : (now - at) / DAY_MS;
}

const nowText = (): string => new Date().toISOString();
