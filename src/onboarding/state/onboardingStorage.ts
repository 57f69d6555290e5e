import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { STORAGE_KEYS } from '../constants';
import type { OnboardingState } from '../types';

export const saveOnboardingState = (state: OnboardingState) =>
  keyValueStore.set(STORAGE_KEYS.ONBOARDING_STATE, JSON.stringify(state));

/** Null when there is none, or none that can be read. */
export async function loadOnboardingState(): Promise<OnboardingState | null> {
  try {
    const text = await keyValueStore.get(STORAGE_KEYS.ONBOARDING_STATE);
    return text ? JSON.parse(text) : null;
  } catch (error) {
    logger.error('[onboardingStorage] Failed to load onboarding state:', error);
    return null;
  }
}
