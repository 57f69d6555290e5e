import { perSession } from '@/account/perSession';
import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import { appsFlyerProvider } from '@/attribution/providers';
import { ListenerList } from '@/core/ListenerList';

import { NotificationService } from './NotificationService';
import { takeOverDevice } from './strayPushes';
import type { PushRegistrationResult } from './types';

const bonuses = new ListenerList<[PushRegistrationResult]>('Error in registration bonus listener:');
/** Hears of the gems that a registration has brought, whoever asked for it. */
export const onRegistrationBonus = bonuses.subscribe;

class Registration {
  private running: Promise<PushRegistrationResult | null> | null = null;
  private isClosed = false;

  run(): Promise<PushRegistrationResult | null> {
    return (this.running ??= this.register().finally(() => (this.running = null)));
  }

  close(): void {
    this.isClosed = true;
  }

  private async register(): Promise<PushRegistrationResult | null> {
    const token = await NotificationService.registerForPushNotifications();
    if (!token || this.isClosed) return null;
    const registered = await APIService.registerPushToken(token, 'android');
    if (this.isClosed) return null;
    await takeOverDevice();
    // A stored token stands for a registration: without one the next return to the app tries again.
    await StorageService.saveFcmToken(token);
    appsFlyerProvider.updateServerUninstallToken(token);
    if (registered.gems_granted > 0) bonuses.emit(registered);
    return registered;
  }
}

const registration = perSession(() => new Registration());

/**
 * Tells the server where pushes go; null when the device has no token. Overlapping calls share one
 * request: on Android the end of the permission dialog is also a return to the app, and both register.
 */
export const registerDevice = (): Promise<PushRegistrationResult | null> => registration().run();
