import type { SocialNotification } from '../types';

const TOAST_MAX_AGE_MS = 300_000;

const DELTA_TITLE_TEMPLATES = new Map([
  ['like', '{count} new likes'],
  ['profile_view', '{count} new profile views'],
  ['super_like', '{count} new super likes'],
  ['favorite', '{count} new favorites'],
]);

export type News = Pick<SocialNotification, 'icon' | 'title' | 'body'>;

export const getDeltaTitle = (type: string, count: number): string =>
  (DELTA_TITLE_TEMPLATES.get(type) ?? '{count} new notifications').replace('{count}', `${count}`);

export const isRecentNotification = (createdAt: string): boolean =>
  Date.now() - Date.parse(createdAt) <= TOAST_MAX_AGE_MS;

/** What is worth a toast between two social lists: one for each type of which more is unread. */
export function newsBetween(before: SocialNotification[], now: SocialNotification[]): News[] {
  const known = unreadByType(before);
  return [...unreadByType(now)].flatMap(([type, { first, sum }]) => {
    const delta = sum - (known.get(type)?.sum ?? 0);
    if (!(delta > 0 && isRecentNotification(first.created_at))) return [];
    const title = delta > 1 && before.length > 0 ? getDeltaTitle(type, delta) : first.title;
    return { icon: first.icon, title, body: first.body };
  });
}

function unreadByType(items: SocialNotification[]) {
  const types = new Map<string, { first: SocialNotification; sum: number }>();
  for (const item of items.filter(({ is_read }) => !is_read)) {
    const { first = item, sum = 0 } = types.get(item.type) ?? {};
    types.set(item.type, { first, sum: sum + item.count });
  }
  return types;
}
