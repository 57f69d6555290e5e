// Every shared and feature component by name. The app's own code imports each from its own file:
// taking one from here loads them all.
export { HeaderLogo } from './navigation/HeaderLogo';
export { Sidebar } from './navigation/Sidebar';
export { StoreTabDance } from './navigation/StoreTabDance';
export { AppErrorBoundary } from './overlays/AppErrorBoundary';
export { LoadingScreen } from './overlays/LoadingScreen';
export { FictionNoticeModal } from './prompts/FictionNoticeModal';
export { StartupNotificationModal } from './prompts/StartupNotificationModal';
export { WebNudgeModal } from './prompts/WebNudgeModal';

export { DatePreferenceModal } from '@/dates/DatePreferenceModal';
export { RequestDateButton } from '@/dates/RequestDateButton';
export { DateResultCard } from '@/dates/DateResultCard';
export { DateErrorBoundary } from '@/dates/reader/DateErrorBoundary';
export { NotificationBadge } from '@/notifications/NotificationBadge';
export { NotificationPermissionPrompt } from '@/notifications/NotificationPermissionPrompt';
export { AnimatedButton } from '@/ui/AnimatedButton';
export { ConfettiAnimation } from '@/ui/ConfettiAnimation';
export { DeletePhotoConfirmModal } from '@/ui/DeletePhotoConfirmModal';
export { DirectionalIcon } from '@/ui/DirectionalIcon';
export { ExpandableBio } from '@/ui/ExpandableBio';
export { FullScreenLoader } from '@/ui/FullScreenLoader';
export { GradientButton } from '@/ui/GradientButton';
export { GradientOverlay } from '@/ui/GradientOverlay';
export { ImageViewerModal } from '@/ui/ImageViewerModal';
export { OptimizedImage } from '@/ui/OptimizedImage';
export { ShareButton } from '@/ui/ShareButton';
export { TypingDotsIndicator } from '@/ui/TypingDotsIndicator';
export { GemBalanceBadge } from '@/wallet/GemBalanceBadge';
export { LevelBadge } from '@/wallet/LevelBadge';
export { LevelProgressModal } from '@/wallet/LevelProgressModal';
export { XPChangeToast } from '@/wallet/XPChangeToast';
export { XPProgressBar } from '@/wallet/XPProgressBar';
