import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';

/** What the session asks of the notifications, which stand above it. */
export interface SessionNotifications {
  getNotificationPermissionStatus(): Promise<{ granted: boolean }>;
  /** Null when no token is to be had. */
  registerForPushNotifications(): Promise<string | null>;
  onTokenRefresh(listener: (token: string) => void): () => void;
  /** Hands a token that the server has taken to the attribution service. */
  updateServerUninstallToken(token: string): void;
  /** The server has taken the token: what is pushed from now on is this player's. */
  takeOverDevice(): Promise<void>;
  clearUserNotificationState(userId: string): Promise<void>;
}

export async function registerForPushNotificationsIfPermitted(
  notifications: SessionNotifications,
): Promise<void> {
  try {
    if (!(await notifications.getNotificationPermissionStatus()).granted) return;
    const token = await notifications.registerForPushNotifications();
    if (!token) {
      logger.warn('[Auth] Failed to get FCM token despite permission granted');
      return;
    }
    await StorageService.saveFcmToken(token);
    await APIService.registerPushToken(token, 'android');
    notifications.updateServerUninstallToken(token);
    await notifications.takeOverDevice();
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

export async function handlePushTokenChange(token: string, isSignedIn: boolean): Promise<void> {
  try {
    await StorageService.saveFcmToken(token);
    if (isSignedIn) await APIService.registerPushToken(token, 'android');
  } catch (error) {
    logger.error('Failed to handle FCM token refresh:', error);
  }
}
