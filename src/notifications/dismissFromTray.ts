import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';
import { localNotifications } from '@/platform/localNotifications';
import type { DeliveredNotification } from '@/platform/localNotifications.types';

const dismissed = new ListenerList<[identifiers: string[]]>(
  '[Tray] Failed to tell of a dismissal:',
);
export const onDismissedFromTray = dismissed.subscribe;

/** Without `picks`, everything. Never fails. */
export async function dismissFromTray(
  picks: (presented: DeliveredNotification) => boolean = () => true,
): Promise<void> {
  try {
    const picked = (await localNotifications.getPresented()).filter(picks);
    await Promise.all(picked.map(({ identifier }) => localNotifications.dismiss(identifier)));
    if (picked.length > 0) dismissed.emit(picked.map(({ identifier }) => identifier));
  } catch (error) {
    logger.warn('[Tray] Failed to dismiss the presented notifications:', error);
  }
}

/** For when what they remind of was taken or is over. */
export const dismissReminders = (...identifiers: string[]): Promise<void> =>
  dismissFromTray(({ identifier }) => identifiers.includes(identifier));
