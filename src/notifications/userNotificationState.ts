import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';

import { RECORD_PREFIX } from './reminders/records';
import { cancelAllNotifications } from './scheduling';

/** Whoever signs in next gets none of this user's reminders, also when the records can't be removed. */
export async function clearUserNotificationState(userId: string): Promise<void> {
  if (!userId) return logger.warn('clearUserNotificationState: userId is required');
  try {
    const keys = await keyValueStore.allKeys();
    const records = keys.filter((key) => key.startsWith(`${RECORD_PREFIX}:${userId}:`));
    if (records.length > 0) await keyValueStore.removeMany(records);
  } catch (error) {
    logger.error('Failed to clear user notification state:', error);
  }
  await cancelAllNotifications();
  await emptyTray();
}

/** The centre lists what lies in the tray, to whoever is signed in. */
async function emptyTray(): Promise<void> {
  try {
    const presented = await localNotifications.getPresented();
    await Promise.all(presented.map(({ identifier }) => localNotifications.dismiss(identifier)));
  } catch (error) {
    logger.warn('[Tray] Failed to dismiss the presented notifications:', error);
  }
}
