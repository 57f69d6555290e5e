import { perPlayer } from './players';

export interface SocialNotification {
  notification_id: string;
  type: string;
  title: string;
  body: string;
  category: 'social' | 'rewards' | 'achievements' | 'announcements';
  action: { type?: string; target?: string } | null;
  created_at: string;
  is_read: boolean;
  seen_at: string | null;
  actioned_at: string | null;
  count: number;
  icon: string;
}

/** A player's social notifications, newest first. */
export const notificationsOf = perPlayer((): SocialNotification[] => []);
