/*
 * Ends the session in a fixed order: what belongs to the player is cleared first, then the login
 * itself, then the rest of the app is told. Failures of the clearing steps are collected on the
 * way and shown in one alert at the end.
 */
import { APIService } from '@/api/apiService';
import { AuthEventEmitter } from '@/api/authEvents';
import { AuthService } from '@/api/authService';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { waitAtMost } from '@/core/timeLimit';
import { showAlert } from '@/ui/alerts';

import { cleanupPushNotifications } from './pushRegistration';
import { forgetReportedPlayer } from './reportedPlayer';

/** A silent connection must not keep anyone signed in. */
const PUSH_CLEANUP_MS = 5000;

interface SignOut {
  allDevices: boolean;
  clearReminders(): Promise<void>;
  showSignedOut(): void;
}

/** Never fails: whatever goes wrong, the session ends and the user hears of it afterwards. */
export async function signOut(steps: SignOut): Promise<void> {
  let failed = false;
  // Awaiting inside the try catches a synchronous throw as well as a rejection, so the next step
  // runs either way.
  const attempt = async (step: () => void | Promise<void>) => {
    try {
      await step();
    } catch (error) {
      failed = true;
      logger.error('Logout failed:', error);
    }
  };
  // This also drops its own listener for the end of the session, so the emit below does not reset
  // the reports again.
  await attempt(forgetReportedPlayer);
  // Needs the session that ends below.
  await attempt(() => waitAtMost(PUSH_CLEANUP_MS, cleanupPushNotifications()));
  await attempt(steps.clearReminders);
  await attempt(() => StorageService.clearPlayerData());
  const { needsUserNotification, warning } = await AuthService.logout(steps.allDevices);
  steps.showSignedOut();
  AuthEventEmitter.emitAuthCleared();
  APIService.cleanup();

  // A failed step outweighs a warning from the logout: only one alert is shown.
  if (failed) {
    await showAlert(
      'Logout Error',
      'Logout encountered errors. Your local session has been cleared.',
    );
  } else if (needsUserNotification && warning) {
    await showAlert('Logout Warning', warning);
  }
}
