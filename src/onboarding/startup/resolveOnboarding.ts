import { isNetworkError, isServerTrouble, isUnauthorized } from '@/api/failures';
import { isOnlineState } from '@/core/isOnlineState';
import { wait } from '@/core/timeLimit';
import { network } from '@/platform/network';

import { getOnboardingStatus } from '../server/calls';
import { getSyncQueue, loadOnboardingState } from '../state/onboardingStorage';
import { summaryOf } from '../sync/syncItems';
import type { OnboardingState, OnboardingStatus } from '../types';

const STATUS_ATTEMPTS = 3;
const STATUS_RETRY_DELAY_MS = 2000;
/** For a player who has finished, as the device knows: the server could only confirm it. */
const CONFIRMATION_WAIT_MS = 3000;

/** Whose record of the onboarding counts. */
export type OnboardingResolutionSource = 'none' | 'local' | 'backend';

export interface Resolution {
  resolutionSource: OnboardingResolutionSource;
  /** By the record that counts. */
  isComplete: boolean;
  /** When the server could be asked, and answered in time. */
  backendStatus: OnboardingStatus | null;
}

/**
 * Without an answer of the server the device decides alone. Fails when the server refuses to tell, and
 * when neither knows: a finished player on a new phone would overwrite what they once said.
 */
export async function resolveOnboarding(): Promise<Resolution> {
  // Read first: a report that leaves while the server answers may be missing from that answer.
  const queue = summaryOf(await getSyncQueue());
  const saved = await loadOnboardingState();
  const hasFinished = saved?.isComplete === true && !queue.isCompletionRefused;
  const status = (await isNetworkThere()) ? await fetchStatus(hasFinished) : null;
  const resolutionSource = resolveOnboardingConflict(saved, status, queue);
  if (resolutionSource === 'none') {
    throw new Error('Neither the server nor the device knows of the onboarding');
  }
  const isComplete = resolutionSource === 'local' ? saved?.isComplete : status?.is_complete;
  return { resolutionSource, isComplete: isComplete ?? false, backendStatus: status };
}

function resolveOnboardingConflict(
  saved: OnboardingState | null,
  status: OnboardingStatus | null,
  { pendingSync, isCompletionRefused }: ReturnType<typeof summaryOf>,
): OnboardingResolutionSource {
  if (!status) return saved && (saved.isComplete || stepsDone(saved) > 0) ? 'local' : 'none';
  if (!saved || status.is_complete) return 'backend';
  if (saved.isComplete) return isCompletionRefused ? 'backend' : 'local';
  // The rest is still on its way to the server: nobody has to say anything twice.
  if (pendingSync) return 'local';
  const knownSteps = status.step_details?.filter(({ completed_at }) => completed_at !== null);
  return stepsDone(saved) > (knownSteps?.length ?? 0) ? 'local' : 'backend';
}

const stepsDone = ({ stepTimings }: OnboardingState) =>
  stepTimings.filter(({ completedAt }) => completedAt !== null).length;

async function isNetworkThere(): Promise<boolean> {
  try {
    return isOnlineState(await network.getState());
  } catch {
    return true;
  }
}

function fetchStatus(hasFinished: boolean): Promise<OnboardingStatus | null> {
  const answer = fetchStatusWithRetry();
  if (!hasFinished) return answer;
  return Promise.race([answer, wait(CONFIRMATION_WAIT_MS).then(() => null)]);
}

/** Null when no answer came. A 401 is none: the session may be kept, until a refresh gets through. */
async function fetchStatusWithRetry(attempt = 1): Promise<OnboardingStatus | null> {
  try {
    return await getOnboardingStatus();
  } catch (failure) {
    if (isNetworkError(failure) || isUnauthorized(failure)) return null;
    if (!isServerTrouble(failure) || attempt === STATUS_ATTEMPTS) throw failure;
  }
  await wait(STATUS_RETRY_DELAY_MS);
  return fetchStatusWithRetry(attempt + 1);
}
