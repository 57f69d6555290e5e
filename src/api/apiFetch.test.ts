/*
 * Sends an upload through apiFetch twice, first to a server that answers with an error and then to
 * one whose name can't be resolved. Only the second may lead to the fallback.
 */
import { fakeNetwork } from '@/testing/fakeNetwork';

import { apiFetch } from './apiFetch';
import { CONFIG } from './config';
import { Failover } from './failover';

/**
 * A Failover of its own, so the switch to the fallback does not carry over to the shared one.
 */
const origins = new Failover(CONFIG.API_BASE_URL, ['https://b.test']);
const upload = () =>
  apiFetch(`${CONFIG.API_BASE_URL}/upload`, { method: 'POST', body: 'photo' }, origins);

test('an upload whose host name is gone is sent to the fallback; any reply is handed out', async () => {
  fakeNetwork({ [CONFIG.API_BASE_URL]: () => new Response('', { status: 500 }) });
  expect((await upload()).status).toBe(500);

  const requests = fakeNetwork({
    [CONFIG.API_BASE_URL]: () => {
      throw new Error('fetch failed: Unable to resolve host');
    },
    'https://b.test': async (request) =>
      Response.json(request.method === 'POST' ? await request.text() : 'healthy'),
  });
  expect(await (await upload()).json()).toBe('photo');
  // The fallback has to answer its health check before the upload is sent again.
  expect(requests.map(({ url }) => url)).toEqual([
    `${CONFIG.API_BASE_URL}/upload`,
    'https://b.test/health',
    'https://b.test/upload',
  ]);
});
