import type { SocialNotification } from '@/notifications/types';

import { perPlayer } from './players';

/** A player's social notifications, newest first. */
export const notificationsOf = perPlayer((): SocialNotification[] => []);
