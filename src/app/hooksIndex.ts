// Every shared hook by name. The app's own code imports each from its own file.
export { usePostHogTracking } from '@/analytics/usePostHogTracking';
export { useAudioPlayback } from '@/chat/media/useAudioPlayback';
export { useLayoutMode } from '@/core/useLayoutMode';
export { dateKeys } from '@/dates/keys';
export { useDateStatus } from '@/dates/queries';
export { useRequestDate } from '@/dates/writes';
export { useSwipeGesture } from '@/discovery/swipeCard/useSwipeGesture';
export { useAvatarCycle } from '@/discovery/useAvatarCycle';
export { useMatchNotificationQueue } from '@/discovery/useMatchNotificationQueue';
// The one that follows pushes. The notification centre's own is in its provider's file.
export { usePushNotifications as useNotifications } from '@/notifications/usePushNotifications';
export { useAppForeground } from '@/ui/useAppForeground';
export { useCountdownTimer } from '@/ui/useCountdownTimer';
export { useCountUp } from '@/ui/useCountUp';
export { useImageDownload } from '@/ui/useImageDownload';
export { useUnseenFeatureCreditGrant } from '@/wallet/useUnseenFeatureCreditGrant';
