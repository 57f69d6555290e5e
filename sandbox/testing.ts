import type { FastifyInstance } from 'fastify';

import { buildServer } from './server';

export interface Session {
  access_token: string;
  refresh_token: string;
  active_persona_id: number;
}

let server: FastifyInstance;
export let origin: string;

/** At the top of a test file: each of its tests talks to a server of its own. */
export function serveEachTest(): void {
  beforeEach(async () => {
    server = buildServer();
    origin = await server.listen({ port: 0 });
  });

  afterEach(() => server.close());
}

export async function call<Body = unknown>(
  method: string,
  path: string,
  { body, token, headers }: { body?: object; token?: string; headers?: HeadersInit } = {},
) {
  const response = await fetch(origin + path, {
    method,
    headers: {
      ...(body && { 'Content-Type': 'application/json' }),
      ...(token && { Authorization: `Bearer ${token}` }),
      ...headers,
    },
    body: body && JSON.stringify(body),
  });
  const text = await response.text();
  return {
    status: response.status,
    headers: response.headers,
    body: (text ? JSON.parse(text) : null) as Body,
  };
}

export async function signIn(email: string): Promise<Session> {
  const google = await call<{ id_token: string }>('POST', '/sandbox/google/id-token', {
    body: { email },
  });
  return (await call<Session>('POST', '/api/auth/google/signin', { body: google.body })).body;
}

export const moveClock = (seconds: number) =>
  call('POST', '/sandbox/clock', { body: { advance_seconds: seconds } });
