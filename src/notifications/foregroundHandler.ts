import { logger } from '@/core/logger';
import { translator } from '@/i18n/translator';
import { localNotifications } from '@/platform/localNotifications';
import type { DeliveredNotification } from '@/platform/localNotifications.types';
import { toastManager } from '@/ui/toastManager';

import { dispatchCharacterCreationTap } from './creationPushes';
import { shouldShowToast } from './navigationTargets';
import { isReminder, readPushPayload, type PushPayload } from './pushPayload';
import { reportOpened } from './pushTaps';
import { aboutPush, isCharacterCreationPushType, isMessageType } from './pushTypes';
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
  try {
    await localNotifications.dismiss(identifier);
  } catch (error) {
    logger.warn('[Foreground] Failed to dismiss a notification:', error);
  }
  const push = readPushPayload(data);
  const { kind, characterId } = push;
  if (aboutPush(kind).toast === null) return;
  if (!isReminder(data) && (await arePushesStray())) return;
  if (shouldShowToast({ notificationType: kind, characterId, data })) {
    showToast(notification, push, routes);
  }
}

function showToast(
  { title, body }: DeliveredNotification,
  push: PushPayload,
  routes: ForegroundNotificationCallbacks,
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
    toastManager.show('notification', { text1, text2: body ?? '', props: character, onPress });
  } else if (toast === 'newMatch') {
    toastManager.show('newMatch', { props: character, onPress });
  } else {
    const untitled = isCharacterCreationPushType(push.type) ? 'Your character is ready' : null;
    const props = { title: title ?? untitled, body, notificationType: kind, ...character };
    toastManager.show('localNotification', { props, onPress });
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
