/*
 * Reads the push history from the server, reports opened pushes to it and converts its entries to
 * the app's common form. Both requests catch their errors and log a warning, so callers learn of a
 * failure from the return value: null for the history, false for the report.
 */
import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';

import { readPushPayload } from '../pushPayload';
import { mapNotificationType } from '../pushTypes';
import type {
  PushHistoryEntry,
  PushHistoryQuery,
  PushHistoryReply,
  UnifiedNotification,
} from '../types';

/** Null when it can't be read, which must not be taken for an empty history. */
export async function fetchPushNotificationHistory(
  query?: PushHistoryQuery,
): Promise<PushHistoryReply | null> {
  try {
    const reply = await APIService.getPushHistory(query);
    // A reply without a list counts as a failure. The merge then keeps the push entries it had,
    // whereas an empty array would clear them.
    return Array.isArray(reply.notifications) ? reply : null;
  } catch (error) {
    logger.warn('[PushHistory] Failed to read the history:', error);
    return null;
  }
}

/** Whether the server took note. */
export async function markPushNotificationAsOpened(notificationId: string): Promise<boolean> {
  try {
    await APIService.markNotificationOpened(notificationId);
    return true;
  } catch (error) {
    logger.warn('[Push] Failed to report an opened notification:', error);
    return false;
  }
}

/**
 * The history has a single flag, `opened`, which sets both `isRead` and `isSeen`; `isActioned`
 * depends on `opened_at` instead. A push seen in the list but never opened therefore arrives here
 * as unseen, and `carryMarks` restores that mark from the previous list.
 */
export function pushNotificationToUnified(entry: PushHistoryEntry): UnifiedNotification {
  const { characterId, characterName, characterAvatar } = readPushPayload(entry.data);
  return {
    id: entry.notification_id,
    source: 'push',
    notificationType: mapNotificationType(entry.type),
    title: entry.title,
    body: entry.body,
    data: entry.data ?? {},
    timestamp: new Date(entry.sent_at),
    isRead: entry.opened,
    isSeen: entry.opened,
    isActioned: Boolean(entry.opened_at),
    characterId,
    characterName,
    avatarUrl: characterAvatar,
  };
}
