import { API_ENDPOINTS, apiUrl } from '../endpoints';
import type { Id } from '../types';

import type { ApiClient } from './apiClient';

const { SOCIAL_NOTIFICATIONS, SOCIAL_NOTIFICATIONS_V2, NOTIFICATIONS, PUSH } = API_ENDPOINTS;

/** What the server has to tell, and the device it tells it to. */
export const notificationCalls = (client: ApiClient) => ({
  fetchNotifications: async <T>() =>
    (await client.conditionalGet<T>(SOCIAL_NOTIFICATIONS.LIST, 'social_notifications')).data,
  markNotificationsAsRead: <T>(ids: Id[] = []) =>
    client.post<T>(SOCIAL_NOTIFICATIONS.MARK_READ, ids.length > 0 ? { notification_ids: ids } : {}),
  markAllSeen: () =>
    client.post<{ push_count: number; social_count: number; marked_at: string }>(
      NOTIFICATIONS.MARK_ALL_SEEN,
    ),
  markSocialNotificationActioned: <T>(notificationId: Id) =>
    client.patch<T>(SOCIAL_NOTIFICATIONS_V2.MARK_ACTIONED(notificationId)),
  getStartupNotifications: async <Notice>() =>
    (await client.get<{ notifications: Notice[] }>(NOTIFICATIONS.STARTUP)).notifications,

  async registerPushToken(token: string, platform: string) {
    const reply = await client.post<{ gems_granted?: unknown; gem_balance?: unknown } | null>(
      apiUrl`/api/push/register`,
      { token, platform, device_type: platform === 'web' ? 'web' : 'mobile' },
    );
    return {
      gems_granted: Number(reply?.gems_granted ?? 0),
      gem_balance: Number(reply?.gem_balance ?? 0),
    };
  },
  unregisterPushToken: (token: string) =>
    client.request<void>({
      method: 'delete',
      url: apiUrl`/api/push/unregister`,
      params: { token },
    }),
  markPushNotificationActioned: <T>(notificationId: Id) =>
    client.patch<T>(PUSH.MARK_ACTIONED(notificationId)),
  markNotificationOpened: <T>(notificationId: Id) =>
    client.post<T>(apiUrl`/api/push/notifications/${notificationId}/opened`),

  /** Counts what a push led to. Nobody waits for it, so it never fails. */
  trackConversion: (action: string, value?: number) =>
    client
      .post<{ success: boolean; notification_id: Id | null }>(
        apiUrl`/api/push/notifications/conversion`,
        { action, value },
      )
      .catch(() => ({ success: false, notification_id: null })),
});
