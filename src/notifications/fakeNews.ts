import type { DeliveredNotification } from '@/platform/localNotifications.types';

import type { PushHistoryEntry, SocialNotification } from './types';

export const GET_SOCIAL = 'GET /api/v1/social-notifications';
export const GET_HISTORY = 'GET /api/push/notifications';
export const MARK_ALL_SEEN = 'POST /api/notifications/mark-all-seen';

/** For tests: a like that came just now. */
export const social = (id: string, rest?: Partial<SocialNotification>): SocialNotification => ({
  notification_id: id,
  type: 'like',
  title: `Title ${id}`,
  body: `Body ${id}`,
  category: 'social',
  action: null,
  created_at: new Date().toISOString(),
  is_read: false,
  seen_at: null,
  actioned_at: null,
  count: 1,
  icon: 'heart',
  ...rest,
});

/** For tests: a message that was pushed just now. */
export const sent = (id: string, rest?: Partial<PushHistoryEntry>): PushHistoryEntry => ({
  notification_id: id,
  type: 'new_message',
  title: `Title ${id}`,
  body: `Body ${id}`,
  sent_at: new Date().toISOString(),
  opened: false,
  ...rest,
});

/** For tests: what has come into the phone's tray just now. */
export const inTray = (
  identifier: string,
  rest?: Partial<DeliveredNotification>,
): DeliveredNotification => ({
  identifier,
  title: identifier,
  body: '',
  data: {},
  deliveredAt: new Date(),
  ...rest,
});
