/*
 * Groups social notifications by category and converts them to the app's common form.
 */
import type { NotificationCategory, SocialNotification, UnifiedNotification } from '../types';

/**
 * The order here is the order in which the groups come out.
 */
export const NOTIFICATION_CATEGORIES: { category: NotificationCategory; displayName: string }[] = [
  { category: 'social', displayName: 'Activity' },
  { category: 'rewards', displayName: 'Rewards' },
  { category: 'achievements', displayName: 'Achievements' },
  { category: 'announcements', displayName: 'Announcements' },
];

/**
 * Items keep their order within a group. Empty groups are left out, and so is an item whose
 * category isn't listed above.
 */
export const groupNotificationsByCategory = (items: SocialNotification[]) =>
  NOTIFICATION_CATEGORIES.map((group) => ({
    ...group,
    notifications: items.filter(({ category }) => category === group.category),
  })).filter(({ notifications }) => notifications.length > 0);

/**
 * Reading implies seeing, so an item with `is_read` but no `seen_at` still counts as seen.
 */
export const socialNotificationToUnified = (item: SocialNotification): UnifiedNotification => ({
  id: item.notification_id,
  source: 'social',
  notificationType: item.type,
  title: item.title,
  body: item.body,
  data: { category: item.category, action: item.action },
  timestamp: new Date(item.created_at),
  isRead: item.is_read,
  isSeen: Boolean(item.seen_at) || item.is_read,
  isActioned: Boolean(item.actioned_at),
  count: item.count,
  icon: item.icon,
});
