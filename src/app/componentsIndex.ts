// Every shared and feature component by name. The app's own code imports each from its own file:
// taking one from here loads them all.
export { default as HeaderLogo } from './navigation/HeaderLogo';
export { default as Sidebar } from './navigation/Sidebar';
export { default as StoreTabDance } from './navigation/StoreTabDance';
export { default as AppErrorBoundary } from './overlays/AppErrorBoundary';
export { default as LoadingScreen } from './overlays/LoadingScreen';
export { default as FictionNoticeModal } from './prompts/FictionNoticeModal';
export { default as StartupNotificationModal } from './prompts/StartupNotificationModal';
export { default as WebNudgeModal } from './prompts/WebNudgeModal';

export { default as NotificationBadge } from '@/notifications/NotificationBadge';
export { default as AnimatedButton } from '@/ui/AnimatedButton';
export { default as ConfettiAnimation } from '@/ui/ConfettiAnimation';
export { default as DeletePhotoConfirmModal } from '@/ui/DeletePhotoConfirmModal';
export { default as DirectionalIcon } from '@/ui/DirectionalIcon';
export { default as ExpandableBio } from '@/ui/ExpandableBio';
export { default as FullScreenLoader } from '@/ui/FullScreenLoader';
export { default as GradientButton } from '@/ui/GradientButton';
export { default as GradientOverlay } from '@/ui/GradientOverlay';
export { default as ImageViewerModal } from '@/ui/ImageViewerModal';
export { default as OptimizedImage } from '@/ui/OptimizedImage';
export { default as ShareButton } from '@/ui/ShareButton';
export { default as TypingDotsIndicator } from '@/ui/TypingDotsIndicator';
export { default as GemBalanceBadge } from '@/wallet/GemBalanceBadge';
