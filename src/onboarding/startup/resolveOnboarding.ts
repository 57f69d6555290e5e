import { isNetworkError, isServerTrouble } from '@/api/failures';
import { network } from '@/platform/network';

import { getOnboardingStatus } from '../server/calls';
import { loadOnboardingState, loadSyncQueue } from '../state/onboardingStorage';
import { isOnline } from '../sync/isOnline';
import type { OnboardingState, OnboardingStatus } from '../types';

const STATUS_ATTEMPTS = 3;
const STATUS_RETRY_DELAY_MS = 2000;

/** Whose record of the onboarding counts. */
export type OnboardingResolutionSource = 'none' | 'local' | 'backend';

export interface Resolution {
  resolutionSource: OnboardingResolutionSource;
  /** By the record that counts. */
  isComplete: boolean;
  /** When the server could be asked. */
  backendStatus: OnboardingStatus | null;
}

/** Fails when the server refuses to tell; without a network the device decides alone. */
export async function resolveOnboarding(): Promise<Resolution> {
  // Read first: the queue is sent while the server answers, which may not know of them yet.
  const hasUnsentAnswers = (await loadSyncQueue()).length > 0;
  const status = (await isNetworkThere()) ? await fetchStatus() : null;
  const saved = await loadOnboardingState();
  const resolutionSource = resolveOnboardingConflict(saved, status, hasUnsentAnswers);
  const winner = { none: null, local: saved?.isComplete, backend: status?.is_complete };
  return {
    resolutionSource,
    isComplete: winner[resolutionSource] ?? false,
    backendStatus: status,
  };
}

function resolveOnboardingConflict(
  saved: OnboardingState | null,
  status: OnboardingStatus | null,
  hasUnsentAnswers: boolean,
): OnboardingResolutionSource {
  if (!saved || !status) return saved ? 'local' : status ? 'backend' : 'none';
  if (status.is_complete) return 'backend';
  // The rest is still on its way to the server: nobody has to say anything twice.
  if (saved.isComplete || hasUnsentAnswers) return 'local';
  const savedSteps = saved.stepTimings.filter(({ completedAt }) => completedAt !== null);
  const knownSteps = status.step_details?.filter(({ completed_at }) => completed_at !== null);
  return savedSteps.length > (knownSteps?.length ?? 0) ? 'local' : 'backend';
}

async function isNetworkThere(): Promise<boolean> {
  try {
    return isOnline(await network.getState());
  } catch {
    return true;
  }
}

/** Null when no answer came. */
async function fetchStatus(attempt = 1): Promise<OnboardingStatus | null> {
  try {
    return await getOnboardingStatus();
  } catch (failure) {
    if (isNetworkError(failure)) return null;
    if (!isServerTrouble(failure) || attempt === STATUS_ATTEMPTS) throw failure;
  }
  await new Promise((resolve) => setTimeout(resolve, STATUS_RETRY_DELAY_MS));
  return fetchStatus(attempt + 1);
}
