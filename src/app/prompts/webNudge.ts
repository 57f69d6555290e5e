import { STORAGE_KEYS } from '@/api/storage';
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import { settings } from '@/platform/settings';

const DAY_MS = 86_400_000;
const WEB_NUDGE_MIN_ACCOUNT_AGE_DAYS = 3;
const WEB_NUDGE_SNOOZE_DAYS = 2;

interface WebNudgeState {
  /** Answered: the nudge never returns for this user. */
  dismissed_at?: string;
  remind_after?: string;
}

const webNudgeStorageKey = (userId: string) => `${STORAGE_KEYS.WEB_NUDGE_PREFIX}:${userId}`;

/** Whether it is time to tell this user of the web app. */
export async function isWebNudgeEligible(
  userId: string,
  accountCreatedAt: string,
  now = Date.now(),
): Promise<boolean> {
  const accountAge = now - Date.parse(accountCreatedAt);
  const isEstablished = accountAge >= WEB_NUDGE_MIN_ACCOUNT_AGE_DAYS * DAY_MS;
  if (!settings.webAppUrl || !isEstablished) return false;
  const state = await getWebNudgeState(userId);
  if (!state || state.dismissed_at) return false;
  return !(Date.parse(state.remind_after ?? '') > now);
}

export async function markWebNudgeDismissed(userId: string, now = Date.now()): Promise<void> {
  await writeState(userId, { dismissed_at: new Date(now).toISOString() });
}

export async function snoozeWebNudge(userId: string, now = Date.now()): Promise<void> {
  const remindAfter = new Date(now + WEB_NUDGE_SNOOZE_DAYS * DAY_MS);
  await writeState(userId, { remind_after: remindAfter.toISOString() });
}

/** Null when it can't be read: then nobody knows whether the user has answered. */
async function getWebNudgeState(userId: string): Promise<WebNudgeState | null> {
  try {
    const state: unknown = JSON.parse(
      (await keyValueStore.get(webNudgeStorageKey(userId))) || '{}',
    );
    return typeof state === 'object' && state !== null ? state : {};
  } catch (error) {
    logger.warn('[webNudgeStore] Failed to read state:', error);
    return null;
  }
}

async function writeState(userId: string, state: WebNudgeState): Promise<void> {
  try {
    await keyValueStore.set(webNudgeStorageKey(userId), JSON.stringify(state));
  } catch (error) {
    logger.warn('[webNudgeStore] Failed to persist state:', error);
  }
}

/** The web app's sign-in page for the way in which the user signs in here. */
export function buildWebLoginUrl(authProvider: string | null | undefined): string {
  const isKnown = authProvider === 'google' || authProvider === 'apple';
  return `${settings.webAppUrl}/${isKnown ? `?login=${authProvider}` : ''}`;
}

/** A private relay address takes mail only from known senders, and the user isn't one. */
export function buildMailtoUrl(
  recipient: string | null | undefined,
  subject: string,
  body: string,
): string {
  const domain = recipient?.split('@').at(-1)?.toLowerCase();
  const to = !recipient || domain === settings.relayEmailDomain.toLowerCase() ? '' : recipient;
  return `mailto:${to}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;
}
