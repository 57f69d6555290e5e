import {
  isBadRequest,
  isConflict,
  isNetworkError,
  isRateLimited,
  isUnauthorized,
} from '@/api/failures';
import { logger } from '@/core/logger';

import { DEFAULT_RATE_LIMIT_RETRY_SECONDS } from '../constants';
import { isValidationError, type OnboardingApiError } from '../server/errors';
import type { SyncQueue } from '../sync/SyncQueue';
import type { OnboardingCompletionRequest, OnboardingReport } from '../types';

/** How the server took what the profile screen waited for. */
export type Outcome =
  | { type: 'accepted' | 'alreadyComplete' }
  /** The queue goes on trying; the user needn't wait. */
  | { type: 'queued' }
  | { type: 'refused'; why?: string }
  | { type: 'rateLimited'; seconds: number }
  | { type: 'sessionExpired' }
  /** The user has signed out or gone back meanwhile. */
  | { type: 'obsolete' };

/** The player goes on as if nothing had happened, so only the log tells of these. */
const UNSEEN_FAILURES: Record<OnboardingReport['type'], { [type in Outcome['type']]?: string }> = {
  step: {
    refused: '[ProfileScreen] PATCH 400 error, proceeding to completion:',
    queued: '[ProfileScreen] PATCH error, queuing:',
  },
  complete: { queued: '[ProfileScreen] Unknown error, queuing and proceeding:' },
};

/** The profile is no condition for going on: a refused one is dropped, a skipped one tried again. */
export const reportProfile = (queue: SyncQueue, data: object, skipped: boolean, isSkip: boolean) =>
  tellServer(queue, { type: 'step', step: 'profile', data, skipped }, (failure) =>
    isBadRequest(failure) && !isSkip ? { type: 'refused' } : null,
  );

export function completeAtServer(queue: SyncQueue, request: OnboardingCompletionRequest) {
  // A refusal without reasons may be a slip of the server's, but not time and again.
  const isRefusal = queue.get().isCompletionRefused ? isBadRequest : isValidationError;
  return tellServer(queue, { type: 'complete', data: request }, (failure) => {
    if (isConflict(failure)) return { type: 'alreadyComplete' };
    if (!isRefusal(failure)) return null;
    const why = failure.errors && (Object.values(failure.errors).join('. ') || failure.detail);
    return { type: 'refused', why };
  });
}

async function tellServer(
  queue: SyncQueue,
  report: OnboardingReport,
  finalAnswer: (failure: OnboardingApiError) => Outcome | null,
): Promise<Outcome> {
  const outcomeOf = (failure: OnboardingApiError): Outcome => {
    if (isRateLimited(failure)) {
      const seconds = failure.retryAfter ?? DEFAULT_RATE_LIMIT_RETRY_SECONDS;
      return { type: 'rateLimited', seconds };
    }
    if (isUnauthorized(failure)) return { type: 'sessionExpired' };
    return finalAnswer(failure) ?? { type: 'queued' };
  };
  if (!queue.get().isOnline) {
    // Until the app closes, a report that can't be stored is in good hands too.
    await queue.add(report).catch((error) => logger.error('[ProfileScreen] Not stored:', error));
    return { type: 'queued' };
  }
  const failure = await queue.sendNow(report, (why) => outcomeOf(why).type === 'queued');
  if (queue.isClosed) return { type: 'obsolete' };
  if (!failure) return { type: 'accepted' };
  const outcome = outcomeOf(failure);
  const unseen = UNSEEN_FAILURES[report.type][outcome.type];
  // The status alone: the server's reasons may quote what the player wrote.
  if (unseen && !isNetworkError(failure)) logger.error(unseen, failure.status);
  return outcome;
}
