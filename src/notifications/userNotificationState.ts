import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';

/** Whoever signs in next gets none of this user's reminders. */
export async function clearUserNotificationState(userId: string): Promise<void> {
  try {
    const keys = await keyValueStore.allKeys();
    await keyValueStore.removeMany(
      keys.filter((key) => key.startsWith(`local_notif:v1:${userId}:`)),
    );
    await localNotifications.cancelAll();
  } catch (error) {
    logger.error('Failed to clear user notification state:', error);
  }
}
