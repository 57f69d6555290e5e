/*
 * Tells a pending background date from other objects by two keys alone; their values stay
 * unchecked.
 */
import type { BackgroundPendingDate } from '@/chat/types';

export function isBackgroundPendingDate(value: object): value is BackgroundPendingDate {
  return 'status' in value && 'character_name' in value;
}
