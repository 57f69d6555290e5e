/** Where a tap leads: to the screen that `target` names, unless `type` is "none". */
export interface NotificationAction {
  type?: string;
  target?: string;
}

export type NotificationCategory = 'social' | 'rewards' | 'achievements' | 'announcements';

/** What the server has to tell apart from messages: likes, visits, rewards, announcements. */
export interface SocialNotification {
  notification_id: string;
  /** Such as "like". One that the app doesn't know is shown in the server's words. */
  type: string;
  title: string;
  body: string;
  category: NotificationCategory;
  action: NotificationAction | null;
  created_at: string;
  is_read: boolean;
  seen_at: string | null;
  actioned_at: string | null;
  /** How many events it stands for: three likes may be one notification. */
  count: number;
  icon: string;
}

export interface SocialNotificationsResponse {
  notifications: SocialNotification[];
  unread_count: number;
  poll_again_in_seconds?: number;
  has_unseen_profile_content?: boolean;
}

export interface MarkAllSeenResult {
  push_count: number;
  social_count: number;
  marked_at: string;
}

export interface PushRegistrationResult {
  gems_granted: number;
  gem_balance: number;
}

/** One entry of the notification centre, whichever way it came. */
export interface UnifiedNotification {
  id: string;
  /** The server's history of pushes, the device's tray, or the server's social list. */
  source: 'push' | 'local' | 'social';
  notificationType: string;
  title: string;
  body: string;
  data: Readonly<Record<string, unknown>>;
  timestamp: Date;
  isRead: boolean;
  isSeen: boolean;
  isActioned: boolean;
  characterId?: string;
  characterName?: string;
  avatarUrl?: string;
  count?: number;
  icon?: string;
}

/** Until when a player has had all that a chat holds before their eyes. */
export interface ChatLook {
  at: number;
  /** Of the photos: one that is still in the making hasn't been seen when the player leaves. */
  photosAt: number;
}

/** A push as the server remembers having sent it. */
export interface PushHistoryEntry {
  notification_id: string;
  type: string;
  title: string;
  body: string;
  data?: Record<string, string>;
  sent_at: string;
  opened: boolean;
  opened_at?: string | null;
}

export interface PushHistoryQuery {
  skip?: number;
  limit?: number;
}

export interface PushHistoryReply {
  notifications: PushHistoryEntry[];
  total: number;
  has_more: boolean;
}
