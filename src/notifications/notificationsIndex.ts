// The subsystem's operations by name. The app's own code imports each from its own file.
export * from './centre/cache';
export { fetchAndMergeNotifications, mergeAndSort } from './centre/merge';
export { fetchPushNotificationHistory, markPushNotificationAsOpened } from './centre/pushHistory';
export {
  configureForegroundNotificationBehavior,
  onForegroundMessagePush,
  setupForegroundNotificationHandler,
} from './foregroundHandler';
export * from './navigationTargets';
export * from './permission';
export * from './primerState';
export { isSystemAnnouncement, mapNotificationType, SYSTEM_ANNOUNCEMENT_TYPE } from './pushTypes';
export * from './reminderMigration';
export * from './scheduling';
export { useActivityPanelStore } from './useActivityPanelStore';
