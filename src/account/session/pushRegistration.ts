import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';

/** What the session asks of the notifications, which stand above it. */
export interface SessionNotifications {
  getNotificationPermissionStatus(): Promise<{ granted: boolean }>;
  /** Stores the device's push token once the server has taken it. Null when none is to be had. */
  registerDevice(): Promise<object | null>;
  onTokenRefresh(listener: () => void): () => void;
  clearUserNotificationState(userId: string): Promise<void>;
}

export async function registerForPushNotificationsIfPermitted(
  notifications: SessionNotifications,
): Promise<void> {
  try {
    const { granted } = await notifications.getNotificationPermissionStatus();
    if (granted && !(await notifications.registerDevice())) {
      logger.warn('[Auth] Failed to get FCM token despite permission granted');
    }
  } catch (error) {
    logger.warn('[Auth] Failed to register for push notifications:', error);
  }
}

/** The token stays on the device: the next account registers the same one. */
export async function cleanupPushNotifications(): Promise<void> {
  try {
    const token = await StorageService.getFcmToken();
    if (token) await APIService.unregisterPushToken(token);
  } catch (error) {
    logger.warn('Failed to unregister push token from backend:', error);
  }
}

/** The stored token stands for a registration, which the new one hasn't got yet. */
export async function handlePushTokenChange(
  notifications: SessionNotifications,
  isSignedIn: boolean,
): Promise<void> {
  await StorageService.clearFcmToken();
  if (isSignedIn) await registerForPushNotificationsIfPermitted(notifications);
}
