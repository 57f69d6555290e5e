/*
 * Runs Failover against a fake network and fake time. The list that fakeNetwork returns records
 * the probes, so the tests can tell which origins were asked, in what order and how often.
 */
import { pass } from '@/testing/clock';
import { fakeNetwork, silence } from '@/testing/fakeNetwork';

import { Failover } from './failover';

const [PRIMARY, FIRST, SECOND] = ['https://a.test', 'https://b.test', 'https://c.test'] as const;
const networkFailure = new TypeError('Network request failed');
/**
 * Matches both the network and the DNS pattern, while the failure above is no DNS failure.
 */
const dnsFailure = new Error('Unable to resolve host "a.test"');

const healthy = () => Response.json({ status: 'ok' });
/**
 * Answers 200, so only its content type gives it away.
 */
const portal = () => new Response('<html>', { headers: { 'content-type': 'text/html' } });
/**
 * The reverse of the portal: the content type is right, and the status alone makes it unhealthy.
 */
const down = () =>
  new Response('', { status: 503, headers: { 'content-type': 'application/json' } });

const originsOf = (requests: Request[]) => requests.map(({ url }) => new URL(url).origin);

beforeEach(() => jest.useFakeTimers());

test('ten failures at once cost one pass of probes, which passes by a page that is not the server', async () => {
  const probes = fakeNetwork({ [FIRST]: portal, [SECOND]: healthy });
  const failover = new Failover(PRIMARY, [FIRST, SECOND]);

  // All ten calls start before any probe is answered, so the first opens the pass and the other
  // nine wait for its promise.
  const results = await Promise.all(
    Array.from({ length: 10 }, () => failover.reportApiFailure(networkFailure, false)),
  );

  expect(results).toEqual(Array(10).fill(true));
  // The active origin is probed first and then left out of the candidates, so each origin is asked
  // once.
  expect(originsOf(probes)).toEqual([PRIMARY, FIRST, SECOND]);
  expect(failover.resolveApiUrl(`${PRIMARY}/api/x`)).toBe(`${SECOND}/api/x`);
  // The primary is only a prefix of this host name. Without the slash that pathOnPrimary demands,
  // the address would be rewritten.
  expect(failover.resolveApiUrl('https://a.test.evil/api/x')).toBe('https://a.test.evil/api/x');
});

test('a fallback that stops answering gives way to the primary', async () => {
  fakeNetwork({ [FIRST]: healthy });
  const failover = new Failover(PRIMARY, [FIRST]);
  await failover.reportApiFailure(networkFailure, false);
  expect(failover.getActiveApiBaseUrl()).toBe(FIRST);

  // The fallback no longer answers. The pass before this one did switch, so no cooldown holds the
  // new report back.
  fakeNetwork({ [PRIMARY]: healthy });
  expect(await failover.reportApiFailure(networkFailure, false)).toBe(true);
  expect(failover.getActiveApiBaseUrl()).toBe(PRIMARY);
});

// The primary answers its probe, so the pass ends there without a switch and the cooldown starts.
test('after a pass that switched nothing, no failure is probed for fifteen seconds', async () => {
  const probes = fakeNetwork({ [PRIMARY]: healthy, [FIRST]: healthy });
  const failover = new Failover(PRIMARY, [FIRST]);
  const report = () => failover.reportApiFailure(networkFailure, false);

  expect(await report()).toBe(false);
  await pass(14_999);
  expect(await report()).toBe(false);
  expect(originsOf(probes)).toEqual([PRIMARY]);
  // This millisecond completes the 15,000, and the limit itself already counts as elapsed.
  await pass(1);
  await report();
  expect(originsOf(probes)).toEqual([PRIMARY, PRIMARY]);
});

test('an origin that does not answer its probe is given up after ten seconds', async () => {
  fakeNetwork({ [PRIMARY]: down, [FIRST]: silence, [SECOND]: healthy });
  const failover = new Failover(PRIMARY, [FIRST, SECOND]);
  const report = failover.reportApiFailure(networkFailure, false);
  // The report is not awaited before the clock moves: the silent origin holds it until
  // API_TIMEOUT_SHORT, 10,000 ms, has run out. The primary's 503 comes at once and adds nothing to
  // the wait.
  await pass(10_000);
  expect(await report).toBe(true);
  expect(failover.getActiveApiBaseUrl()).toBe(SECOND);
});

// In the last row dnsOnly is true, so a plain "Network request failed" is not enough to start a
// pass.
test.each([
  ['there is no fallback', [], networkFailure, false],
  ['the failure is no network failure', [FIRST], new Error('Invalid header'), false],
  ['an upload was refused by a host whose name resolves', [FIRST], networkFailure, true],
])('nothing is probed when %s', async (_, fallbacks, failure, dnsOnly) => {
  const probes = fakeNetwork({ [FIRST]: healthy });
  expect(await new Failover(PRIMARY, fallbacks).reportApiFailure(failure, dnsOnly)).toBe(false);
  expect(probes).toEqual([]);
});

// With dnsOnly the active origin is taken as gone without a probe, so the first request already
// goes to the fallback.
test('a host whose name does not resolve is not probed again', async () => {
  const probes = fakeNetwork({ [FIRST]: healthy });
  expect(await new Failover(PRIMARY, [FIRST]).reportApiFailure(dnsFailure, true)).toBe(true);
  expect(originsOf(probes)).toEqual([FIRST]);
});
