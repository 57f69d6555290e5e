/*
 * Checks how each kind of server answer is turned into an outcome, for a profile that was filled
 * in, one that was skipped, and the completion. The table runs all three against the same answer,
 * each with a real SyncQueue of its own, and also checks whether the queue still holds the report.
 * A last test closes the queue while a request is under way.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { network } from '@/platform/network';
import { unreachable } from '@/testing/fakeNetwork';
import { fakeOnboardingServer, type Reply } from '@/testing/fakeOnboardingServer';

import * as server from '../server/calls';
import { SyncQueue } from '../sync/SyncQueue';

import { completeAtServer, reportProfile, type Outcome } from './tellServer';

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  globalThis.sandboxDevice.setNetwork({ isConnected: true });
  jest.restoreAllMocks();
});

/**
 * The reasons are joined with a full stop between them, and the field names are left out, which
 * gives the text in WHY.
 */
const ERRORS = { errors: { name: 'Too short', gender: 'Unknown' } };
const WHY = { why: 'Too short. Unknown' };
const AFTER_5 = { 'Retry-After': '5' };

// A 400 differs by column: continuing drops the refused profile, skipping keeps it queued, and
// completion is refused only if reasons came with it, as long as the queue has no earlier refusal
// on record.
test.each<
  [situation: string, reply: Reply, onContinue: string, onSkip: string, onCompletion: string]
>([
  ['a success', 200, 'accepted', 'accepted', 'accepted'],
  ['a refusal with reasons', [400, ERRORS], 'refused', 'queued', 'refused'],
  ['a refusal without', 400, 'refused', 'queued', 'queued'],
  ['an expired session', 401, 'sessionExpired', 'sessionExpired', 'sessionExpired'],
  ['a conflict', 409, 'queued', 'queued', 'alreadyComplete'],
  ['a rate limit', [429, {}, AFTER_5], 'rateLimited', 'rateLimited', 'rateLimited'],
  ['a broken server', 503, 'queued', 'queued', 'queued'],
  ['a server out of reach', 0, 'queued', 'queued', 'queued'],
  ['a phone without a network', NaN, 'queued', 'queued', 'queued'],
])('%s', async (_, reply, onContinue, onSkip, onCompletion) => {
  // Both 0 and NaN are falsy, so either makes the server unreachable. NaN also takes the phone
  // offline below, and then no request may be tried at all.
  const told = fakeOnboardingServer(() => reply || unreachable());
  // A missing network is no fault.
  if (reply) expectConsoleError(/^\[ProfileScreen\] .*: (400|409|503)$/);
  const isOffline = Number.isNaN(reply);
  globalThis.sandboxDevice.setNetwork({ isConnected: !isOffline });

  const outcomeOf = async (tell: (queue: SyncQueue) => Promise<Outcome>) => {
    // A new queue for each call keeps one report's state out of the next. Advancing the clock by 0
    // lets the queue's pending promises settle before anything is told.
    const queue = new SyncQueue(server, keyValueStore, network, Promise.resolve([]));
    await jest.advanceTimersByTimeAsync(0);
    const outcome = tell(queue);
    await jest.advanceTimersByTimeAsync(100);
    // What the server has neither taken nor refused is sent by the queue or after the next start.
    const isOpen = ['queued', 'rateLimited', 'sessionExpired'].includes((await outcome).type);
    expect(queue.get().pendingSync).toBe(isOpen);
    queue.close();
    return outcome;
  };
  expect(await outcomeOf((queue) => reportProfile(queue, {}, false, false))).toMatchObject({
    type: onContinue,
    ...(onContinue === 'rateLimited' && { seconds: 5 }),
  });
  expect(await outcomeOf((queue) => reportProfile(queue, {}, true, true))).toMatchObject({
    type: onSkip,
  });
  expect(await outcomeOf((queue) => completeAtServer(queue, {} as never))).toMatchObject({
    type: onCompletion,
    ...(onCompletion === 'refused' && WHY),
  });
  // With the phone offline nothing was sent in any of the three calls; in the other rows the
  // server was asked.
  expect(told.length > 0).toBe(!isOffline);
});

test('an answer that comes after the sign-out is nobody’s', async () => {
  fakeOnboardingServer(() => 503);
  const queue = new SyncQueue(server, keyValueStore, network, Promise.resolve([]));
  const outcome = reportProfile(queue, {}, false, false);
  // Closed before the 503 is handled. The queue is checked for this before the failure is looked
  // at, so the outcome is obsolete and not queued.
  queue.close();
  await jest.advanceTimersByTimeAsync(100);
  expect(await outcome).toEqual({ type: 'obsolete' });
});
