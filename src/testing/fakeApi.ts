import { CONFIG } from '@/api/config';
import { StorageService } from '@/api/storage';
import { TokenRefreshService } from '@/api/tokenRefresh';

import { fakeNetwork } from './fakeNetwork';

export interface Asked {
  /** "GET /api/matches/7" */
  call: string;
  query: Record<string, string>;
  /** Undefined unless it was JSON. */
  body?: Record<string, unknown>;
  /** The parts of a multipart form, in order. Undefined unless it was one. */
  form?: Record<string, string>;
  headers: Headers;
}

/** A `Response` goes out as it is, anything else as JSON. */
type Reply = Response | object;
type Answer = ((asked: Asked) => Reply | Promise<Reply>) | Reply;

/** By method and path, where `*` stands for one step: `{ 'GET /api/matches/*': { id: 7 } }`. */
type Routes = Record<`${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'} /${string}`, Answer>;

/** The server behind the real API client, for a player with a token. It answers 404 to the rest. */
export function fakeApi(routes: Routes = {}) {
  let answers = Object.entries(routes);
  const asked: Asked[] = [];
  // What the last test left undone, an unanswered dialog say, ends with its session.
  StorageService.renewSessionSignal();
  jest.spyOn(TokenRefreshService, 'getValidAccessToken').mockResolvedValue('token');
  fakeNetwork({
    [CONFIG.API_BASE_URL]: async (request) => {
      const question = await read(request);
      asked.push(question);
      const answer = answers.find(([route]) => fits(route, question.call))?.[1] ?? refusal(404);
      const reply: Reply = typeof answer === 'function' ? await answer(question) : answer;
      return reply instanceof Response ? reply.clone() : Response.json(reply);
    },
  });
  return {
    /** In order. */
    asked,
    calls: () => asked.map(({ call }) => call),
    askedFor: (route: keyof Routes) => asked.filter(({ call }) => fits(route, call)),
    /** From now on these come first. */
    answer(more: Routes): void {
      answers = [...Object.entries(more), ...answers];
    },
  };
}

export type FakeApi = ReturnType<typeof fakeApi>;

export const refusal = (status: number, body: object = {}, headers?: Record<string, string>) =>
  Response.json(body, { status, headers });

/** A reply that waits for the test: `api.answer({ 'GET /x': late.reply })`, then `late.send({})`. */
export function lateReply() {
  let send = (_reply: Reply) => {};
  const reply = new Promise<Reply>((resolve) => (send = resolve));
  return { reply: () => reply, send };
}

async function read(request: Request): Promise<Asked> {
  const { pathname, searchParams } = new URL(request.url);
  const type = request.headers.get('Content-Type') ?? '';
  const text = await request.text();
  return {
    call: `${request.method} ${pathname}`,
    query: Object.fromEntries(searchParams),
    body: text && type.includes('json') ? JSON.parse(text) : undefined,
    form: type.includes('multipart') ? partsOf(text) : undefined,
    headers: request.headers,
  };
}

function partsOf(form: string): Record<string, string> {
  const parts = form.matchAll(/ name="(\w+)"[^]*?\r\n\r\n([^]*?)\r\n--/g);
  return Object.fromEntries([...parts].map(([, name, value]) => [name, value]));
}

function fits(route: string, call: string): boolean {
  const [wanted, steps] = [route.split('/'), call.split('/')];
  return (
    wanted.length === steps.length && wanted.every((step, at) => step === '*' || step === steps[at])
  );
}
