import { navigationService } from '@/core/navigation';

const SCREENS = ['Chat', 'Matches', 'Swipe', 'Store', 'Profile'] as const;
type Screen = (typeof SCREENS)[number];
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

/** Everything else leads to the matches. */
const TYPES_OF: Partial<Record<Screen, string[]>> = {
  Chat: [
    'new_message',
    'delayed_message',
    'proactive_message',
    'stamina_recovery',
    'ai_image_ready',
    'date_expiring_soon',
  ],
  Swipe: ['like', 'profile_view', 'super_like', 'swipe_limit_recovery'],
  Store: ['daily_gems', 'daily_check_in'],
  Profile: ['global_level_up'],
};

const screenOf = (type: string): Screen =>
  SCREENS.find((screen) => TYPES_OF[screen]?.includes(type)) ?? 'Matches';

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
    getExplicitNavigationTarget(notification) ?? targetAt(screenOf(notificationType), characterId)
  );
}

function targetAt(screen: Screen, characterId: string | undefined): NotificationTarget {
  if (screen !== 'Chat') return { screen };
  return characterId ? { screen, params: { characterId } } : { screen: 'Matches' };
}

/** False when the user already looks at what the notification is about. */
export function shouldShowToast(notification: Notification): boolean {
  const route = navigationService.getCurrentRoute();
  const { screen, params } = getNavigationTarget(notification);
  if (!route || route !== (screen === 'Chat' ? 'ChatDetail' : screen)) return true;
  const open = { ...navigationService.getCurrentParams() } as { characterId?: string };
  return screen === 'Chat' && open.characterId !== params?.characterId;
}
