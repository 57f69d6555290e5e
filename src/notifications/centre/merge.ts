import type { PushHistoryQuery, UnifiedNotification } from '../types';

import { fetchPushNotificationHistory, pushNotificationToUnified } from './pushHistory';
import { fetchLocalNotifications, localNotificationToUnified, UNTYPED } from './tray';

export const WEEK_MS = 7 * 24 * 60 * 60 * 1000;

type Entries = readonly UnifiedNotification[];
type Words = Record<'title' | 'body', string | null>;

export interface MergedNotifications {
  notifications: UnifiedNotification[];
  pushCount: number;
  localCount: number;
  unreadCount: number;
  failed: { push: boolean; local: boolean };
}

export interface MergeWindowOptions {
  maxAgeMs?: number;
  referenceTime?: number;
}

export const fromSource = (entries: Entries, source: UnifiedNotification['source']) =>
  entries.filter((entry) => entry.source === source);

/** Of a push that Android itself put into the tray, the app can read only the words. */
export const saysTheSame = (one: Words, other: Words): boolean =>
  one.title === other.title && one.body === other.body;

export const calculateUnreadCount = (entries: Entries): number =>
  entries.filter(({ isRead }) => !isRead).length;

/** The history and the tray. One that can't be read keeps its entries of `previous`. Never fails. */
export async function fetchAndMergeNotifications(
  query?: PushHistoryQuery,
  previous: Entries = [],
): Promise<MergedNotifications> {
  const [history, tray] = await Promise.all([
    fetchPushNotificationHistory(query),
    fetchLocalNotifications(),
  ]);
  const push =
    history?.notifications.map(pushNotificationToUnified) ?? fromSource(previous, 'push');
  const local = tray?.map(localNotificationToUnified) ?? fromSource(previous, 'local');
  const notifications = mergeNotifications(push, local);
  return {
    notifications,
    pushCount: push.length,
    localCount: local.length,
    unreadCount: calculateUnreadCount(notifications),
    failed: { push: !history, local: !tray },
  };
}

/** Newest first. A push that also lies in the tray is the history's. */
export function mergeNotifications(push: Entries, local: Entries): UnifiedNotification[] {
  const history = [...new Map(push.map((entry) => [entry.id, entry])).values()];
  const isInHistory = (entry: UnifiedNotification) =>
    entry.notificationType === UNTYPED && push.some((sent) => saysTheSame(sent, entry));
  return newestFirst([...history, ...local.filter((entry) => !isInHistory(entry))]);
}

/** The last week of all three. For one id, and at one time: push before tray before social. */
export function mergeAndSort(
  push: Entries,
  social: Entries,
  local: Entries,
  { maxAgeMs = WEEK_MS, referenceTime = Date.now() }: MergeWindowOptions = {},
): UnifiedNotification[] {
  const isYoung = ({ timestamp }: UnifiedNotification) =>
    timestamp.getTime() > referenceTime - maxAgeMs;
  return newestFirst([...push, ...local, ...social].filter(isYoung));
}

/** Of entries with one id the first stays, and those of one time keep their order. */
function newestFirst(entries: Entries): UnifiedNotification[] {
  const byId = new Map<string, UnifiedNotification>();
  for (const entry of entries) if (!byId.has(entry.id)) byId.set(entry.id, entry);
  return [...byId.values()].sort((a, b) => b.timestamp.getTime() - a.timestamp.getTime());
}
