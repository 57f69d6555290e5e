import { gunzipSync } from 'node:zlib';

import { AxiosError } from 'axios';

import { pass } from '@/testing/clock';
import { fakeNetwork, pathsOf, silence } from '@/testing/fakeNetwork';

import { AuthEventEmitter } from '../authEvents';
import { Failover } from '../failover';
import type { ApiError } from '../types';

import { ApiClient } from './apiClient';
import type { ClientSession } from './session.types';

const SERVER = 'https://a.test';
const FALLBACK = 'https://b.test';

/** A session whose token the server takes for good until the test says otherwise. */
function fakeSession(changes: Partial<ClientSession> = {}): ClientSession {
  const { signal } = new AbortController();
  return {
    getValidAccessToken: async () => 'token-1',
    renewAccessToken: async () => 'token-2',
    allowsGzip: async () => false,
    getAbortSignal: () => signal,
    endForGoneAccount: async () => {},
    ...changes,
  };
}

function startClient(changes?: Partial<ClientSession>, fallbacks: string[] = []) {
  return new ApiClient(fakeSession(changes), new Failover(SERVER, fallbacks));
}

const tokenOf = (request: Request) => request.headers.get('Authorization');
const unauthorized = () => Response.json({ detail: 'Expired' }, { status: 401 });

beforeEach(() => jest.useFakeTimers());

describe('a refused token', () => {
  /** A session that refreshes only when told, and a server that takes only the new token. */
  function startWithExpiredToken() {
    let token = 'token-1';
    let finishRefresh: { succeed: () => void; fail: (error: Error) => void };
    const renewAccessToken = jest.fn(
      () =>
        new Promise<string>((resolve, reject) => {
          finishRefresh = { succeed: () => resolve((token = 'token-2')), fail: reject };
        }),
    );
    const client = startClient({ renewAccessToken, getValidAccessToken: async () => token });
    const requests = fakeNetwork({
      [SERVER]: (request) =>
        tokenOf(request) === 'Bearer token-2'
          ? Response.json(new URL(request.url).pathname)
          : unauthorized(),
    });
    return { client, requests, renewAccessToken, finishRefresh: () => finishRefresh };
  }

  test('is refreshed once for all; the waiting requests go first, the one that started it last', async () => {
    const { client, requests, renewAccessToken, finishRefresh } = startWithExpiredToken();
    const replies = Promise.all(['/1', '/2', '/3'].map((path) => client.get(path)));
    await pass(0);
    expect(renewAccessToken).toHaveBeenCalledTimes(1);

    finishRefresh().succeed();
    expect(await replies).toEqual(['/1', '/2', '/3']);
    expect(pathsOf(requests)).toEqual(['/1', '/2', '/3', '/2', '/3', '/1']);
    expect(renewAccessToken).toHaveBeenCalledTimes(1);
  });

  test('fails every request when the refresh fails, and the next 401 starts afresh', async () => {
    expectConsoleError(/Reactive token refresh failed:/);
    const { client, renewAccessToken, finishRefresh } = startWithExpiredToken();
    const failures = Promise.allSettled(['/1', '/2'].map((path) => client.get(path)));
    await pass(0);
    const reason = new Error('No answer');
    finishRefresh().fail(reason);
    expect(await failures).toEqual(Array(2).fill({ status: 'rejected', reason }));

    const next = client.get('/3');
    await pass(0);
    expect(renewAccessToken).toHaveBeenCalledTimes(2);
    finishRefresh().succeed();
    expect(await next).toBe('/3');
  });

  test('is not refreshed twice for one request', async () => {
    const renewAccessToken = jest.fn(async () => 'token-2');
    fakeNetwork({ [SERVER]: unauthorized });
    await expect(startClient({ renewAccessToken }).get('/1')).rejects.toEqual({
      status: 401,
      detail: 'Expired',
    });
    expect(renewAccessToken).toHaveBeenCalledTimes(1);
  });

  test('does not carry a request over into the next session', async () => {
    const first = new AbortController();
    let signal = first.signal;
    let finishRefresh = (_token: string) => {};
    const refreshed = new Promise<string>((resolve) => (finishRefresh = resolve));
    const client = startClient({ getAbortSignal: () => signal, renewAccessToken: () => refreshed });
    const requests = fakeNetwork({ [SERVER]: unauthorized });
    const sent = client.post('/message', { content: 'Hi' });
    const failure = expect(sent).rejects.toMatchObject({ detail: expect.any(String) });
    await pass(0);

    first.abort();
    signal = new AbortController().signal;
    finishRefresh('token-of-somebody-else');
    await failure;
    expect(requests).toHaveLength(1);
  });

  test('of the next session does not wait for the refresh of the last one', async () => {
    let session = new AbortController();
    const renewAccessToken = jest.fn(async () => 'token-2').mockImplementationOnce(silence);
    const client = startClient({
      getAbortSignal: () => session.signal,
      getValidAccessToken: async () => null,
      renewAccessToken,
    });
    fakeNetwork({
      [SERVER]: (request) => (tokenOf(request) ? Response.json('ok') : unauthorized()),
    });
    void client.get('/anna');
    await pass(0);
    session.abort();
    session = new AbortController();
    const heard = jest.fn();
    void client.get('/ben').then(heard);
    await pass(0);
    expect(heard).toHaveBeenCalledWith('ok');
  });
});

