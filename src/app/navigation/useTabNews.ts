/*
 * Gathers values from the messages, notification and wallet stores into one record keyed by tab.
 * Matches carries the unread total, Swipe stays false, and Store is marked when either daily
 * reward can be claimed.
 */
import { useMessages } from '@/chat/MessagesProvider';
import { useNotifications } from '@/notifications/NotificationProvider';
import { usePayment } from '@/wallet/PaymentProvider';
import { useUnseenFeatureCreditGrant } from '@/wallet/useUnseenFeatureCreditGrant';

/**
 * Derived from the hook, so a tab added to its news is in this type too.
 */
export type TabNews = ReturnType<typeof useTabNews>['news'];

/** What waits for the user behind each tab. */
export function useTabNews() {
  const totalUnreadCount = useMessages((messages) => messages.totalUnreadCount);
  const hasUnseenProfileContent = useNotifications((centre) => centre.hasUnseenProfileContent);
  const isDailyGemsClaimable = usePayment((wallet) => wallet.isDailyGemsClaimable);
  const isDailyCheckInClaimable = usePayment((wallet) => wallet.isDailyCheckInClaimable);
  const freeCreation = useUnseenFeatureCreditGrant('explore', 'character_creation');
  return {
    news: {
      Explore: freeCreation.hasUnseen,
      Swipe: false,
      Matches: totalUnreadCount,
      Profile: hasUnseenProfileContent,
      Store: isDailyGemsClaimable || isDailyCheckInClaimable,
    },
    markExploreSeen: freeCreation.markSeen,
  };
}
