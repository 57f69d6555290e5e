import type { Id } from '@/api/types';

export const RECORD_PREFIX = 'local_notif:v1';

export function getStorageKey(userId: string, type: string, ...parts: Id[]): string {
  if (!userId) throw new Error('Cannot create storage key: userId is required');
  return [RECORD_PREFIX, userId, type, ...parts].join(':');
}

/** A reminder's name at the scheduler, and the steps of the key that holds its time. */
export interface ReminderName {
  identifier: string;
  record: [type: string, ...parts: Id[]];
}

export const DAILY_GEMS: ReminderName = { identifier: 'daily-gems', record: ['daily_gems'] };
export const SWIPES: ReminderName = { identifier: 'swipe-recovery', record: ['swipe_recovery'] };
export const staminaOf = (characterId: Id): ReminderName => ({
  identifier: `stamina-${characterId}`,
  record: ['stamina', characterId],
});

export const recordKey = (userId: string, { record }: ReminderName): string =>
  getStorageKey(userId, ...record, 'scheduled_for');