describe('a server that can not be reached', () => {
  test('is replaced by another one, to which the request goes once more', async () => {
    const health = () => Response.json({});
    const requests = fakeNetwork({
      [FALLBACK]: async (request) =>
        request.url.endsWith('/health') ? health() : Response.json(await request.json()),
    });
    const client = startClient({}, [FALLBACK]);
    expect(await client.post(`${SERVER}/echo`, { a: 'é' })).toEqual({ a: 'é' });

    // And back, when the fallback is gone in its turn.
    const later = fakeNetwork({ [SERVER]: health });
    expect(await client.get(`${SERVER}/x`)).toEqual({});
    expect(requests.at(-1)!.url).toBe(`${FALLBACK}/echo`);
    expect(later.at(-1)!.url).toBe(`${SERVER}/x`);
  });

  test('fails the request when no other is there', async () => {
    fakeNetwork({});
    await expect(startClient({}, [FALLBACK]).get('/x')).rejects.toEqual({
      status: 0,
      isTimeout: false,
      detail: 'Network error. Check your connection and try again.',
    });
  });

  test('is not looked for after a time-out', async () => {
    const requests = fakeNetwork({ [SERVER]: silence, [FALLBACK]: () => Response.json({}) });
    const failure = expect(startClient({}, [FALLBACK]).get('/x', 5000)).rejects.toEqual({
      status: 0,
      isTimeout: true,
      detail: 'Request timed out. Please try again.',
    });
    await pass(5000);
    await failure;
    expect(requests).toHaveLength(1);
  });
});

test('a time-out that a phone calls a network error is one all the same', async () => {
  const probes = fakeNetwork({ [FALLBACK]: () => Response.json({}) });
  const request = startClient({}, [FALLBACK]).request({
    url: '/x',
    adapter: (config) => {
      throw new AxiosError('Network Error', 'ERR_NETWORK', config, { responseText: 'timeout' });
    },
  });
  await expect(request).rejects.toMatchObject({ status: 0, isTimeout: true });
  expect(probes).toEqual([]);
});

const GENERIC = 'Something went wrong. Please try again.';
const UNAVAILABLE = 'The service is temporarily unavailable. Please try again.';

test.each([
  [400, { detail: 'Too short', code: 'SHORT' }, { detail: 'Too short', code: 'SHORT' }],
  [
    402,
    { title: 'No', detail: { message: 'Too few gems', code: 'GEMS', cost: 5 } },
    { title: 'No', detail: 'Too few gems', message: 'Too few gems', code: 'GEMS', cost: 5 },
  ],
  [400, { error: 'Bad' }, { detail: 'Bad', error: 'Bad' }],
  [400, {}, { detail: 'An error occurred' }],
  [400, { detail: '  ' }, { detail: GENERIC }],
  [400, ['Bad'], { detail: GENERIC }],
  [503, { detail: 'asyncpg pool' }, { detail: UNAVAILABLE }],
])('status %i with body %j becomes an ApiError', async (status, body, expected) => {
  fakeNetwork({ [SERVER]: () => Response.json(body, { status }) });
  await expect(startClient().get('/x')).rejects.toEqual({ status, ...expected });
});

