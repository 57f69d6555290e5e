import type { SessionNotifications } from '@/account/AuthProvider';
import { appsFlyerProvider } from '@/attribution/providers';

import { NotificationService } from './NotificationService';
import { getNotificationPermissionStatus } from './permission';
import { takeOverDevice } from './strayPushes';
import { clearUserNotificationState } from './userNotificationState';

/** What the auth provider needs of the notifications. */
export const sessionNotifications: SessionNotifications = {
  getNotificationPermissionStatus,
  clearUserNotificationState,
  takeOverDevice,
  registerForPushNotifications: NotificationService.registerForPushNotifications,
  onTokenRefresh: NotificationService.onTokenRefresh,
  updateServerUninstallToken: (token) => appsFlyerProvider.updateServerUninstallToken(token),
};
