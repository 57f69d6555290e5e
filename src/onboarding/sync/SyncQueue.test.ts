import { StorageService } from '@/api/storage';
import { keyValueStore } from '@/platform/keyValueStore';
import { network } from '@/platform/network';
import { finish, pass } from '@/testing/clock';
import { unreachable } from '@/testing/fakeNetwork';
import { fakeOnboardingServer, type Reply } from '@/testing/fakeOnboardingServer';

import * as server from '../server/calls';
import { getSyncQueue } from '../state/onboardingStorage';
import type { OnboardingReport } from '../types';

import { SyncQueue } from './SyncQueue';

const queues: SyncQueue[] = [];
/** As after a start of the app: with what the last one left behind. */
function openQueue() {
  const queue = new SyncQueue(server, keyValueStore, network, getSyncQueue());
  queues.push(queue);
  return queue;
}

const step = (name: string, data: object = {}): OnboardingReport => ({
  type: 'step',
  step: name,
  data,
  skipped: false,
});
const setOnline = (isConnected: boolean) => globalThis.sandboxDevice.setNetwork({ isConnected });

beforeEach(async () => {
  jest.useFakeTimers();
  await StorageService.clearOnboardingData();
  setOnline(true);
});
afterEach(() => {
  queues.splice(0).forEach((queue) => queue.close());
  jest.restoreAllMocks();
});

test('a report that always fails is sent five times, then waits for the user, also over a restart', async () => {
  let reply: Reply = 500;
  const told = fakeOnboardingServer((what) => (what === 'step/name' ? reply : 200));
  const queue = openQueue();
  await queue.add(step('name'));
  await queue.add(step('gender'));
  void queue.processQueue();
  await pass(14_900);
  expect(told.map(({ what }) => what)).toEqual(Array(4).fill('step/name'));
  await pass(1000);
  expect(told.map(({ at }) => Math.round(at / 1000))).toEqual([0, 1, 3, 7, 15, 15]);
  expect(told[5]?.what).toBe('step/gender');

  queue.close();
  reply = 200;
  const restarted = openQueue();
  await restarted.processQueue();
  expect(restarted.get().failedItems).toMatchObject([{ step: 'name', retryCount: 5 }]);
  expect(told).toHaveLength(6);
  await restarted.manualRetry();
  expect(told).toHaveLength(7);
  expect(restarted.get()).toMatchObject({ pendingSync: false, failedItems: [] });
});

test.each([
  ['Retry-After', { 'Retry-After': '10' }, 10_000],
  ['its silence', undefined, 60_000],
])('a rate limit is waited for by %s and costs no attempt', async (_, headers, wait) => {
  const replies: Reply[] = [[429, {}, headers], 200];
  const told = fakeOnboardingServer(() => replies.shift()!);
  const queue = openQueue();
  await queue.add(step('name'));
  void queue.processQueue();
  await pass(wait - 10);
  expect(told).toHaveLength(1);
  expect(queue.get()).toMatchObject({ isSyncing: true, pendingSync: true });
  await pass(100);
  expect(told).toHaveLength(2);
  expect(queue.get()).toMatchObject({ isSyncing: false, pendingSync: false });
});

test('what is queued offline arrives once, in order, when the network returns', async () => {
  const told = fakeOnboardingServer((what) => (what === 'complete' ? 409 : 200));
  setOnline(false);
  const queue = openQueue();
  await queue.add(step('name', { name: 'Ann' }));
  await queue.add(step('birthday'));
  await queue.add(step('name', { name: 'Bea' }));
  await queue.add({ type: 'complete', data: { name: 'Bea' } as never });
  await queue.processQueue();
  expect(told).toEqual([]);

  setOnline(true);
  void queue.processQueue();
  void queue.manualRetry();
  await pass(100);
  expect(told.map(({ what }) => what)).toEqual(['step/birthday', 'step/name', 'complete']);
  expect(told[1]?.body).toMatchObject({ data: { name: 'Bea' }, skipped: false });
  expect(await getSyncQueue()).toEqual([]);
});

test('a network that goes in the middle of the attempts uses none of them up', async () => {
  const told = fakeOnboardingServer(() => 500);
  const queue = openQueue();
  await queue.add(step('name'));
  void queue.processQueue();
  await pass(500);
  setOnline(false);
  await pass(60_000);
  expect(told).toHaveLength(2);
  expect(queue.get()).toMatchObject({ isSyncing: false, pendingSync: true, failedItems: [] });
});

test('an answer that replaces one on its way is sent after it, whatever becomes of that', async () => {
  const told = fakeOnboardingServer(async () => {
    await new Promise((resolve) => setTimeout(resolve, 3000));
    return told.length === 1 ? 500 : 200;
  });
  const queue = openQueue();
  await queue.add(step('name', { name: 'Ann' }));
  void queue.processQueue();
  await pass(1000);
  await queue.add(step('name', { name: 'Bea' }));
  await pass(60_000);
  expect(told.map(({ body }) => body.data)).toEqual([{ name: 'Ann' }, { name: 'Bea' }]);
});

test.each<[string, Reply, sent: string[]]>([
  ['fails again', 500, ['step/name', 'step/name', 'step/birthday', 'complete']],
  ['gets no answer', 0, ['step/name', 'step/name']],
])('a completion overtakes nothing behind a report that %s', async (_, reply, sent) => {
  const told = fakeOnboardingServer((what) =>
    what === 'step/name' ? reply || unreachable() : 200,
  );
  const queue = openQueue();
  await queue.add(step('name'));
  await queue.add(step('birthday'));
  void queue.processQueue();
  await pass(100);
  await finish(queue.sendNow({ type: 'complete', data: {} as never }, () => true));
  expect(told.map(({ what }) => what)).toEqual(sent);
  await pass(60_000);
  const others = told.map(({ what }) => what).filter((what) => what !== 'step/name');
  expect(others).toEqual(['step/birthday', 'complete']);
});

test('the end of the session drops what waits and refuses what comes late', async () => {
  const told = fakeOnboardingServer(() => 500);
  const queue = openQueue();
  await queue.add(step('name'));
  void queue.processQueue();
  await pass(100);
  await StorageService.clearOnboardingData();
  queue.close();
  await queue.add(step('gender'));
  await queue.sendNow(step('profile'), () => true);
  await pass(60_000);
  expect(told).toHaveLength(1);
  expect(await getSyncQueue()).toEqual([]);
});

test('a store that fails keeps nothing from the server', async () => {
  expectConsoleError(/Failed to store the queue/);
  const told = fakeOnboardingServer();
  const queue = openQueue();
  jest.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('Full'));
  await expect(queue.add(step('name'))).rejects.toThrow('Full');
  await queue.processQueue();
  expect(told).toHaveLength(1);
  expect(queue.get().pendingSync).toBe(false);
});
