/*
 * Plans and takes back the app's own reminders on the device: for daily gems, for swipes that have
 * come back and for a rested character. The functions that take a user first have their arguments
 * checked by lacking, then hand the work to plan or forget. These two keep three things in step:
 * the notification planned in the system, what already shows in the tray, and a record in the
 * key-value store for that user and reminder. They throw on failure, and their callers turn that
 * into false or an error result.
 */
import type { Id } from '@/api/types';
import { logger } from '@/core/logger';
import { translator } from '@/i18n/translator';
import { keyValueStore } from '@/platform/keyValueStore';

import { dismissReminders } from './dismissFromTray';
import { DAILY_GEMS, recordKey, staminaOf, SWIPES, type ReminderName } from './reminders/records';
import { cancelNotification, scheduleNotification, type LocalNotificationSpec } from './scheduling';

// None of the exported functions fails: what goes wrong is logged and told by the result.

export type StaminaReminderResult =
  | { status: 'scheduled'; scheduledFor: string }
  | { status: 'skipped_at_max' }
  | { status: 'error'; error: string };

const SWIPES_PROMISED = 30;

export async function scheduleDailyGemsNotification(
  userId: string,
  nextClaimAt: Date,
): Promise<boolean> {
  if (lacking('scheduleDailyGemsNotification', { userId, nextClaimAt })) return false;
  // The texts are looked up inside the callback, so a translation that throws is also logged and
  // reported as false.
  return succeeds('schedule daily gems notification', () =>
    plan(userId, DAILY_GEMS, {
      title: translator.t('notifications.localDailyGemsTitle'),
      body: translator.t('notifications.localDailyGemsBody'),
      data: { type: 'daily_gems' },
      triggerDate: nextClaimAt,
    }),
  );
}

export async function cancelDailyGemsNotification(userId: string): Promise<boolean> {
  if (lacking('cancelDailyGemsNotification', { userId })) return false;
  return succeeds('cancel daily gems notification', () => forget(userId, DAILY_GEMS));
}

export async function scheduleSwipeRecoveryNotification(
  userId: string,
  resetAt: Date,
): Promise<boolean> {
  if (lacking('scheduleSwipeRecoveryNotification', { userId, resetAt })) return false;
  return succeeds('schedule swipe recovery notification', () =>
    plan(userId, SWIPES, {
      title: translator.t('notifications.localSwipesBackTitle'),
      body: translator.t('notifications.localSwipesBackBody', { count: SWIPES_PROMISED }),
      data: { type: 'swipe_limit_recovery' },
      triggerDate: resetAt,
    }),
  );
}

export async function cancelSwipeRecoveryNotification(userId: string): Promise<boolean> {
  if (lacking('cancelSwipeRecoveryNotification', { userId })) return false;
  return succeeds('cancel swipe recovery notification', () => forget(userId, SWIPES));
}

/** Whoever likes somebody has noticed that they can. One that is still planned stays. */
export const dismissSwipeRecoveryNotification = (): void =>
  void dismissReminders(SWIPES.identifier);

/** Without `restedAt` the character is fully rested, and an earlier reminder is taken back. */
export async function scheduleStaminaRecoveryNotification(
  userId: string,
  characterId: Id,
  characterName: string,
  avatarUrl: string | null | undefined,
  restedAt: Date | null | undefined,
  matchId: Id,
): Promise<StaminaReminderResult> {
  // The check leaves restedAt out because its absence is a valid answer here. The text that
  // lacking returns goes to the caller as the error.
  const lack = lacking('scheduleStaminaRecoveryNotification', { userId, characterId });
  if (lack) return { status: 'error', error: lack };
  try {
    if (!restedAt) {
      await forget(userId, staminaOf(characterId));
      return { status: 'skipped_at_max' };
    }
    await plan(userId, staminaOf(characterId), {
      title: translator.t('notifications.localAwakeTitle', { name: characterName }),
      body: translator.t('notifications.localAwakeBody'),
      data: {
        type: 'stamina_recovery',
        // Whoever reads a notification's data takes only texts, as a push has them.
        matchId: String(matchId),
        characterId: String(characterId),
        characterName,
        avatarUrl,
      },
      triggerDate: restedAt,
    });
    return { status: 'scheduled', scheduledFor: restedAt.toISOString() };
  } catch (error) {
    logger.error(`Failed to schedule stamina notification for ${characterId}:`, error);
    // Anything thrown that is not an Error, or an Error with an empty message, gives 'Unknown
    // error', so the text is never empty.
    return { status: 'error', error: (error instanceof Error && error.message) || 'Unknown error' };
  }
}

export async function cancelStaminaRecoveryNotification(
  userId: string,
  characterId: Id,
): Promise<boolean> {
  if (lacking('cancelStaminaRecoveryNotification', { userId, characterId })) return false;
  return succeeds(`cancel stamina notification for ${characterId}`, () =>
    forget(userId, staminaOf(characterId)),
  );
}

/**
 * Schedules first and writes the record last, so a reminder that the system turned down leaves no
 * new record. The tray is cleared in between without a wait.
 */
async function plan(
  userId: string,
  reminder: ReminderName,
  content: Omit<LocalNotificationSpec, 'identifier'>,
): Promise<void> {
  if (!(await scheduleNotification({ identifier: reminder.identifier, ...content }))) {
    throw new Error('Failed to schedule notification');
  }
  void dismissReminders(reminder.identifier);
  await keyValueStore.set(recordKey(userId, reminder), content.triggerDate.toISOString());
}

/**
 * Goes in the same order as plan, the system first and the record last. If the cancel throws, the
 * record stays, so it is not lost while the reminder may still be planned.
 */
async function forget(userId: string, reminder: ReminderName): Promise<void> {
  await cancelNotification(reminder.identifier);
  void dismissReminders(reminder.identifier);
  await keyValueStore.remove(recordKey(userId, reminder));
}

/** Logs and returns what is wrong with the first argument that is of no use. */
function lacking(caller: string, args: Record<string, Id | Date>): string | undefined {
  // Entries come in the order the caller wrote them, so the first bad one is named: an empty
  // userId beside an invalid nextClaimAt gives 'userId is required'. The empty array keeps the
  // destructuring working when all are usable.
  const [name, value] = Object.entries(args).find(([, given]) => !isUsable(given)) ?? [];
  if (!name) return undefined;
  const lack = `${name} ${value instanceof Date ? 'must be a valid Date' : 'is required'}`;
  logger.error(`${caller}: ${lack}`);
  return lack;
}

/**
 * An invalid Date has the time NaN, which is falsy, and so is 0, the very start of the epoch.
 * Other values go by truthiness, so null, undefined and '' are turned down.
 */
const isUsable = (value: Id | Date) => Boolean(value instanceof Date ? value.getTime() : value);

async function succeeds(what: string, work: () => Promise<void>): Promise<boolean> {
  try {
    await work();
    return true;
  } catch (error) {
    logger.error(`Failed to ${what}:`, error);
    return false;
  }
}
