import { logger } from '@/core/logger';
import { localNotifications } from '@/platform/localNotifications';

export interface NotificationPermissionResult {
  granted: boolean;
  status: 'granted' | 'denied' | 'undetermined';
  canAskAgain: boolean;
}

/** Reads the permission without asking the user. */
export async function getNotificationPermissionStatus(): Promise<NotificationPermissionResult> {
  try {
    const { status, canAskAgain = true } = await localNotifications.getPermission();
    const known = status === 'granted' || status === 'denied' ? status : 'undetermined';
    return { granted: known === 'granted', status: known, canAskAgain };
  } catch (error) {
    logger.error('[Permission] Failed to get notification permission status:', error);
    return { granted: false, status: 'undetermined', canAskAgain: true };
  }
}
