import type { UnifiedNotification } from './types';

export const SCREENS = ['Chat', 'Matches', 'Swipe', 'Store', 'Profile'] as const;
export type Screen = (typeof SCREENS)[number];

interface PushType {
  /** Where it leads from the centre, unless it names a screen itself. No toast shows there. */
  screen: Screen;
  /** What shows while the app is open. Null where the social list tells of it. */
  toast: 'notification' | 'newMatch' | 'localNotification' | null;
  /** Without it, a tap on the toast does nothing. */
  toastTap?: 'message' | 'newMatch' | 'dailyGems' | 'staminaRecovery';
  /** Without it, a tap in the system's tray opens the matches. */
  trayTap?: 'chat';
}

/** Every kind of push and reminder that the app tells apart. */
const KINDS = {
  new_message: { screen: 'Chat', toast: 'notification', toastTap: 'message', trayTap: 'chat' },
  proactive_message: {
    screen: 'Chat',
    toast: 'notification',
    toastTap: 'message',
    trayTap: 'chat',
  },
  stamina_recovery: { screen: 'Chat', toast: 'localNotification', toastTap: 'staminaRecovery' },
  ai_image_ready: { screen: 'Chat', toast: 'localNotification' },
  date_expiring_soon: { screen: 'Chat', toast: 'localNotification' },
  fake_match: { screen: 'Matches', toast: 'newMatch', toastTap: 'newMatch' },
  like: { screen: 'Swipe', toast: 'localNotification' },
  super_like: { screen: 'Swipe', toast: 'localNotification' },
  profile_view: { screen: 'Swipe', toast: 'localNotification' },
  swipe_limit_recovery: { screen: 'Swipe', toast: 'localNotification' },
  daily_gems: { screen: 'Store', toast: 'localNotification', toastTap: 'dailyGems' },
  global_level_up: { screen: 'Profile', toast: null },
  relationship_breakup: { screen: 'Matches', toast: null },
  engagement_push: { screen: 'Matches', toast: null },
  profile_updated: { screen: 'Matches', toast: null },
  gem_disbursement: { screen: 'Matches', toast: null },
  gem_refund: { screen: 'Matches', toast: null },
  unknown: { screen: 'Matches', toast: 'localNotification' },
} satisfies Record<string, PushType>;

export type PushKind = keyof typeof KINDS;

/** Types that the server sends under another name. */
const ALIASES = new Map<unknown, PushKind>([
  ['delayed_message', 'new_message'],
  ['daily_check_in', 'daily_gems'],
]);

/** About a character that the user is making. They are of no known kind, but every tap leads on. */
const CHARACTER_CREATION_PUSH_TYPES = [
  'image_options_ready',
  'voice_audition_ready',
  'character_finalized',
];

export const SYSTEM_ANNOUNCEMENT_TYPE = 'admin_announcement';

const isKind = (type: unknown): type is PushKind =>
  typeof type === 'string' && Object.hasOwn(KINDS, type);

export const parseNotificationType = (data: { type?: unknown } | undefined): PushKind =>
  isKind(data?.type) ? data.type : (ALIASES.get(data?.type) ?? 'unknown');

export const aboutPush = (type: string): PushType => KINDS[parseNotificationType({ type })];

export const isMessageType = (kind: PushKind): boolean =>
  kind === 'new_message' || kind === 'proactive_message';

export const isCharacterCreationPushType = (type: string | undefined): boolean =>
  type !== undefined && CHARACTER_CREATION_PUSH_TYPES.includes(type);

/** The name in the centre, where the check-in has an icon of its own. */
export const mapNotificationType = (type: string): string =>
  type === 'delayed_message' ? 'new_message' : type;

export const isSystemAnnouncement = ({ notificationType, data }: UnifiedNotification): boolean =>
  notificationType === SYSTEM_ANNOUNCEMENT_TYPE || data.category === 'announcements';
