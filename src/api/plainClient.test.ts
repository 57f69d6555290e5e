/*
 * Sends requests through the auth client over a fake network with a main and a fallback server,
 * and checks what the rest of the app hears. Error replies must reach the caller unchanged and may
 * set off a notice; only a request that got no reply may move to the fallback.
 */
import { pass } from '@/testing/clock';
import { fakeNetwork, silence, unreachable } from '@/testing/fakeNetwork';

import { AuthEventEmitter } from './authEvents';
import { Failover } from './failover';
import { createAuthClient } from './plainClient';

const SERVER = 'https://a.test';
const FALLBACK = 'https://b.test';

const startClient = () => createAuthClient(new Failover(SERVER, [FALLBACK]));

beforeEach(() => jest.useFakeTimers());

// The last column lists the notices in order. A 426 whose `detail` is no string falls back to the
// stock text, and a 503 of the health probe stays silent where the same status of a refresh
// announces maintenance.
test.each([
  [426, '/refresh', { detail: 'Version 2 is needed' }, ['Version 2 is needed']],
  [426, '/refresh', { detail: {} }, ['Please update Tamberlyne to continue.']],
  [503, '/refresh', {}, ['maintenance']],
  [503, '/health', {}, []],
  [500, '/refresh', {}, []],
  [401, '/refresh', { code: 'TOKEN_INVALID' }, []],
])('a reply %i of %s with %j announces %j', async (status, path, data, announced) => {
  const heard: string[] = [];
  const unsubscribe = [
    AuthEventEmitter.onUpgradeRequired((message) => heard.push(message)),
    AuthEventEmitter.onMaintenanceRequired(() => heard.push('maintenance')),
  ];
  const requests = fakeNetwork({ [SERVER]: () => Response.json(data, { status }) });
  await expect(startClient().get(SERVER + path)).rejects.toMatchObject({
    response: { status, data },
  });
  unsubscribe.forEach((stop) => stop());
  expect(heard).toEqual(announced);
  // One request means that a reply, even a 500, counts as reached and is not tried on the
  // fallback.
  expect(requests).toHaveLength(1);
});

test('a request that reaches no server goes to a healthy one, once, and without a token', async () => {
  const requests = fakeNetwork({
    // The fallback passes its probe but drops the refresh, so the resend fails too and must not
    // start another round.
    [FALLBACK]: ({ url }) => (url.endsWith('/health') ? Response.json({}) : unreachable()),
  });
  await expect(startClient().post(`${SERVER}/refresh`, { a: 1 })).rejects.toMatchObject({
    code: 'ERR_NETWORK',
  });
  const sent = requests.filter(({ url }) => url.endsWith('/refresh'));
  expect(sent.map(({ url }) => url)).toEqual([`${SERVER}/refresh`, `${FALLBACK}/refresh`]);
  expect(await sent[1]!.json()).toEqual({ a: 1 });
  expect(sent[1]!.headers.has('Authorization')).toBe(false);
});

test('a request that takes too long is not sent again', async () => {
  const requests = fakeNetwork({ [SERVER]: silence, [FALLBACK]: () => Response.json({}) });
  // Attached before the clock moves, so that the rejection finds a handler when it comes.
  const failure = expect(startClient().get('/slow', { timeout: 5000 })).rejects.toMatchObject({
    code: expect.stringMatching(/ECONNABORTED|ETIMEDOUT/),
  });
  await pass(5000);
  await failure;
  expect(requests).toHaveLength(1);
});
