/*
 * Decides where a tapped notification leads and tells the server that it was acted on. Reporting
 * and navigating are separate calls, and neither starts the other. Character creation pushes go to
 * their own handler; the rest are resolved to a target and opened as a chat or a tab.
 */
import { APIService } from '@/api/apiService';
import { navigationService } from '@/core/navigation';

import { dispatchCharacterCreationTap } from '../creationPushes';
import {
  getExplicitNavigationTarget,
  getNavigationTarget,
  NO_NAVIGATION_SCREEN,
  type NotificationTarget,
} from '../navigationTargets';
import { readPushPayload } from '../pushPayload';
import { isCharacterCreationPushType, type Screen } from '../pushTypes';
import type { UnifiedNotification } from '../types';

/** Of what only lies in the tray the server has no record. */
export async function reportActioned({ id, source }: UnifiedNotification): Promise<void> {
  // A failed request rejects the returned promise, so the caller has to handle it.
  if (source === 'push') await APIService.markPushNotificationActioned(id);
  if (source === 'social') await APIService.markSocialNotificationActioned(id);
}

export function followEntry(entry: UnifiedNotification): void {
  const { notificationType: type, data } = entry;
  if (isCharacterCreationPushType(type)) {
    // `type` comes after the spread so that the entry's own type wins over one inside `data`.
    void dispatchCharacterCreationTap(readPushPayload({ ...data, type }));
  } else {
    navigateToNotificationTarget(entry, getNavigationTarget(entry));
  }
}

/** An announcement leads only where it says so itself. */
export function actionScreenOf(announcement: UnifiedNotification): Screen | undefined {
  const screen = getExplicitNavigationTarget(announcement)?.screen;
  return screen === NO_NAVIGATION_SCREEN ? undefined : screen;
}

export function navigateToNotificationTarget(
  { characterName = 'Chat', avatarUrl }: UnifiedNotification,
  { screen, params }: NotificationTarget,
): void {
  if (screen === NO_NAVIGATION_SCREEN) return;
  // Params mean one particular chat. A 'Chat' target without them can't name a conversation, so it
  // opens the 'Matches' tab instead.
  if (params) {
    navigationService.navigateToChat({ ...params, characterName, characterAvatar: avatarUrl });
  } else {
    navigationService.navigateToTab(screen === 'Chat' ? 'Matches' : screen);
  }
}
