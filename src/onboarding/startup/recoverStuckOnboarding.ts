import { isBadRequest, isConflict } from '@/api/failures';
import { logger } from '@/core/logger';

import { completeOnboarding, getOnboardingStatus } from '../server/calls';
import { loadOnboardingState } from '../state/onboardingStorage';
import { sessionQueue } from '../sync/useOnboardingSync';
import type { OnboardingCompletionRequest, OnboardingState, OnboardingStatus } from '../types';

import { mapInterestedInToGenders } from './mapInterestedInToGenders';

export type OnboardingRecoveryResult = 'not_needed' | 'failed' | 'insufficient_data' | 'recovered';

/**
 * Sends what the server has missed, and the completion of an onboarding that never reached it. Asks
 * for the status unless the caller has just read it.
 */
export async function recoverStuckOnboarding(
  knownStatus: OnboardingStatus | null = null,
): Promise<OnboardingRecoveryResult> {
  const queue = sessionQueue();
  await queue.manualRetry();
  const saved = await loadOnboardingState();
  // While the last step waits for the server, the player may still go back.
  if (!saved?.isComplete || queue.isAwaited || queue.get().hasCompletedLate) return 'not_needed';
  // What the queue holds it sends itself, in the words of the newest edit.
  const { isCompletionRefused, failedItems } = queue.get();
  if (isCompletionRefused || failedItems.some(({ type }) => type === 'complete')) return 'failed';

  const status = knownStatus ?? (await getOnboardingStatus().catch(logFailure));
  if (!status || queue.isClosed) return 'failed';
  if (status.is_complete) return 'not_needed';
  const request = completionFrom(saved, status);
  if (!request) return 'insufficient_data';
  try {
    await completeOnboarding(request);
  } catch (failure) {
    if (isConflict(failure)) return 'recovered';
    if (isBadRequest(failure)) await queue.noteRefusal(request);
    logFailure(failure);
    return 'failed';
  }
  return 'recovered';
}

const logFailure = (failure: unknown) => logger.warn('[onboardingRecovery] Failed:', failure);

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
