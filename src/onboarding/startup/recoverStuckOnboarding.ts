import { isConflict } from '@/api/failures';
import { logger } from '@/core/logger';

import { completeOnboarding, getOnboardingStatus } from '../server/calls';
import { loadOnboardingState } from '../state/onboardingStorage';
import { sessionQueue } from '../sync/sessionQueue';
import type { OnboardingCompletionRequest, OnboardingState, OnboardingStatus } from '../types';

import { mapInterestedInToGenders } from './mapInterestedInToGenders';

export type OnboardingRecoveryResult = 'not_needed' | 'failed' | 'insufficient_data' | 'recovered';

/** Sends what the server has missed, and the completion of an onboarding that never reached it. */
export async function recoverStuckOnboarding(): Promise<OnboardingRecoveryResult> {
  const queue = sessionQueue();
  await queue.manualRetry();
  const saved = await loadOnboardingState();
  if (!saved?.isComplete) return 'not_needed';
  try {
    const status = await getOnboardingStatus();
    if (status.is_complete) return 'not_needed';
    const request = completionFrom(saved, status);
    if (!request) return 'insufficient_data';
    if (queue.isClosed) return 'failed';
    await completeOnboarding(request);
  } catch (error) {
    if (!isConflict(error)) {
      logger.warn('[onboardingRecovery] Failed, will retry later:', error);
      return 'failed';
    }
  }
  return 'recovered';
}

/** What one side lacks the other may know. */
function completionFrom(
  { data: saved }: OnboardingState,
  { data: known }: OnboardingStatus,
): OnboardingCompletionRequest | null {
  const name = saved.name ?? known.name;
  const gender = saved.gender ?? known.gender;
  const interested_genders = saved.interestedIn
    ? mapInterestedInToGenders(saved.interestedIn, gender ?? null)
    : known.interested_genders;
  if (!name || !gender || interested_genders.length === 0) return null;
  const zodiac_sign = saved.zodiacSign ?? known.zodiac_sign ?? null;
  return { name, gender, interested_genders, zodiac_sign, tropes: [], platform: 'android' };
}
