import { logger } from '@/core/logger';
import { translator } from '@/i18n/translator';
import { device } from '@/platform/device';
import { localNotifications } from '@/platform/localNotifications';
import { pushMessaging } from '@/platform/pushMessaging';
import type { PushMessage } from '@/platform/pushMessaging.types';
import { toastHost } from '@/ui/toastHost';

import { readPushPayload } from './pushPayload';

/** Before it, Android lets every app post notifications. */
const ANDROID_13 = 33;
const DISPLAY_TIME_MS = 5000;
const TOP_OFFSET = 10;

const requestPermissions = (): Promise<boolean> =>
  attempt('Failed to request notification permissions:', false, async () => {
    if (device.apiLevel !== null && device.apiLevel < ANDROID_13) return true;
    return (await localNotifications.requestPermission()).status === 'granted';
  });

async function attempt<T>(failure: string, fallback: T, work: () => Promise<T>): Promise<T> {
  try {
    return await work();
  } catch (error) {
    logger.error(failure, error);
    return fallback;
  }
}

/**
 * The way to the push service. Storing the token and telling our server is up to the callers.
 * Subscriptions return the function that ends them.
 */
export const NotificationService = {
  requestPermissions,
  /** The device's push token; null when the user doesn't want pushes or there is none to be had. */
  registerForPushNotifications: (): Promise<string | null> =>
    attempt('[Push] Registration failed:', null, async () =>
      (await requestPermissions()) ? pushMessaging.getToken() : null,
    ),
  deleteToken: (): Promise<void> =>
    attempt('Failed to delete FCM token:', undefined, () => pushMessaging.deleteToken()),
  subscribeToTopic: (topic: string): Promise<void> =>
    attempt('Failed to subscribe to topic:', undefined, () =>
      pushMessaging.subscribeToTopic(topic),
    ),
  unsubscribeFromTopic: (topic: string): Promise<void> =>
    attempt('Failed to unsubscribe from topic:', undefined, () =>
      pushMessaging.unsubscribeFromTopic(topic),
    ),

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

  /** A toast at once, past the queue. A message with data alone shows nothing. */
  displayNotification({ notification, data }: PushMessage, onPress?: () => void): void {
    if (!notification) return;
    const { characterName, characterAvatar } = readPushPayload(data);
    toastHost.show({
      type: 'notification',
      text1: notification.title || translator.t('notifications.newMessageFallback'),
      text2: notification.body ?? '',
      props: { characterName, characterAvatar },
      visibilityTime: DISPLAY_TIME_MS,
      topOffset: TOP_OFFSET,
      onPress() {
        toastHost.hide();
        onPress?.();
      },
    });
  },

  /** The number on the app's icon. */
  setBadgeCount: (count: number): Promise<void> =>
    attempt('Failed to set badge count:', undefined, () => localNotifications.setBadge(count)),
  clearBadge: (): Promise<void> =>
    attempt('Failed to clear badge count:', undefined, () => localNotifications.setBadge(0)),
  getBadgeCount: (): Promise<number> =>
    attempt('Failed to get badge count:', 0, () => localNotifications.getBadge()),
};
