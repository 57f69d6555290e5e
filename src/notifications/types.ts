/** What the server has to tell apart from messages: likes, visits, rewards, announcements. */
export interface SocialNotification {
  notification_id: string;
  type: string;
  title: string;
  body: string;
  is_read: boolean;
  seen_at: string | null;
}

export interface SocialNotificationsResponse {
  notifications: SocialNotification[];
  poll_again_in_seconds?: number;
  has_unseen_profile_content?: boolean;
}
