/*
 * Reads and writes the onboarding state, the sync queue and a pending deep link in the key-value
 * store. State and queue are read as JSON through `load`, which logs a failure and yields null,
 * while the link is a plain string that is removed as it is read. Writes are not caught here, so a
 * failed save reaches the caller.
 */
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { STORAGE_KEYS } from '../constants';
import type { OnboardingState, OnboardingSyncItem } from '../types';

export const saveOnboardingState = (state: OnboardingState) =>
  keyValueStore.set(STORAGE_KEYS.ONBOARDING_STATE, JSON.stringify(state));

/** Null when there is none, or none that can be read. */
export const loadOnboardingState = () => load<OnboardingState>(STORAGE_KEYS.ONBOARDING_STATE);

/**
 * An absent or unreadable queue comes back as an empty array, so callers can iterate without a
 * null check.
 */
export const getSyncQueue = async () =>
  (await load<OnboardingSyncItem[]>(STORAGE_KEYS.SYNC_QUEUE)) ?? [];

/** A later link replaces an earlier one. */
export const savePendingDeepLink = (url: string) =>
  keyValueStore.set(STORAGE_KEYS.PENDING_DEEP_LINK, url);

/** A link is handed out once. */
export async function loadPendingDeepLink(): Promise<string | null> {
  try {
    const url = await keyValueStore.get(STORAGE_KEYS.PENDING_DEEP_LINK);
    // Awaited before the return: if the removal fails, the catch yields null and the link is not
    // handed out.
    if (url) await keyValueStore.remove(STORAGE_KEYS.PENDING_DEEP_LINK);
    return url;
  } catch (error) {
    logger.error('[onboardingStorage] Failed to load the pending link:', error);
    return null;
  }
}

async function load<Value>(key: string): Promise<Value | null> {
  try {
    // A missing key becomes the text 'null', which parses to null, so absence is not logged as an
    // error.
    return JSON.parse((await keyValueStore.get(key)) ?? 'null');
  } catch (error) {
    logger.error(`[onboardingStorage] Failed to load ${key}:`, error);
    return null;
  }
}
