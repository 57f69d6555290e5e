/*
 * Keeps a player's notifications and folds repeated social ones into one. tell puts the newest in
 * front; markRead ends the folding for an item, so later news of that type starts a new one.
 */
import { randomUUID } from 'node:crypto';

import type { SocialNotification } from '@/notifications/types';

import { perPlayer, type Player } from './players';

/** A player's social notifications, newest first. */
export const notificationsOf = perPlayer((): SocialNotification[] => []);

export type News = Pick<
  SocialNotification,
  'type' | 'title' | 'body' | 'category' | 'action' | 'icon'
>;

export const LIKE: News = {
  type: 'like',
  title: 'Someone liked you!',
  body: 'Swipe to see if you match!',
  category: 'social',
  action: { target: 'swipe' },
  icon: 'heart',
};

/** Likes, visits and the like are folded into the item of their type that is still unread. */
export function tell(player: Player, news: News, at: string, count = 1): SocialNotification {
  const list = notificationsOf(player);
  const foldsInto = ({ type, category, is_read }: SocialNotification) =>
    category === 'social' && type === news.type && !is_read;
  // A like on top of an unread one with count 2 keeps that id, shows 3 and moves to the front.
  // Achievements stay separate.
  const earlier = list.find(foldsInto);
  if (earlier) list.splice(list.indexOf(earlier), 1);
  const item = {
    ...news,
    notification_id: earlier?.notification_id ?? randomUUID(),
    created_at: at,
    is_read: false,
    seen_at: null,
    actioned_at: null,
    count: count + (earlier?.count ?? 0),
  };
  list.unshift(item);
  return item;
}

export function markRead(item: SocialNotification, at: string): void {
  item.is_read = true;
  // An earlier seen_at stays as it was.
  item.seen_at ??= at;
}
