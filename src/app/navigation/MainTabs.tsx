import { useEffect } from 'react';

import { useMessages } from '@/chat/MessagesProvider';
import { useOtaUpdateGate } from '@/core/otaGate';
import { useNotifications } from '@/notifications/NotificationProvider';
import { useNotificationPermissionSync } from '@/notifications/useNotificationPermissionSync';
import { usePushNotifications } from '@/notifications/usePushNotifications';
import { useAppRefresh } from '@/ui/useAppForeground';
import { useWallet } from '@/wallet/PaymentProvider';

import { UpdateCheckOverlay } from '../overlays/UpdateCheckOverlay';

import { TabNavigator } from './TabNavigator';
import { useCharacterToasts } from './useCharacterToasts';
import { useReturningUserPrimer } from './useReturningUserPrimer';

/** The five tabs. They stay mounted while a player is signed in, and so does what they follow. */
export function MainTabs() {
  const updatePhase = useOtaUpdateGate();
  const refreshUnreadCount = useMessages((messages) => messages.refreshUnreadCount);
  const { refreshUserState } = useWallet();

  useNotificationPermissionSync();
  usePushNotifications({
    onRefreshUnreadCount: refreshUnreadCount,
    onRefreshPaymentState: refreshUserState,
  });
  useReturningUserPrimer();
  useCharacterToasts();
  // The push of an unasked message doesn't have the chats counted anew, so its entry under the bell does.
  const unaskedMessage = useNotifications(
    ({ notifications }) =>
      notifications.find((entry) => entry.notificationType === 'proactive_message' && !entry.isSeen)
        ?.id,
  );
  useEffect(() => void refreshUnreadCount(), [refreshUnreadCount, unaskedMessage]);
  useAppRefresh(refreshUnreadCount, [refreshUnreadCount], 1);

  return (
    <>
      <TabNavigator />
      <UpdateCheckOverlay phase={updatePhase} />
    </>
  );
}
