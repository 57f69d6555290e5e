import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { logger } from '@/core/logger';

import { STEP_SEQUENCE } from '../constants';
import { useOnboarding } from '../OnboardingProvider';
import type { OnboardingData, OnboardingReport, OnboardingStep } from '../types';

import { useSyncQueue } from './useOnboardingSync';

/**
 * What every step screen does when the user continues:
 *
 *   const submitStep = useStepSubmission('name', '[NameScreen]');
 *   if (await submitStep({ name }, { name })) navigation.navigate('Gender');
 *
 * Takes the answer as the server wants it, and as the device remembers it. Never fails and doesn't
 * wait for the server; false means that the answer could not be kept, so the screen stays.
 */
export function useStepSubmission(step: OnboardingStep, logTag: string) {
  const queue = useSyncQueue();
  const { stepTimings, updateData, markStepComplete } = useOnboarding();
  const { trackOnboardingStepCompleted } = usePostHogTracking();

  return async (data: object, answers: Partial<OnboardingData> = {}): Promise<boolean> => {
    if (queue.isClosed) return false;
    if (!stepTimings.some((timing) => timing.step === step && timing.completedAt !== null)) {
      trackOnboardingStepCompleted(step, STEP_SEQUENCE.indexOf(step));
    }
    updateData(answers);
    markStepComplete(step, false, 'android', data);

    const report: OnboardingReport = { type: 'step', step, data, skipped: false };
    const isKept = await queue
      .add(report)
      .catch(() => queue.add(report))
      .then(
        () => true,
        (error) => {
          logger.error(`${logTag} Error:`, error);
          return false;
        },
      );
    void queue.processQueue();
    return isKept || queue.get().isOnline;
  };
}
