/*
 * Reports how far a player's onboarding has come, takes each step's answers and completes it. The
 * world's functions hold the rules and return their errors as a record. The refuse helper throws
 * when that record has entries, so a handler reaches its success reply only when it is empty.
 */
import type { Endpoints } from '../http/endpoints';
import { invalid, Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import type { Completion, StepReport } from '../world/onboarding';
import { completeOnboarding, isOnboarded, onboardingStatus, reportStep } from '../world/onboarding';

import { avatarUrl } from './personas';

/**
 * Validation fills in the defaults, so reportStep receives data, skipped and platform even when
 * the body is an empty object.
 */
const STEP_REPORT = {
  type: 'object',
  properties: {
    data: { type: 'object', default: {} },
    skipped: { type: 'boolean', default: false },
    platform: { type: 'string', default: 'android' },
  },
};

function refuse(errors: Record<string, string>): void {
  if (Object.keys(errors).length > 0) {
    throw invalid(errors);
  }
}

export const onboarding: Endpoints = (app, world) => {
  app.get('/api/onboarding/status', (request) => {
    const player = signedIn(world, request);
    return onboardingStatus(player, avatarUrl(world, request, player.persona));
  });

  app.patch<{ Params: { step: string }; Body: StepReport }>(
    '/api/onboarding/step/:step',
    { schema: { body: STEP_REPORT } },
    (request) => {
      const player = signedIn(world, request);
      refuse(reportStep(player, world.clock, request.params.step, request.body));
      return { success: true };
    },
  );

  // Only the outer shape is validated here. What the body must contain is judged by
  // completeOnboarding.
  app.post<{ Body: Completion }>(
    '/api/onboarding/complete',
    { schema: { body: { type: 'object' } } },
    (request) => {
      const player = signedIn(world, request);
      // A repeated completion stops here, before completeOnboarding can change the player again.
      if (isOnboarded(player)) {
        throw new Problem(409, 'Onboarding is already complete.', { code: 'ALREADY_COMPLETE' });
      }
      refuse(completeOnboarding(player, request.body));
      return { success: true, gem_balance: player.gems };
    },
  );
};
