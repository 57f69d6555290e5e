import { useAuth } from '@/account/AuthProvider';
import { appsFlyerProvider } from '@/analytics/providers';
import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { useAppForeground } from '@/ui/useAppForeground';

import { NotificationService } from './NotificationService';
import { getNotificationPermissionStatus } from './permission';

/** The user may change the permission in the system's settings: the server hears of it on return. */
export function useNotificationPermissionSync(): void {
  const { isAuthenticated } = useAuth();
  useAppForeground(
    () => (isAuthenticated ? syncPermissionState() : undefined),
    [isAuthenticated],
    2,
  );
}

async function syncPermissionState(): Promise<void> {
  try {
    const { granted } = await getNotificationPermissionStatus();
    // A stored token stands for a registration.
    const token = await StorageService.getFcmToken();
    if (granted && !token) await register();
    if (!granted && token) await withdraw(token);
  } catch (error) {
    logger.warn('[Permission] Failed to sync the push registration:', error);
  }
}

async function register(): Promise<void> {
  const token = await NotificationService.registerForPushNotifications();
  if (!token) return;
  // Stored last, so that the next return tries again what failed here.
  await APIService.registerPushToken(token, 'android');
  await StorageService.saveFcmToken(token);
  appsFlyerProvider.updateServerUninstallToken(token);
}

async function withdraw(token: string): Promise<void> {
  try {
    await APIService.unregisterPushToken(token);
  } catch (error) {
    logger.warn('[Permission] Failed to unregister the push token:', error);
  }
  await StorageService.clearFcmToken();
}
