import { usePostHogTracking } from '@/analytics/usePostHogTracking';

import { STEP_SEQUENCE } from '../constants';
import { useOnboarding } from '../OnboardingProvider';
import type { OnboardingData, OnboardingStep } from '../types';

/**
 * What every step screen does when the user continues:
 *
 *   const submitStep = useStepSubmission('name');
 *   if (await submitStep({ name }, { name })) navigation.navigate('Gender');
 *
 * Takes the answer as the server wants it, and as the device remembers it. Never fails and doesn't
 * wait for the server; false means that the answer could not be kept, so the screen stays.
 */
export function useStepSubmission(step: OnboardingStep) {
  const { stepTimings, updateData, markStepComplete } = useOnboarding();
  const { trackOnboardingStepCompleted } = usePostHogTracking();

  return async (data: object, answers: Partial<OnboardingData> = {}): Promise<boolean> => {
    if (!stepTimings.some((timing) => timing.step === step && timing.completedAt !== null)) {
      trackOnboardingStepCompleted(step, STEP_SEQUENCE.indexOf(step));
    }
    updateData(answers);
    markStepComplete(step, false, 'android', data);
    return true;
  };
}
