import { CONFIG } from '@/api/config';
import { TokenRefreshService } from '@/api/tokenRefresh';
import { fakeNetwork } from '@/testing/fakeNetwork';

/** What a test lets the server say: a status, or a status and a body, with headers for a 429. */
export type Reply = number | [status: number, body: object, headers?: Record<string, string>];

export interface Told {
  /** "step/name", "complete" or "status". */
  what: string;
  body: Record<string, unknown>;
  /** Milliseconds since the server started. */
  at: number;
}

/** For tests: onboarding's server behind the real API client. Returns what it is told, in order. */
export function fakeServer(answer: (what: string) => Reply | Promise<Reply> = () => 200): Told[] {
  jest.spyOn(TokenRefreshService, 'getValidAccessToken').mockResolvedValue('token');
  jest.spyOn(TokenRefreshService, 'refreshToken').mockResolvedValue({} as never);
  const told: Told[] = [];
  const start = Date.now();
  fakeNetwork({
    [CONFIG.API_BASE_URL]: async (request) => {
      const what = new URL(request.url).pathname.replace('/api/onboarding/', '');
      const text = await request.text();
      told.push({ what, body: text ? JSON.parse(text) : {}, at: Date.now() - start });
      const reply = await answer(what);
      const [status, body, headers] = typeof reply === 'number' ? [reply, {}] : reply;
      return Response.json(body, { status, headers });
    },
  });
  return told;
}
