import { INITIAL_ONBOARDING_DATA, STEP_SEQUENCE } from '../constants';
import type {
  Gender,
  InterestedIn,
  OnboardingState,
  OnboardingStatus,
  OnboardingStepTiming,
} from '../types';

interface CompletedStep {
  step: string;
  skipped: boolean;
  platform: string;
  data?: object;
  completedAt: string;
}

export const atStep = (state: OnboardingState, step: string): OnboardingState => ({
  ...state,
  currentStep: step,
  isComplete: step === 'complete',
});

/** The step after the completed one comes next, also for somebody who has gone back. */
export function withStepComplete(state: OnboardingState, completed: CompletedStep) {
  const { step, completedAt } = completed;
  const index = STEP_SEQUENCE.findIndex((name) => name === step);
  const next = index < 0 ? 'complete' : (STEP_SEQUENCE[index + 1] ?? 'complete');
  const stepTimings = record(state.stepTimings, completed).map((timing) =>
    timing.completedAt === null && timing.step === STEP_SEQUENCE[index - 1]
      ? { ...timing, completedAt }
      : timing,
  );
  return atStep({ ...state, stepTimings }, next);
}

function record(
  timings: OnboardingStepTiming[],
  { step, skipped, platform, data, completedAt }: CompletedStep,
): OnboardingStepTiming[] {
  if (!timings.some((timing) => timing.step === step)) {
    return [...timings, { step, startedAt: completedAt, completedAt, skipped, platform, data }];
  }
  return timings.map((timing) =>
    timing.step === step ? { ...timing, completedAt, skipped, data: data ?? timing.data } : timing,
  );
}

/** The server's record takes the place of ours. */
export function fromBackend(previous: OnboardingState, status: OnboardingStatus): OnboardingState {
  const { data, is_complete: isComplete } = status;
  const stepTimings = (status.step_details ?? []).map((detail) => ({
    step: detail.step,
    startedAt: detail.started_at,
    completedAt: detail.completed_at,
    skipped: detail.skipped,
    platform: detail.platform,
    data: detail.data ?? undefined,
  }));
  const welcome = stepTimings.filter(({ step }) => step === 'welcome');
  const tosAcceptedAt = welcome[0]?.data?.tos_accepted_at;
  return {
    ...previous,
    currentStep: isComplete ? 'complete' : (status.current_step ?? 'preferences'),
    personaId: status.persona_id,
    data: {
      ...INITIAL_ONBOARDING_DATA,
      interestedIn: interestOf(data.interested_genders),
      name: data.name ?? null,
      gender: data.gender ?? null,
      dateOfBirth: data.date_of_birth ?? null,
      zodiacSign: data.zodiac_sign ?? null,
      avatarUrl: data.avatar_url ?? null,
      // Kept while it is written, and sent only with the last step.
      bio: data.bio ?? previous.data.bio,
    },
    stepTimings,
    isComplete,
    tosAndAgeAccepted: welcome.some(({ completedAt }) => completedAt !== null),
    tosAcceptedAt: tosAcceptedAt ? String(tosAcceptedAt) : null,
    // Whoever has finished elsewhere has had the gift; whoever was refused has it still to come.
    gemsPopupShown: isComplete,
  };
}

function interestOf(genders: Gender[]): InterestedIn | null {
  if (genders.length > 1) return 'everyone';
  if (genders[0] === 'male') return 'men';
  return genders[0] === 'female' ? 'women' : null;
}
