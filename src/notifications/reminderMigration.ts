import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { DAILY_GEMS, RECORD_PREFIX, staminaOf } from './reminders/records';
import { cancelAllNotifications, scheduleNotification } from './scheduling';

export interface MigrationResult {
  /** False when it had run before. */
  migrated: boolean;
  success: boolean;
  rescheduledCount: number;
  error?: string;
}

const COMPLETED_KEY = 'local_notif_migration:completed';
const RECORD = new RegExp(`^${RECORD_PREFIX}:.+:(?:daily_gems|stamina:(.+)):scheduled_for$`);

export const isMigrationCompleted = async (): Promise<boolean> =>
  (await keyValueStore.get(COMPLETED_KEY)) === 'true';

export const resetMigrationStatus = (): Promise<void> => keyValueStore.remove(COMPLETED_KEY);

/**
 * For a release that changes the scheduler: plans the recorded reminders anew, once on a device. It
 * cancels every other reminder, so no ordinary start runs it.
 */
export async function runNotificationMigration(): Promise<MigrationResult> {
  try {
    if (await isMigrationCompleted())
      return { migrated: false, success: true, rescheduledCount: 0 };
    await cancelAllNotifications();
    const rescheduledCount = await reschedule();
    await markCompleted();
    return { migrated: true, success: true, rescheduledCount };
  } catch (failure) {
    logger.error('[Migration] Failed to move the reminders:', failure);
    // A second try would cancel what has been planned since.
    await markCompleted().catch(() => {});
    const error = failure instanceof Error ? failure.message : String(failure);
    return { migrated: true, success: false, rescheduledCount: 0, error };
  }
}

const markCompleted = () => keyValueStore.set(COMPLETED_KEY, 'true');

async function reschedule(): Promise<number> {
  const keys = (await keyValueStore.allKeys()).filter((key) => RECORD.test(key));
  let count = 0;
  for (const key of keys) {
    const triggerDate = new Date((await keyValueStore.get(key)) ?? NaN);
    if (await scheduleNotification({ ...reminderOf(key), triggerDate })) count += 1;
  }
  await keyValueStore.removeMany(keys);
  return count;
}

/** A record holds a time and no name. */
function reminderOf(key: string) {
  const characterId = RECORD.exec(key)?.[1];
  return characterId
    ? {
        identifier: staminaOf(characterId).identifier,
        title: 'Character is awake!',
        body: 'They are fully rested and ready to chat',
        data: { type: 'stamina_recovery', characterId },
      }
    : {
        identifier: DAILY_GEMS.identifier,
        title: 'Daily Gems Ready!',
        body: 'Collect your free gems now',
        data: { type: 'daily_gems' },
      };
}
