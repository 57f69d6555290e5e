import { useEffect } from 'react';

import { logger } from '@/core/logger';
import type { PushMessage } from '@/platform/pushMessaging.types';

import { NotificationService } from './NotificationService';
import { readPushPayload } from './pushPayload';
import { openPush } from './pushTaps';
import { parseNotificationType } from './pushTypes';

interface Options {
  /** Neither ever fails. */
  onRefreshUnreadCount(): Promise<void>;
  onRefreshPaymentState(): Promise<void>;
}

/** Follows pushes while the user is signed in. What shows of them is up to the foreground handler. */
export function usePushNotifications({ onRefreshUnreadCount, onRefreshPaymentState }: Options) {
  useEffect(() => {
    const receive = ({ data }: PushMessage) => {
      const kind = parseNotificationType(data);
      if (kind === 'gem_disbursement') void onRefreshPaymentState();
      if (kind === 'new_message') void onRefreshUnreadCount();
    };
    const open = ({ data }: PushMessage) => {
      void onRefreshUnreadCount();
      openPush(readPushPayload(data));
    };

    NotificationService.getInitialNotification().then(
      (message) => message && open(message),
      (error) => logger.warn('[Push] Failed to read the launch notification:', error),
    );
    const subscriptions = [
      NotificationService.onMessageReceived(receive),
      NotificationService.onNotificationOpenedApp(open),
    ];
    return () => subscriptions.forEach((end) => end());
  }, [onRefreshUnreadCount, onRefreshPaymentState]);
}
