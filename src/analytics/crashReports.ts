import { logger } from '@/core/logger';
import { crashReports } from '@/platform/crashReports';

/** From now on crashes are reported, under this user. */
export const initCrashlytics = (userId: string): Promise<void> =>
  attempt('Init', async () => {
    await crashReports.setCollectionEnabled(true);
    await crashReports.setUserId(userId);
  });

export const setCrashlyticsAttribute = (name: string, value: string): Promise<void> =>
  attempt('setAttribute', () => crashReports.setAttribute(name, value));

/** A failure that the app survived. Its message leaves the device: nothing private in it. */
export const recordError = (error: Error): void =>
  void attempt('recordError', () => crashReports.recordError(error));

export const crashlyticsLog = (message: string): void =>
  void attempt('log', () => crashReports.log(message));

async function attempt(what: string, call: () => void | Promise<void>): Promise<void> {
  try {
    await call();
  } catch (error) {
    logger.warn(`[Crashlytics] ${what} failed:`, error);
  }
}
