import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { navigationService } from '@/core/navigation';

import { dispatchCharacterCreationTap } from './creationPushes';
import type { PushPayload } from './pushPayload';
import { isCharacterCreationPushType, isMessageType } from './pushTypes';

/** Tells the server that a push was worth its while. Nobody waits for it. */
export function reportOpened({ notificationId }: PushPayload): void {
  if (!notificationId) return;
  APIService.markNotificationOpened(notificationId).catch((error) =>
    logger.warn('[Push] Failed to report an opened notification:', error),
  );
}

/** A tap on a push in the system's tray. */
export function openPush(push: PushPayload): void {
  reportOpened(push);
  const { type, kind, matchId, characterId, characterName, characterAvatar } = push;
  if (isCharacterCreationPushType(type)) {
    void dispatchCharacterCreationTap(push);
  } else if (isMessageType(kind) && (matchId || characterId)) {
    navigationService.navigateToChat({ matchId, characterId, characterName, characterAvatar });
  } else {
    navigationService.navigateToMessages();
  }
}
