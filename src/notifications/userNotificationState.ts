import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { dismissFromTray } from './dismissFromTray';
import { RECORD_PREFIX } from './reminders/records';
import { cancelAllNotifications } from './scheduling';
import { leaveDevice } from './strayPushes';

/** Whoever signs in next gets none of this user's reminders, also when the records can't be removed. */
export async function clearUserNotificationState(userId: string): Promise<void> {
  if (!userId) return logger.warn('clearUserNotificationState: userId is required');
  await leaveDevice(userId);
  try {
    const keys = await keyValueStore.allKeys();
    const records = keys.filter((key) => key.startsWith(`${RECORD_PREFIX}:${userId}:`));
    if (records.length > 0) await keyValueStore.removeMany(records);
  } catch (error) {
    logger.error('Failed to clear user notification state:', error);
  }
  await cancelAllNotifications();
  // The centre lists what lies in the tray, to whoever is signed in.
  await dismissFromTray();
}