test.each([
  ['30', 30],
  ['-1', undefined],
  ['Wed, 21 Oct 2026 07:28:00 GMT', undefined],
])('a limit with "Retry-After: %s" tells %p seconds', async (header, seconds) => {
  const headers = { 'Retry-After': header };
  fakeNetwork({ [SERVER]: () => Response.json({ detail: 'Slow down' }, { status: 429, headers }) });
  const failure = await startClient()
    .get<never>('/x')
    .catch((error: ApiError) => error);
  expect(failure.retry_after).toBe(seconds);
});

test('upgrades, maintenance, lost calls and a deleted account are announced', async () => {
  const heard: string[] = [];
  const unsubscribe = [
    AuthEventEmitter.onUpgradeRequired((message) => heard.push(message)),
    AuthEventEmitter.onMaintenanceRequired(() => heard.push('maintenance')),
    AuthEventEmitter.onCallLost(() => heard.push('lost')),
  ];
  const client = startClient({ endForGoneAccount: async () => void heard.push('gone') });
  const replies = [
    Response.json({ detail: 'Version 2 is needed' }, { status: 426 }),
    Response.json({}, { status: 426 }),
    new Response('<html>Bad gateway</html>', { status: 502 }),
    Response.json({ code: 'USER_NOT_FOUND' }, { status: 404 }),
    Response.json({ code: 'MATCH_NOT_FOUND' }, { status: 404 }),
  ];
  for (const reply of replies) {
    fakeNetwork({ [SERVER]: () => reply });
    await expect(client.get('/x')).rejects.toBeDefined();
  }
  fakeNetwork({});
  await expect(client.get('/x')).rejects.toBeDefined();
  await expect(client.request({ url: '/x', signal: AbortSignal.abort() })).rejects.toBeDefined();
  unsubscribe.forEach((stop) => stop());
  expect(heard).toEqual([
    'Version 2 is needed',
    'Please update Tamberlyne to continue.',
    'maintenance',
    'lost',
    'gone',
    'lost',
  ]);
});

test("a proxy's page in the server's place is a lost call, an answer without a body is none", async () => {
  const lost = jest.fn();
  const unsubscribe = AuthEventEmitter.onCallLost(lost);
  const headers = { 'Content-Type': 'text/html; charset=utf-8', ETag: 'page' };
  let answer = () => new Response('<html>Please sign in</html>', { headers });
  const requests = fakeNetwork({ [SERVER]: () => answer() });
  const client = startClient();
  const read = () => client.conditionalGet('/x', 'key');
  await expect(read()).rejects.toMatchObject({ status: 0, isTimeout: false });
  expect(lost).toHaveBeenCalledTimes(1);

  answer = () => new Response('', { headers });
  expect(await read()).toEqual({ data: '', notModified: false });
  expect(requests[1]!.headers.has('If-None-Match')).toBe(false);
  answer = () => new Response(null, { status: 204 });
  expect(await client.post('/x')).toBe('');
  unsubscribe();
  expect(lost).toHaveBeenCalledTimes(1);
});

test('every request says who asks, unless the caller said it', async () => {
  const requests = fakeNetwork({ [SERVER]: () => Response.json({}) });
  const client = startClient();
  await client.get('/x');
  await client.request({ url: '/x', headers: { 'X-Language': 'fr', Authorization: 'mine' } });
  const headers = requests.map((request) => Object.fromEntries(request.headers));
  expect(headers[0]).toMatchObject({
    authorization: 'Bearer token-1',
    'x-platform': 'android',
    'x-language': 'en',
  });
  expect(headers[1]).toMatchObject({ authorization: 'Bearer token-1', 'x-language': 'fr' });
});

test('signing out cancels what is under way, and so does the caller', async () => {
  fakeNetwork({ [SERVER]: silence });
  const session = new AbortController();
  const caller = new AbortController();
  const client = startClient({ getAbortSignal: () => session.signal });
  const results = Promise.allSettled([
    client.request({ url: '/suggest', signal: caller.signal }),
    client.get('/x'),
  ]);
  await pass(0);
  caller.abort();
  await pass(0);
  session.abort();
  const reason = expect.objectContaining({ status: 0, isTimeout: false });
  expect(await results).toEqual(Array(2).fill({ status: 'rejected', reason }));
});

