import { useAuth } from '@/account/AuthProvider';
import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { useAppRefresh } from '@/ui/useAppForeground';

import { readNotificationPermission } from './permission';
import { registerDevice } from './registerDevice';
import { arePushesStray } from './strayPushes';

/** The user may change the permission in the system's settings: the server hears of it on return. */
export function useNotificationPermissionSync(): void {
  const { isAuthenticated } = useAuth();
  useAppRefresh(() => (isAuthenticated ? syncPermissionState() : undefined), [isAuthenticated], 2);
}

async function syncPermissionState(): Promise<void> {
  try {
    const { granted } = await readNotificationPermission();
    // A stored token stands for a registration, which may be that of the player before.
    const token = await StorageService.getFcmToken();
    if (granted && (!token || (await arePushesStray()))) await registerDevice();
    if (!granted && token) await withdraw(token);
  } catch (error) {
    logger.warn('[Permission] Failed to sync the push registration:', error);
  }
}

async function withdraw(token: string): Promise<void> {
  try {
    await APIService.unregisterPushToken(token);
  } catch (error) {
    logger.warn('[Permission] Failed to unregister the push token:', error);
  }
  await StorageService.clearFcmToken();
}
