import { parseNotificationType, type PushKind } from './pushTypes';

type PushData = Readonly<Record<string, unknown>> | undefined;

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
    draftId: read('draft_id'),
  };
}

export type PushPayload = ReturnType<typeof readPushPayload>;

const REMINDER_KINDS: PushKind[] = ['daily_gems', 'stamina_recovery', 'swipe_limit_recovery'];

/** Planned by the app itself, and not pushed by the server. */
export function isReminder(data: PushData): boolean {
  const { kind, notificationId } = readPushPayload(data);
  return !notificationId && REMINDER_KINDS.includes(kind);
}

export const isText = (value: unknown): value is string =>
  typeof value === 'string' && value !== '';
