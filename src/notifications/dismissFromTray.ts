import { logger } from '@/core/logger';
import { localNotifications } from '@/platform/localNotifications';
import type { DeliveredNotification } from '@/platform/localNotifications.types';

/** Without `picks`, everything. Never fails. */
export async function dismissFromTray(
  picks: (presented: DeliveredNotification) => boolean = () => true,
): Promise<void> {
  try {
    const picked = (await localNotifications.getPresented()).filter(picks);
    await Promise.all(picked.map(({ identifier }) => localNotifications.dismiss(identifier)));
  } catch (error) {
    logger.warn('[Tray] Failed to dismiss the presented notifications:', error);
  }
}
