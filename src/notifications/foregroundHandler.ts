import { photoNews } from '@/chat/photoNews';
import { logger } from '@/core/logger';
import { translator } from '@/i18n/translator';
import { localNotifications } from '@/platform/localNotifications';
import type { DeliveredNotification } from '@/platform/localNotifications.types';
import { toastManager } from '@/ui/toastManager';

import { characterNews } from './characterNews';
import { dispatchCharacterCreationTap } from './creationPushes';
import { shouldShowToast } from './navigationTargets';
import { isReminder, readPushPayload, type PushPayload } from './pushPayload';
import { reportOpened } from './pushTaps';
import { aboutPush, isCharacterCreationPushType, isMessageType } from './pushTypes';
import { secretMatches } from './secretMatches';
import { arePushesStray } from './strayPushes';

export { createNotificationChannels } from './scheduling';

/** Where the toasts lead. */
export interface ForegroundNotificationCallbacks {
  onMessagePress(
    matchId?: string,
    characterId?: string,
    characterName?: string,
    characterAvatar?: string,
  ): void;
  onNewMatchPress(characterId?: string): void;
  onDailyGemsPress(): void;
  onStaminaRecoveryPress(matchId?: string, characterId?: string, characterName?: string): void;
}

/** While the app is open a notification only sounds: what shows is a toast of our own. */
export function configureForegroundNotificationBehavior(): void {
  localNotifications.setForegroundPresentation({
    shouldShowBanner: false,
    shouldShowList: false,
    shouldPlaySound: true,
    shouldSetBadge: false,
  });
}

/** Returns the function that removes the handler. */
export const setupForegroundNotificationHandler = (
  routes: ForegroundNotificationCallbacks,
): (() => void) =>
  localNotifications.onReceived((notification) => void receive(notification, routes));

export type MessagePushEvent = Pick<PushPayload, 'matchId' | 'characterId'>;

/** Tells of every message that arrives while the app is open. Returns the function that ends it. */
export const onForegroundMessagePush = (
  listener: (event: MessagePushEvent) => void,
): (() => void) =>
  localNotifications.onReceived(({ data }) => {
    const { kind, matchId, characterId } = readPushPayload(data);
    if (isMessageType(kind)) listener({ matchId, characterId });
  });

async function receive(
  notification: DeliveredNotification,
  routes: ForegroundNotificationCallbacks,
) {
  const { identifier, data } = notification;
  const [messages, photos, secrets] = [characterNews(), photoNews(), secretMatches()];
  try {
    await localNotifications.dismiss(identifier);
  } catch (error) {
    logger.warn('[Foreground] Failed to dismiss a notification:', error);
  }
  const push = readPushPayload(data);
  const { kind, characterId } = push;
  if (aboutPush(kind).toast === null) return;
  if (!isReminder(data) && (await arePushesStray())) return;
  const isOver = () => !shouldShowToast({ notificationType: kind, characterId, data });
  const tell = () => {
    if (!isOver()) showToast(notification, push, routes, isOver);
  };
  if (!characterId) tell();
  else if (isMessageType(kind)) messages.tellOfPush(characterId, tell);
  // The reveal says all that there is to say of a new match.
  else if (secrets.isConcealed(characterId) || isOver()) return;
  else if (kind === 'ai_image_ready') photos.tellOfPush(characterId, tell);
  else tell();
}

function showToast(
  { title, body }: DeliveredNotification,
  push: PushPayload,
  routes: ForegroundNotificationCallbacks,
  isOver: () => boolean,
): void {
  const { kind, characterName, characterAvatar } = push;
  const character = { characterName, characterAvatar };
  const open = routeOf(push, routes);
  const onPress =
    open &&
    (() => {
      reportOpened(push);
      open();
    });

  const { toast } = aboutPush(kind);
  if (toast === 'notification') {
    const text1 = title ?? translator.t('notifications.newMessageFallback');
    const text2 = body ?? '';
    toastManager.show('notification', { text1, text2, props: character, onPress, isOver });
  } else if (toast === 'newMatch') {
    toastManager.show('newMatch', { props: character, onPress, isOver });
  } else {
    const untitled = isCharacterCreationPushType(push.type) ? 'Your character is ready' : null;
    const props = { title: title ?? untitled, body, notificationType: kind, ...character };
    toastManager.show('localNotification', { props, onPress, isOver });
  }
}

function routeOf(
  push: PushPayload,
  routes: ForegroundNotificationCallbacks,
): (() => void) | undefined {
  const { type, kind, matchId, characterId, characterName, characterAvatar } = push;
  if (isCharacterCreationPushType(type)) return () => void dispatchCharacterCreationTap(push);
  switch (aboutPush(kind).toastTap) {
    case 'message':
      return () => routes.onMessagePress(matchId, characterId, characterName, characterAvatar);
    case 'newMatch':
      return () => routes.onNewMatchPress(characterId);
    case 'dailyGems':
      return () => routes.onDailyGemsPress();
    case 'staminaRecovery':
      return () => routes.onStaminaRecoveryPress(matchId, characterId, characterName);
    default:
      return undefined;
  }
}
