export const SCREENS = ['Chat', 'Matches', 'Swipe', 'Store', 'Profile'] as const;
export type Screen = (typeof SCREENS)[number];

interface PushType {
  /** Where it leads, unless it names a screen itself. */
  screen: Screen;
  /** The notification centre tells of it, so no toast does. */
  isInSocialFeed?: true;
}

/** Every kind of push and reminder that the app tells apart. */
const KINDS = {
  new_message: { screen: 'Chat' },
  proactive_message: { screen: 'Chat' },
  stamina_recovery: { screen: 'Chat' },
  ai_image_ready: { screen: 'Chat' },
  date_expiring_soon: { screen: 'Chat' },
  fake_match: { screen: 'Matches' },
  like: { screen: 'Swipe' },
  super_like: { screen: 'Swipe' },
  profile_view: { screen: 'Swipe' },
  swipe_limit_recovery: { screen: 'Swipe' },
  daily_gems: { screen: 'Store' },
  global_level_up: { screen: 'Profile', isInSocialFeed: true },
  relationship_breakup: { screen: 'Matches', isInSocialFeed: true },
  engagement_push: { screen: 'Matches', isInSocialFeed: true },
  profile_updated: { screen: 'Matches', isInSocialFeed: true },
  gem_disbursement: { screen: 'Matches', isInSocialFeed: true },
  gem_refund: { screen: 'Matches', isInSocialFeed: true },
  unknown: { screen: 'Matches' },
} satisfies Record<string, PushType>;

export type PushKind = keyof typeof KINDS;

/** Types that the server sends under another name. */
const ALIASES = new Map<unknown, PushKind>([
  ['delayed_message', 'new_message'],
  ['daily_check_in', 'daily_gems'],
]);

/** About a character that the user is making. They are of no known kind, but their tap leads on. */
const CREATION_TYPES = ['image_options_ready', 'voice_audition_ready', 'character_finalized'];

const isKind = (type: unknown): type is PushKind =>
  typeof type === 'string' && Object.hasOwn(KINDS, type);

export const parseNotificationType = (data: { type?: unknown } | undefined): PushKind =>
  isKind(data?.type) ? data.type : (ALIASES.get(data?.type) ?? 'unknown');

export const aboutPush = (type: string): PushType => KINDS[parseNotificationType({ type })];

export const isMessageType = (kind: PushKind): boolean =>
  kind === 'new_message' || kind === 'proactive_message';

export const isCharacterCreationPushType = (type: string | undefined): boolean =>
  type !== undefined && CREATION_TYPES.includes(type);
