import { initCrashlytics } from '@/analytics/crashReports';
import { trackingDispatcher } from '@/analytics/trackingDispatcher';
import { resetOnLogout } from '@/analytics/usePostHogTracking';
import { AuthEventEmitter } from '@/api/authEvents';
import type { UserAccount } from '@/api/types';

/** Null while the reports are nobody's. */
let stopAwaitingEnd: (() => void) | null = null;

/**
 * The reports are this player's until the session ends, whoever ends it. No component listens for
 * that: behind the crash screen there is none.
 */
export function reportAs(user: UserAccount | null): void {
  stopAwaitingEnd ??= AuthEventEmitter.onAuthCleared(forgetReportedPlayer);
  if (!user) return;
  trackingDispatcher.setUserId(user.user_id);
  trackingDispatcher.setUserEmail(user.email);
  void initCrashlytics(user.user_id);
}

/** Once for a session, though its end may be told twice: every reset makes up a new visitor. */
export function forgetReportedPlayer(): void {
  if (!stopAwaitingEnd) return;
  stopAwaitingEnd();
  stopAwaitingEnd = null;
  trackingDispatcher.clearUserId();
  resetOnLogout();
}
