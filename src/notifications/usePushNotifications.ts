import { useEffect } from 'react';

import { logger } from '@/core/logger';
import type { PushMessage } from '@/platform/pushMessaging.types';

import { NotificationService } from './NotificationService';
import { readPushPayload } from './pushPayload';
import { openPush } from './pushTaps';
import { parseNotificationType } from './pushTypes';
import { arePushesStray } from './strayPushes';

interface PushHandlingOptions {
  onRefreshUnreadCount?(): Promise<void>;
  onRefreshPaymentState?(): Promise<void>;
}

/** Follows pushes while the user is signed in. What shows of them is up to the foreground handler. */
export function usePushNotifications({
  onRefreshUnreadCount,
  onRefreshPaymentState,
}: PushHandlingOptions = {}) {
  useEffect(() => {
    const handleForegroundPushMessage = ({ data }: PushMessage) => {
      const kind = parseNotificationType(data);
      if (kind === 'gem_disbursement') {
        refresh(onRefreshPaymentState, 'Failed to refresh payment state on gem disbursement:');
      }
      if (kind === 'new_message') {
        refresh(onRefreshUnreadCount, 'Failed to refresh unread count on push notification:');
      }
    };
    const handlePushTap = ({ data }: PushMessage) => {
      refresh(onRefreshUnreadCount, 'Failed to refresh unread count on notification tap:');
      openPush(readPushPayload(data));
    };
    const followTap = async (readTapped: () => Promise<PushMessage | null>) => {
      // Asked first: a registration may take the device over at any moment.
      const isStray = await arePushesStray();
      const message = await readTapped();
      if (message && !isStray) handlePushTap(message);
    };

    followTap(NotificationService.getInitialNotification).catch((error) =>
      logger.warn('[Push] Failed to read the launch notification:', error),
    );
    const subscriptions = [
      NotificationService.onMessageReceived(handleForegroundPushMessage),
      NotificationService.onNotificationOpenedApp((message) => void followTap(async () => message)),
    ];
    return () => subscriptions.forEach((end) => end());
  }, [onRefreshUnreadCount, onRefreshPaymentState]);
}

function refresh(read: (() => Promise<void>) | undefined, failure: string): void {
  read?.().catch((error) => logger.error(failure, error));
}
