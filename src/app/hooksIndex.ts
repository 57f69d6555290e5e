// Every shared hook by name. The app's own code imports each from its own file.
export { usePostHogTracking } from '@/analytics/usePostHogTracking';
export { useAudioPlayback } from '@/chat/media/useAudioPlayback';
export { useLayoutMode } from '@/core/useLayoutMode';
export { dateKeys } from '@/dates/keys';
export { useDateStatus } from '@/dates/queries';
export { useRequestDate } from '@/dates/writes';
export { useAvatarCycle } from '@/discovery/useAvatarCycle';
export { useMatchNotificationQueue } from '@/discovery/useMatchNotificationQueue';
export { usePushNotifications } from '@/notifications/usePushNotifications';
export { useAppForeground } from '@/ui/useAppForeground';
export { useCountdownTimer } from '@/ui/useCountdownTimer';
export { useCountUp } from '@/ui/useCountUp';
export { useImageDownload } from '@/ui/useImageDownload';
export { useUnseenFeatureCreditGrant } from '@/wallet/useUnseenFeatureCreditGrant';
