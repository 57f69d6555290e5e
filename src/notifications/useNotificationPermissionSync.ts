export function useNotificationPermissionSync(): void {}
