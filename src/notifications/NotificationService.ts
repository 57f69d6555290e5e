import { logger } from '@/core/logger';
import { device } from '@/platform/device';
import { localNotifications } from '@/platform/localNotifications';
import { pushMessaging } from '@/platform/pushMessaging';
import type { PushMessage } from '@/platform/pushMessaging.types';

/** Before it, Android lets every app post notifications. */
const ANDROID_13 = 33;

async function requestPermissions(): Promise<boolean> {
  if (device.apiLevel !== null && device.apiLevel < ANDROID_13) return true;
  return (await localNotifications.requestPermission()).status === 'granted';
}

/**
 * The way to the push service. Storing the token and telling our server is up to the callers.
 * Subscriptions return the function that ends them.
 */
export const NotificationService = {
  /** The device's push token; null when the user doesn't want pushes or there is none to be had. */
  async registerForPushNotifications(): Promise<string | null> {
    try {
      return (await requestPermissions()) ? await pushMessaging.getToken() : null;
    } catch (error) {
      logger.error('[Push] Registration failed:', error);
      return null;
    }
  },

  onTokenRefresh: (listener: (token: string) => void): (() => void) =>
    pushMessaging.onTokenRefresh(listener),
  /** Messages that arrive while the app is open. */
  onMessageReceived: (listener: (message: PushMessage) => void): (() => void) =>
    pushMessaging.onMessage(listener),
  onNotificationOpenedApp: (listener: (message: PushMessage) => void): (() => void) =>
    pushMessaging.onOpenedApp(listener),
  /** The message whose tap started the app. */
  getInitialNotification: (): Promise<PushMessage | null> => pushMessaging.getLaunchMessage(),

  /** Call it while the code loads: the system starts the app without a screen for such a message. */
  setBackgroundMessageHandler(): void {
    pushMessaging.setBackgroundHandler(async ({ messageId }) =>
      logger.info('[Push] Background message:', messageId),
    );
  },

  /** The number on the app's icon. */
  async setBadgeCount(count: number): Promise<void> {
    try {
      await localNotifications.setBadge(count);
    } catch (error) {
      logger.error('Failed to set badge count:', error);
    }
  },
};
