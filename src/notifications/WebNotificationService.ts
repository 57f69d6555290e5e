import type { PushMessage } from '@/platform/pushMessaging.types';

/**
 * Web push, which this app has on no platform: each operation gives its refusal. The browser gets
 * the sandbox's pushes through `NotificationService`, as the phone gets the real ones.
 */
export const WebNotificationService = {
  isSupported: (): boolean => false,
  getPermissionStatus: (): 'denied' => 'denied',
  requestPermission: async (): Promise<'denied'> => 'denied',
  registerServiceWorker: async (): Promise<null> => null,
  getMessaging: async (): Promise<null> => null,
  getToken: async (): Promise<null> => null,
  onForegroundMessage: (_listener: (message: PushMessage) => void) => (): void => {},
  deleteToken: async (): Promise<boolean> => false,
};
