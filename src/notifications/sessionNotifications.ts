import type { SessionNotifications } from '@/account/AuthProvider';

import { NotificationService } from './NotificationService';
import { getNotificationPermissionStatus } from './permission';
import { registerDevice } from './registerDevice';
import { clearUserNotificationState } from './userNotificationState';

/** What the auth provider needs of the notifications. */
export const sessionNotifications: SessionNotifications = {
  getNotificationPermissionStatus,
  clearUserNotificationState,
  registerDevice,
  onTokenRefresh: NotificationService.onTokenRefresh,
};
