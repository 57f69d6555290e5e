/*
 * Decides whether a user may be invited to allow notifications, from the system's permission and
 * the answers kept per user in the key-value store. The writers and getPromptState share one
 * queue, changes, so a read sees the writes asked for before it. Inside a turn the code calls read
 * directly, since getPromptState would queue behind the very turn that waits for it. Failures are
 * logged, and a failed read counts as a user who has answered nothing.
 */
import { logger } from '@/core/logger';
import { Turns } from '@/core/Turns';
import { keyValueStore } from '@/platform/keyValueStore';

import { getNotificationPermissionStatus, type NotificationPermissionResult } from './permission';

/** Why the user is asked whether they want notifications. */
export type PrimerTriggerType =
  'match' | 'message_sent' | 'character_photo' | 'date_invite' | 'level_up' | 'returning_user';

/** What a user has answered so far. It outlives their sign-out. */
export interface PrimerPromptState {
  dismissCount: number;
  messagesSinceDismiss: number;
  /** The run of the app in which they last said "later". */
  lastDismissSession: string | null;
  /** They said no in the system's own dialog. */
  osDenied: boolean;
}

export const MAX_DISMISSALS_BEFORE_HIGH_VALUE_ONLY = 3;
export const MESSAGES_REQUIRED_AFTER_DISMISS = 5;
const HIGH_VALUE_TRIGGERS: readonly PrimerTriggerType[] = ['date_invite', 'level_up'];

const runId = `${Date.now()}-${Math.random().toString(36).slice(2, 10)}`;
export const getCurrentSessionId = (): string => runId;

export async function isEligibleForPrimer(
  userId: string,
  trigger: PrimerTriggerType,
): Promise<boolean> {
  if ((await getNotificationPermissionStatus()).granted) return false;
  const { dismissCount, osDenied, lastDismissSession, messagesSinceDismiss } =
    await getPromptState(userId);
  // With three dismissals, or a refusal in the system's dialog, 'match' stops here, while
  // 'level_up' goes on to the next check.
  const hasSaidNo = osDenied || dismissCount >= MAX_DISMISSALS_BEFORE_HIGH_VALUE_ONLY;
  if (hasSaidNo && !HIGH_VALUE_TRIGGERS.includes(trigger)) return false;
  // A dismissal from an earlier run holds nothing back, nor does null. Within the same run, 4
  // messages since then are too few and 5 are enough, and this binds the high-value triggers too.
  return lastDismissSession !== runId || messagesSinceDismiss >= MESSAGES_REQUIRED_AFTER_DISMISS;
}

/** With every change that was asked for before, also where nobody waited for it. */
export const getPromptState = (userId: string): Promise<PrimerPromptState> =>
  changes.take(() => read(userId));

export const recordDismissal = (userId: string): Promise<void> =>
  change('record dismissal', async () => {
    const keys = keysOf(userId);
    const { dismissCount } = await read(userId);
    // Written together, so the new count, the run and the message count belong to one dismissal.
    // The reset to 0 keeps messages sent before it from counting.
    await keyValueStore.setMany({
      [keys.dismissals]: String(dismissCount + 1),
      [keys.run]: runId,
      [keys.messages]: '0',
    });
  });

export const incrementMessagesSinceDismiss = (userId: string): Promise<void> =>
  change('increment messages_since_dismiss', async () => {
    const keys = keysOf(userId);
    const { messagesSinceDismiss } = await read(userId);
    await keyValueStore.set(keys.messages, String(messagesSinceDismiss + 1));
  });

export const recordSystemDialogResult = (
  userId: string,
  result: NotificationPermissionResult['status'],
): Promise<void> =>
  change('record system dialog result', async () => {
    // A grant or an undetermined answer writes nothing, so an earlier refusal stays noted.
    if (result === 'denied') await keyValueStore.set(keysOf(userId).denied, 'true');
  });

const changes = new Turns();

/** One after the other, so that messages sent in a hurry all count. It never fails. */
function change(what: string, write: () => Promise<void>): Promise<void> {
  return changes
    .take(write)
    .catch((error) => logger.error(`[PromptService] Failed to ${what}:`, error));
}

async function read(userId: string): Promise<PrimerPromptState> {
  try {
    const keys = keysOf(userId);
    const [dismissals, messages, run, denied] = await keyValueStore.getMany([
      keys.dismissals,
      keys.messages,
      keys.run,
      keys.denied,
    ]);
    return {
      dismissCount: toCount(dismissals),
      messagesSinceDismiss: toCount(messages),
      lastDismissSession: run ?? null,
      osDenied: denied === 'true',
    };
  } catch (error) {
    logger.error('[PromptService] Failed to get prompt state:', error);
    return { dismissCount: 0, messagesSinceDismiss: 0, lastDismissSession: null, osDenied: false };
  }
}

/**
 * A missing text and 'NaN' both parse to NaN, which becomes 0, so a bad value can't spoil the
 * counts added to it later.
 */
const toCount = (text?: string | null) => Number.parseInt(text ?? '', 10) || 0;

/**
 * An empty id throws, so no answers are stored under a key without a user. In a writer that error
 * ends in the log of change, and in read it gives the empty state.
 */
function keysOf(userId: string) {
  if (!userId) throw new Error('Cannot create push primer storage key: userId is required');
  const prefix = `push_primer:v2:${userId}`;
  return {
    dismissals: `${prefix}:dismiss_count`,
    messages: `${prefix}:messages_since_dismiss`,
    run: `${prefix}:last_dismiss_session`,
    denied: `${prefix}:os_denied`,
  };
}
