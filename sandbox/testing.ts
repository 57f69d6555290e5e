/*
 * Gives tests a sandbox server over real HTTP and short ways to act on it. The server started
 * before a test leaves its address in origin, which call puts before the path of its request, so
 * nothing here works until serveEachTest has been set up. The other helpers build on call: signIn
 * trades an email for a session, asSam sends a signed-in request, and chatWith ties one match to
 * the switches that steer it.
 */
import type { FastifyInstance } from 'fastify';

import type { ChatSummary, MessagePage, SendMessageResponse } from '@/chat/types';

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
    // Port 0 lets the system pick a free one, so the address is known only once the server
    // listens.
    origin = await server.listen({ port: 0 });
  });

  afterEach(() => server.close());
}

export async function call<Body = unknown>(
  method: string,
  path: string,
  { body, token, headers }: { body?: object; token?: string; headers?: HeadersInit } = {},
) {
  // A form goes to fetch as it is and without a Content-Type, since fetch has to write the
  // multipart boundary into that header itself.
  const isForm = body instanceof FormData;
  const response = await fetch(origin + path, {
    method,
    headers: {
      ...(body && !isForm && { 'Content-Type': 'application/json' }),
      ...(token && { Authorization: `Bearer ${token}` }),
      ...headers,
    },
    body: isForm ? body : body && JSON.stringify(body),
  });
  const text = await response.text();
  // An empty reply becomes null; any other text must be JSON, or the call throws.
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

export const SAM = 'sam@example.com';

export const setGems = (gems: number) =>
  call('PATCH', `/sandbox/players/${SAM}`, { body: { gems } });

/** Signs in for every call, since a moved clock outruns a token. */
export async function asSam<Body>(
  method: string,
  path: string,
  body?: object,
  headers?: HeadersInit,
) {
  return call<Body>(method, path, { body, headers, token: (await signIn(SAM)).access_token });
}

/** Sam's chat with a character, through the API and its switches. */
export async function chatWith(character: string) {
  const summary = async () =>
    (await asSam<{ chats: ChatSummary[] }>('GET', '/api/matches')).body.chats.find(
      ({ character_id }) => character_id === character,
    );
  // Looked up once, so the match must exist before chatWith is called; summary asks the server
  // again each time.
  const path = `/api/matches/${(await summary())?.match_id}`;
  const switches = `/sandbox/players/${SAM}/matches/${character}`;
  const post = <Body>(tail: string, body?: object, headers?: HeadersInit) =>
    asSam<Body>('POST', path + tail, body, headers);
  return {
    path,
    summary,
    post,
    say: async (content: string, last_seen_message_id?: number) =>
      (await post<SendMessageResponse>('/chat/send', { content, last_seen_message_id })).body,
    read: async (query = '') =>
      (await asSam<MessagePage>('GET', `${path}/chat/messages?${query}`)).body,
    set: (body: object) => call('PATCH', switches, { body }),
    write: (body: object) => call('POST', `${switches}/write`, { body }),
    invite: (body: object) => call('POST', `${switches}/date`, { body }),
  };
}
