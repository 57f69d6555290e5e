import { useNavigation, useRoute } from '@react-navigation/native';

import { impactLight } from '@/ui/haptics';
import { useBusy } from '@/ui/useBusy';

import { useStepSubmission } from '../sync/useStepSubmission';
import type { OnboardingData, OnboardingStep } from '../types';

import type { OnboardingNavigation, OnboardingRoutes } from './routes';

/** Hands a step's answer over and opens the next step. */
export function useStepContinue(step: OnboardingStep, next: keyof OnboardingRoutes) {
  const navigation = useNavigation<OnboardingNavigation>();
  const submitStep = useStepSubmission(step, `[${useRoute().name}Screen]`);
  const { run } = useBusy();

  return (data: object, answers?: Partial<OnboardingData>) =>
    run(async () => {
      // The button can be pressed again while its screen is leaving.
      if (!navigation.isFocused()) return;
      await impactLight();
      if (await submitStep(data, answers)) navigation.navigate(next);
    });
}
