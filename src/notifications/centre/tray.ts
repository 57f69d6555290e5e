import { logger } from '@/core/logger';
import { localNotifications } from '@/platform/localNotifications';
import type { DeliveredNotification } from '@/platform/localNotifications.types';

import { isReminder, isText, readPushPayload } from '../pushPayload';
import { mapNotificationType } from '../pushTypes';
import { arePushesStray } from '../strayPushes';
import type { UnifiedNotification } from '../types';

/** The type of an entry of the tray that tells nothing of itself. */
export const UNTYPED = 'local';

/** Null when the tray can't be read, which must not be taken for an empty one. */
export async function fetchLocalNotifications(): Promise<DeliveredNotification[] | null> {
  try {
    const isStray = await arePushesStray();
    // Above a few that it has put together Android sets one without a word.
    const presented = (await localNotifications.getPresented()).filter(
      ({ title, body }) => title || body,
    );
    return isStray ? presented.filter(({ data }) => isReminder(data)) : presented;
  } catch (error) {
    logger.warn('[Tray] Failed to read the presented notifications:', error);
    return null;
  }
}

export function localNotificationToUnified(presented: DeliveredNotification): UnifiedNotification {
  const { identifier, title, body, data, deliveredAt } = presented;
  const push = readPushPayload(data);
  return {
    // A push goes by the id that it has in the history, so that it is one entry.
    id: push.notificationId ?? identifier,
    source: 'local',
    notificationType: mapNotificationType(push.type ?? typeByIdentifier(identifier)),
    title: title ?? '',
    body: body ?? '',
    data,
    timestamp: deliveredAt,
    isRead: false,
    isSeen: false,
    isActioned: false,
    characterId: push.characterId,
    characterName: push.characterName,
    avatarUrl: isText(data.avatarUrl) ? data.avatarUrl : push.characterAvatar,
  };
}

function typeByIdentifier(identifier: string): string {
  if (identifier === 'daily-gems') return 'daily_gems';
  return identifier.startsWith('stamina-') ? 'stamina_recovery' : UNTYPED;
}
