import { logger } from '@/core/logger';
import { device } from '@/platform/device';
import { localNotifications } from '@/platform/localNotifications';
import { pushMessaging } from '@/platform/pushMessaging';

/** Before it, Android lets every app post notifications. */
const ANDROID_13 = 33;

async function requestPermissions(): Promise<boolean> {
  if (device.apiLevel !== null && device.apiLevel < ANDROID_13) return true;
  return (await localNotifications.requestPermission()).status === 'granted';
}

/** The way to the push service. Storing the token and telling our server is up to the callers. */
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

  /** Call it while the code loads: the system starts the app without a screen for such a message. */
  setBackgroundMessageHandler(): void {
    pushMessaging.setBackgroundHandler(async ({ messageId }) =>
      logger.info('[Push] Background message:', messageId),
    );
  },
};
export default NotificationService;
