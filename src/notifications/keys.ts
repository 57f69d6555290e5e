import { playerKeys } from '@/api/playerKeys';

export const NOTIFICATION_KEYS = playerKeys('notifications', {
  CACHE: '@notifications/unified_cache',
});
