import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';

import type {
  OnboardingCompletionRequest,
  OnboardingStatus,
  OnboardingStepRequest,
} from '../types';

import { parseApiError } from './errors';

export const getOnboardingStatus = (): Promise<OnboardingStatus> =>
  explained(APIService.get(API_ENDPOINTS.ONBOARDING.STATUS));

export const patchOnboardingStep = (
  step: string,
  data: object,
  skipped: boolean,
  platform: string,
): Promise<unknown> =>
  explained(
    APIService.patch(API_ENDPOINTS.ONBOARDING.STEP(step), {
      data,
      skipped,
      platform,
      client_timestamp: new Date().toISOString(),
    } satisfies OnboardingStepRequest),
  );

export const completeOnboarding = (request: OnboardingCompletionRequest): Promise<unknown> =>
  explained(APIService.post(API_ENDPOINTS.ONBOARDING.COMPLETE, request));

export const renamePersona = (personaId: number, name: string): Promise<unknown> =>
  explained(APIService.updatePersona(personaId, { name }));

/** These calls fail with an OnboardingApiError and nothing else. */
async function explained<Reply>(call: Promise<Reply>): Promise<Reply> {
  try {
    return await call;
  } catch (failure) {
    throw parseApiError(failure);
  }
}
