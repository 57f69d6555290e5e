type PushData = Readonly<Record<string, unknown>> | undefined;

const KINDS = [
  'daily_gems',
  'stamina_recovery',
  'swipe_limit_recovery',
  'new_message',
  'proactive_message',
  'global_level_up',
  'date_expiring_soon',
  'ai_image_ready',
  'relationship_breakup',
  'engagement_push',
  'fake_match',
  'profile_updated',
  'gem_disbursement',
  'gem_refund',
  'like',
  'profile_view',
  'super_like',
] as const;

export type PushKind = (typeof KINDS)[number] | 'unknown';

export function parseNotificationType(data: PushData): PushKind {
  switch (data?.type) {
    case 'daily_check_in':
      return 'daily_gems';
    case 'delayed_message':
      return 'new_message';
    default:
      return KINDS.find((kind) => kind === data?.type) ?? 'unknown';
  }
}

export const isMessageType = (kind: PushKind): boolean =>
  kind === 'new_message' || kind === 'proactive_message';

/** What a push or a reminder of the app tells of itself. */
export function readPushPayload(data: PushData) {
  const read = (...names: string[]) => names.map((name) => data?.[name]).find(isText);
  return {
    type: read('type'),
    kind: parseNotificationType(data),
    notificationId: read('notification_id'),
    // The app's own reminders write the second form.
    matchId: read('match_id', 'matchId'),
    characterId: read('character_id', 'characterId'),
    characterName: read('character_name', 'characterName'),
    characterAvatar: read('avatar_url'),
  };
}

export type PushPayload = ReturnType<typeof readPushPayload>;

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
