/*
 * Keeps one record of the notification list in the key-value store, as JSON under a single key.
 * Each save replaces the whole record, so callers must pass all that should survive. Failures are
 * logged and never thrown.
 */
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { NOTIFICATION_KEYS } from '../keys';
import type { UnifiedNotification } from '../types';

import type { SeenChats } from './seenChats';

/** The last list, to show at once after a start. It alone remembers what was seen of the tray. */
export interface NotificationCacheRecord {
  notifications: UnifiedNotification[];
  seenChats?: SeenChats;
  fetchedAt: string;
  pushCursor?: string;
  socialCursor?: string;
}

/**
 * `JSON.stringify` turns each `timestamp` from a Date into an ISO string, which loading has to
 * undo.
 */
export async function saveToCache(record: NotificationCacheRecord): Promise<void> {
  try {
    await keyValueStore.set(NOTIFICATION_KEYS.CACHE, JSON.stringify(record));
  } catch (error) {
    logger.error('[NotificationCache] Failed to save cache:', error);
  }
}

export async function loadFromCache(): Promise<NotificationCacheRecord | null> {
  try {
    const text = await keyValueStore.get(NOTIFICATION_KEYS.CACHE);
    // Nothing stored gives null, just as a failed read does.
    if (!text) return null;
    // The annotation checks nothing: at this point each `timestamp` is still a string. If the list
    // is absent, `map` throws and the catch below answers null.
    const record: NotificationCacheRecord = JSON.parse(text);
    const notifications = record.notifications.map((entry) => ({
      ...entry,
      timestamp: new Date(entry.timestamp),
    }));
    return { ...record, notifications };
  } catch (error) {
    logger.error('[NotificationCache] Failed to load cache:', error);
    return null;
  }
}

export async function clearCache(): Promise<void> {
  try {
    await keyValueStore.remove(NOTIFICATION_KEYS.CACHE);
  } catch (error) {
    logger.error('[NotificationCache] Failed to clear cache:', error);
  }
}