describe('large bodies', () => {
  // {"text":"…"} takes 11 bytes around the text.
  const bodyOf = (bytes: number) => ({ text: 'é'.repeat(2) + 'x'.repeat(bytes - 15) });

  test.each([
    ['500 bytes go compressed', bodyOf(500), true, 'gzip'],
    ['499 bytes go as they are', bodyOf(499), true, null],
    ['the server must allow it', bodyOf(500), false, null],
  ])('%s', async (_, body, allowed, encoding) => {
    const requests = fakeNetwork({ [SERVER]: () => Response.json({}) });
    await startClient({ allowsGzip: async () => allowed }).post('/x', body);
    const sent = Buffer.from(await requests[0]!.arrayBuffer());
    expect(requests[0]!.headers.get('Content-Encoding')).toBe(encoding);
    expect(JSON.parse((encoding ? gunzipSync(sent) : sent).toString())).toEqual(body);
  });

  test('go as they are with a deletion', async () => {
    const requests = fakeNetwork({ [SERVER]: () => Response.json({}) });
    const client = startClient({ allowsGzip: async () => true });
    await client.request({ method: 'delete', url: '/x', data: bodyOf(600) });
    expect(await requests[0]!.json()).toEqual(bodyOf(600));
  });

  test('stay compressed once when they are sent again', async () => {
    const requests = fakeNetwork({
      [SERVER]: (request) =>
        tokenOf(request) === 'Bearer token-2' ? Response.json({}) : unauthorized(),
    });
    let token = 'token-1';
    await startClient({
      allowsGzip: async () => true,
      getValidAccessToken: async () => token,
      renewAccessToken: async () => (token = 'token-2'),
    }).post('/x', bodyOf(600));
    const sent = Buffer.from(await requests[1]!.arrayBuffer());
    expect(JSON.parse(gunzipSync(sent).toString())).toEqual(bodyOf(600));
  });
});

describe('conditional reads', () => {
  /** The tag of every body is its path and query. */
  function startServer(bodies: Record<string, string>) {
    return fakeNetwork({
      [SERVER]: (request) => {
        const etag = request.url.replace(SERVER, '');
        return request.headers.get('If-None-Match') === etag
          ? new Response(null, { status: 304 })
          : Response.json(bodies[etag], { headers: { ETag: etag } });
      },
    });
  }
  const knownTags = (requests: Request[]) =>
    requests.map((request) => request.headers.get('If-None-Match'));

  test('hand out the kept body when nothing changed, until the session ends', async () => {
    const requests = startServer({ '/x?a=1': 'whole' });
    const client = startClient();
    const read = () => client.conditionalGet('/x', 'key', { params: { a: 1 } });
    expect(await read()).toEqual({ data: 'whole', notModified: false });
    expect(await read()).toEqual({ data: 'whole', notModified: true });
    client.clearConditionalCache();
    expect(await read()).toEqual({ data: 'whole', notModified: false });
    expect(knownTags(requests)).toEqual([null, '/x?a=1', null]);
  });

  test('never take what was new at some time for the whole', async () => {
    const requests = startServer({ '/x?since=1': 'news', '/x?a=1': 'whole' });
    const client = startClient();
    await client.conditionalGet('/x', 'key', { params: { since: 1 }, isIncrement: true });
    const plain = await client.conditionalGet('/x', 'key', { params: { a: 1 } });
    expect(plain).toEqual({ data: 'whole', notModified: false });
    expect(knownTags(requests)).toEqual([null, null]);
  });

  test('keep fifty bodies, those used last', async () => {
    const requests = startServer({ '/x': 'x' });
    const client = startClient();
    const read = (key: number) => client.conditionalGet('/x', String(key));
    for (let key = 0; key < 50; key++) await read(key);
    await read(0);
    await read(50);
    requests.length = 0;
    await read(0);
    await read(1);
    expect(knownTags(requests)).toEqual(['/x', null]);
  });
});
