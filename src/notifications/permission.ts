import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';
import type { NotificationPermission } from '@/platform/localNotifications.types';

export interface NotificationPermissionResult {
  granted: boolean;
  status: 'granted' | 'denied' | 'undetermined';
  canAskAgain: boolean;
}

const REQUESTED_KEY = 'notification_permission:requested';

/** What a failure gives: it is no answer of the user's, and must not be kept as their refusal. */
const UNKNOWN = toResult({ status: 'undetermined' });

/** Fails when the system can't tell, for whoever must not take that for a no. */
export const readNotificationPermission = async (): Promise<NotificationPermissionResult> =>
  toResult(await localNotifications.getPermission());

/** Reads the permission without asking the user. */
export async function getNotificationPermissionStatus(): Promise<NotificationPermissionResult> {
  try {
    return await readNotificationPermission();
  } catch (error) {
    logger.error('[Permission] Failed to get notification permission status:', error);
    return UNKNOWN;
  }
}

/** Opens the system's dialog, where the system still lets the app ask. */
export async function requestNotificationPermissions(): Promise<NotificationPermissionResult> {
  try {
    await keyValueStore.set(REQUESTED_KEY, 'true');
    return toResult(await localNotifications.requestPermission());
  } catch (error) {
    logger.error('[Permission] Failed to request notification permissions:', error);
    return UNKNOWN;
  }
}

function toResult({
  status,
  canAskAgain = true,
}: NotificationPermission): NotificationPermissionResult {
  const known = status === 'granted' || status === 'denied' ? status : 'undetermined';
  return { granted: known === 'granted', status: known, canAskAgain };
}
