import type { StartupNotice } from '@/app/types';
import type {
  MarkAllSeenResult,
  PushHistoryQuery,
  PushHistoryReply,
  PushRegistrationResult,
  SocialNotificationsResponse,
} from '@/notifications/types';

import { API_ENDPOINTS, apiUrl } from '../endpoints';
import type { Id } from '../types';

import type { ApiClient } from './apiClient';

const { SOCIAL_NOTIFICATIONS, SOCIAL_NOTIFICATIONS_V2, NOTIFICATIONS, PUSH } = API_ENDPOINTS;

/** What the server has to tell, and the device it tells it to. */
export const notificationCalls = (client: ApiClient) => ({
  fetchNotifications: async () =>
    (
      await client.conditionalGet<SocialNotificationsResponse>(
        SOCIAL_NOTIFICATIONS.LIST,
        'social_notifications',
      )
    ).data,
  markNotificationsAsRead: (ids: Id[] = []) =>
    client.post<unknown>(
      SOCIAL_NOTIFICATIONS.MARK_READ,
      ids.length > 0 ? { notification_ids: ids } : {},
    ),
  markAllSeen: () => client.post<MarkAllSeenResult>(NOTIFICATIONS.MARK_ALL_SEEN),
  markSocialNotificationActioned: (notificationId: Id) =>
    client.patch<unknown>(SOCIAL_NOTIFICATIONS_V2.MARK_ACTIONED(notificationId)),
  getStartupNotifications: async () =>
    (await client.get<{ notifications: StartupNotice[] }>(NOTIFICATIONS.STARTUP)).notifications,

  async registerPushToken(token: string, platform: string): Promise<PushRegistrationResult> {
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
  getPushHistory: ({ skip, limit }: PushHistoryQuery = {}) =>
    client.request<PushHistoryReply>({
      url: apiUrl`/api/push/notifications`,
      params: { skip, limit },
    }),
  markPushNotificationActioned: (notificationId: Id) =>
    client.patch<unknown>(PUSH.MARK_ACTIONED(notificationId)),
  markNotificationOpened: (notificationId: Id) =>
    client.post<unknown>(apiUrl`/api/push/notifications/${notificationId}/opened`),

  /** Counts what a push led to. Nobody waits for it, so it never fails. */
  trackConversion: (action: string, value?: number) =>
    client
      .post<{ success: boolean; notification_id: Id | null }>(
        apiUrl`/api/push/notifications/conversion`,
        { action, value },
      )
      .catch(() => ({ success: false, notification_id: null })),
});
