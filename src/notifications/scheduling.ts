import { logger } from '@/core/logger';
import { localNotifications } from '@/platform/localNotifications';
import type {
  LocalNotification,
  NotificationChannel,
  ScheduledNotification,
} from '@/platform/localNotifications.types';

export interface LocalNotificationSpec {
  /** Names at most one pending notification: a new one takes its place. */
  identifier: string;
  title: string;
  body: string;
  /** Comes back with the notification when it is delivered. */
  data: Readonly<Record<string, unknown>>;
  triggerDate: Date;
}

export interface ScheduledNotificationInfo {
  identifier: string;
  content: Omit<LocalNotification, 'identifier'>;
  trigger: { type: 'date'; date: Date } | { type: 'timeInterval' | 'push' | 'unknown' };
}

/** False when the moment has passed or the system refuses. */
export async function scheduleNotification({
  triggerDate,
  ...notification
}: LocalNotificationSpec): Promise<boolean> {
  const { identifier } = notification;
  // An invalid date is neither earlier nor later.
  if (!(triggerDate.getTime() > Date.now())) {
    logger.warn(`[Scheduling] "${identifier}" is not in the future`);
    return false;
  }
  return attempt(`schedule notification "${identifier}"`, async () => {
    await localNotifications.cancel(identifier);
    await localNotifications.schedule(notification, triggerDate);
  });
}

export const cancelNotification = (identifier: string): Promise<boolean> =>
  attempt(`cancel notification "${identifier}"`, () => localNotifications.cancel(identifier));

export const cancelAllNotifications = (): Promise<boolean> =>
  attempt('cancel all notifications', () => localNotifications.cancelAll());

/** Empty when the system can't tell. */
export async function getScheduledNotifications(): Promise<ScheduledNotificationInfo[]> {
  try {
    const scheduled = await localNotifications.getScheduled();
    return scheduled.map(({ identifier, trigger, ...content }) => ({
      identifier,
      content,
      trigger: readTrigger(trigger),
    }));
  } catch (error) {
    logger.error('[Scheduling] Failed to get scheduled notifications:', error);
    return [];
  }
}

export const isNotificationScheduled = async (identifier: string): Promise<boolean> =>
  (await getScheduledNotifications()).some((scheduled) => scheduled.identifier === identifier);

function readTrigger({
  date,
  seconds,
  channelId,
}: ScheduledNotification['trigger']): ScheduledNotificationInfo['trigger'] {
  if (date !== undefined) return { type: 'date', date: new Date(date) };
  if (seconds !== undefined) return { type: 'timeInterval' };
  return { type: channelId ? 'push' : 'unknown' };
}

async function attempt(what: string, work: () => Promise<void>): Promise<boolean> {
  try {
    await work();
    return true;
  } catch (error) {
    logger.error(`[Scheduling] Failed to ${what}:`, error);
    return false;
  }
}

/** As the system settings show them. */
const CHANNELS: NotificationChannel[] = [
  {
    id: 'rewards',
    name: 'Rewards & Bonuses',
    description: 'Daily gems, bonuses, and other reward notifications',
    importance: 'high',
  },
  {
    id: 'stamina',
    name: 'Character Updates',
    description: 'Notifications when characters are ready to chat',
    importance: 'high',
  },
  {
    id: 'messages',
    name: 'Messages',
    description: 'New messages from your matches',
    importance: 'max',
  },
];

export async function createNotificationChannels(): Promise<boolean> {
  try {
    for (const channel of CHANNELS) await localNotifications.setChannel(channel);
    return true;
  } catch (error) {
    logger.error('Failed to create notification channels:', error);
    return false;
  }
}
