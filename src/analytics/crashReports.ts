import { logger } from '@/core/logger';
import { crashReports } from '@/platform/crashReports';

/** From now on crashes are reported, under this user. */
export async function initCrashlytics(userId: string): Promise<void> {
  try {
    await crashReports.setCollectionEnabled(true);
    await crashReports.setUserId(userId);
  } catch (error) {
    logger.warn('[Crashlytics] Init failed:', error);
  }
}
