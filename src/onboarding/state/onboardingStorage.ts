import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { STORAGE_KEYS } from '../constants';
import type { OnboardingState, OnboardingSyncItem } from '../types';

export const saveOnboardingState = (state: OnboardingState) =>
  keyValueStore.set(STORAGE_KEYS.ONBOARDING_STATE, JSON.stringify(state));

/** Null when there is none, or none that can be read. */
export const loadOnboardingState = () => load<OnboardingState>(STORAGE_KEYS.ONBOARDING_STATE);

export const loadSyncQueue = async () =>
  (await load<OnboardingSyncItem[]>(STORAGE_KEYS.SYNC_QUEUE)) ?? [];

async function load<Value>(key: string): Promise<Value | null> {
  try {
    return JSON.parse((await keyValueStore.get(key)) ?? 'null');
  } catch (error) {
    logger.error(`[onboardingStorage] Failed to load ${key}:`, error);
    return null;
  }
}
