import { chatInTab, navigationService } from '@/core/navigation';

import { readPushPayload, type PushPayload } from './pushPayload';
import { aboutPush, SCREENS, type Screen } from './pushTypes';

/** The notification leads nowhere. */
export const NO_NAVIGATION_SCREEN = 'None';

export interface NotificationTarget {
  screen: Screen | typeof NO_NAVIGATION_SCREEN;
  params?: { characterId: string };
}

interface Notification {
  notificationType: string;
  characterId?: string;
  data: Readonly<Record<string, unknown>>;
}

const screenNamed = (name: unknown): Screen | undefined =>
  typeof name === 'string'
    ? SCREENS.find((screen) => screen.toLowerCase() === name.trim().toLowerCase())
    : undefined;

/** Where the server wants this notification to lead, if it says so. */
export function getExplicitNavigationTarget({
  data,
  characterId,
}: Notification): NotificationTarget | null {
  const action = Object(data.action) as { type?: unknown; target?: unknown };
  if (action.type === 'none') return { screen: NO_NAVIGATION_SCREEN };
  const screen = screenNamed(action.target) ?? screenNamed(data.action_target);
  return screen ? targetAt(screen, characterId) : null;
}

export function getNavigationTarget(notification: Notification): NotificationTarget {
  const { notificationType, characterId } = notification;
  return (
    getExplicitNavigationTarget(notification) ??
    targetAt(aboutPush(notificationType).screen, characterId)
  );
}

function targetAt(screen: Screen, characterId: string | undefined): NotificationTarget {
  if (screen !== 'Chat') return { screen };
  return characterId ? { screen, params: { characterId } } : { screen: 'Matches' };
}

/** The steps of the wizard at which it follows its draft by itself. */
const FOLLOWING_STEPS = ['Progress', 'ImagePicker', 'VoiceAudition'];
const PUBLISHING_STEPS = ['VoiceAudition', 'Done'];

/** Whether the player is where the news of their own character leads, or is being led there. */
function isFollowing({ type, draftId, characterId = '' }: PushPayload): boolean {
  const open: { draftId?: string } = { ...navigationService.getCurrentParams() };
  const step = navigationService.getCurrentRoute() ?? '';
  // It names no draft, but a player publishes only one character at a time.
  if (type === 'character_finalized') {
    return PUBLISHING_STEPS.includes(step) || navigationService.isChatInView(characterId);
  }
  return draftId !== undefined && draftId === open.draftId && FOLLOWING_STEPS.includes(step);
}

/** False when the user already looks at what the notification is about. */
export function shouldShowToast(notification: Notification): boolean {
  if (isFollowing(readPushPayload(notification.data))) return false;
  const { screen, params } = getNavigationTarget(notification);
  if (screen === 'Chat' && params) return !navigationService.isChatInView(params.characterId);
  const isCovered = screen === 'Matches' && chatInTab.get().leave !== undefined;
  return isCovered || navigationService.getCurrentRoute() !== screen;
}
