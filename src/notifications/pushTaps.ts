import { navigationService } from '@/core/navigation';

import { markPushNotificationAsOpened } from './centre/pushHistory';
import { dispatchCharacterCreationTap } from './creationPushes';
import type { PushPayload } from './pushPayload';
import { aboutPush, isCharacterCreationPushType } from './pushTypes';

/** Tells the server that a push was worth its while. Nobody waits for it. */
export function reportOpened({ notificationId }: PushPayload): void {
  if (notificationId) void markPushNotificationAsOpened(notificationId);
}

/** A tap on a push in the system's tray. */
export function openPush(push: PushPayload): void {
  reportOpened(push);
  const { type, kind, matchId, characterId, characterName, characterAvatar } = push;
  if (isCharacterCreationPushType(type)) {
    void dispatchCharacterCreationTap(push);
  } else if (aboutPush(kind).trayTap === 'chat' && (matchId || characterId)) {
    navigationService.navigateToChat({ matchId, characterId, characterName, characterAvatar });
  } else {
    navigationService.navigateToMessages();
  }
}
