/*
 * Reads the system's notification permission, asks the user for it, and keeps two flags of what
 * has been asked or shown. Whatever the platform reports passes through toResult, so callers get
 * one shape with three statuses. Apart from readNotificationPermission, the asynchronous functions
 * log a failure and answer with UNKNOWN, false or nothing instead of rejecting.
 */
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';
import type { NotificationPermission } from '@/platform/localNotifications.types';

export interface NotificationPermissionResult {
  granted: boolean;
  status: 'granted' | 'denied' | 'undetermined';
  canAskAgain: boolean;
}

const REQUESTED_KEY = 'notification_permission:requested';
const ONBOARDING_PROMPTED_KEY = 'notification_permission:onboarding_prompted';

/** What a failure gives: it is no answer of the user's, and must not be kept as their refusal. */
const UNKNOWN = toResult({ status: 'undetermined' });

/** Fails when the system can't tell, for whoever must not take that for a no. */
export const readNotificationPermission = async (): Promise<NotificationPermissionResult> =>
  toResult(await localNotifications.getPermission());

/** Reads the permission without asking the user. */
export async function getNotificationPermissionStatus(): Promise<NotificationPermissionResult> {
  try {
    // The await is needed for the catch: a bare returned promise would reject past it, straight to
    // the caller.
    return await readNotificationPermission();
  } catch (error) {
    logger.error('[Permission] Failed to get notification permission status:', error);
    return UNKNOWN;
  }
}

/** Opens the system's dialog, where the system still lets the app ask. */
export async function requestNotificationPermissions(): Promise<NotificationPermissionResult> {
  try {
    // Noted before the dialog opens, so the flag stands even if the request itself then fails. If
    // this write fails, the dialog is not opened and UNKNOWN is returned.
    await keyValueStore.set(REQUESTED_KEY, 'true');
    return toResult(await localNotifications.requestPermission());
  } catch (error) {
    logger.error('[Permission] Failed to request notification permissions:', error);
    return UNKNOWN;
  }
}

export const hasRequestedPermission = (): Promise<boolean> =>
  readFlag(REQUESTED_KEY, '[Permission] Failed to check permission request status:');

export const hasShownOnboardingPermissionPrompt = (): Promise<boolean> =>
  readFlag(ONBOARDING_PROMPTED_KEY, '[Permission] Failed to check onboarding prompt status:');

export const markOnboardingPermissionPromptShown = (): Promise<void> =>
  keyValueStore
    .set(ONBOARDING_PROMPTED_KEY, 'true')
    .catch((error) =>
      logger.error('[Permission] Failed to mark onboarding prompt as shown:', error),
    );

export const resetOnboardingPermissionPromptFlag = (): Promise<void> =>
  keyValueStore
    .remove(ONBOARDING_PROMPTED_KEY)
    .catch((error) => logger.error('[Permission] Failed to reset onboarding prompt flag:', error));

/**
 * Only the exact text 'true' counts; a key that was never written and a failed read both give
 * false.
 */
async function readFlag(key: string, failure: string): Promise<boolean> {
  try {
    return (await keyValueStore.get(key)) === 'true';
  } catch (error) {
    logger.error(failure, error);
    return false;
  }
}

export function mapPermissionStatus(status: string): NotificationPermissionResult['status'] {
  return status === 'granted' || status === 'denied' ? status : 'undetermined';
}

/**
 * Has to be a hoisted function, because UNKNOWN calls it further up while the module loads. A
 * platform that leaves canAskAgain out is taken to allow asking.
 */
function toResult({
  status,
  canAskAgain = true,
}: NotificationPermission): NotificationPermissionResult {
  return { granted: status === 'granted', status: mapPermissionStatus(status), canAskAgain };
}
