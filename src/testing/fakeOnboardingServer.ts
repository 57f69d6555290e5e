import { TokenRefreshService } from '@/api/tokenRefresh';
import { INITIAL_GEMS } from '@/onboarding/constants';

import { fakeApi, type Asked } from './fakeApi';

/** What a test lets the server say: a status, or a status and a body, with headers for a 429. */
export type Reply = number | [status: number, body: object, headers?: Record<string, string>];

export interface Told {
  /** "step/name", "complete" or "status", and of a persona's update the whole call. */
  what: string;
  body: Record<string, unknown>;
  /** Milliseconds since the server started. */
  at: number;
}

/** Returns what it is told of the onboarding, in order. A completion fills the wallet. */
export function fakeOnboardingServer(
  answer: (what: string) => Reply | Promise<Reply> = () => 200,
): Told[] {
  jest.spyOn(TokenRefreshService, 'refreshToken').mockResolvedValue({} as never);
  const told: Told[] = [];
  const start = Date.now();
  let gems = 0;

  const onboarding = async ({ call, body: sent = {} }: Asked) => {
    const what = call.replace(/.*\/api\/onboarding\//, '');
    told.push({ what, body: sent, at: Date.now() - start });
    const reply = await answer(what);
    const [status, body, headers] = typeof reply === 'number' ? [reply, {}] : reply;
    if (what === 'complete' && [200, 409].includes(status)) gems = INITIAL_GEMS;
    return Response.json(body, { status, headers });
  };

  fakeApi({
    'GET /api/onboarding/status': onboarding,
    'PATCH /api/onboarding/step/*': onboarding,
    'POST /api/onboarding/complete': onboarding,
    'POST /api/personas/*/update': onboarding,
    'GET /api/users/me/state': () => ({ gem_balance: gems }),
  });
  return told;
}
