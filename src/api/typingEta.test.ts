/*
 * Checks the estimate store under a frozen clock, with times written as millisecond offsets from
 * `now`. A second store on the same storage key plays the restarted app, since the two share
 * nothing but what was persisted.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import { TypingEtaStore } from './typingEta';

const KEY = '@tamberlyne/typing_eta_map';
const now = Date.parse('2026-03-01T12:00:00Z');
const at = (offset: number) => new Date(now + offset).toISOString();
const stored = async () => JSON.parse((await keyValueStore.get(KEY)) ?? '{}');

beforeEach(async () => {
  jest.useFakeTimers({ now });
  // Storage outlives a store, so estimates of an earlier test would be loaded into the next one.
  await keyValueStore.remove(KEY);
});

test('an estimate of the server survives a restart, a guess of the chat does not', async () => {
  const store = new TypingEtaStore();
  store.setEta('m1', at(5000), 'reply');
  store.setEta('m2', at(5000), 'fallback');
  expect(store.getEta('m2')?.kind).toBe('fallback');

  const restarted = new TypingEtaStore();
  // The constructor has already begun its read when this is set, so loading has to add to the map
  // and not replace it.
  restarted.setEta('m3', at(1), 'greeting');
  await restarted.hydrate();
  expect(restarted.getEta('m1')).toEqual({ eta: at(5000), kind: 'reply', createdAt: now });
  expect(restarted.getEta('m2')).toBeNull();
  expect(restarted.getEta('m3')).not.toBeNull();
});

test('loading skips what is broken, stale or older than what was set meanwhile', async () => {
  // Staleness counts from `eta`, so the ancient `createdAt` of 1 does no harm.
  const good = { eta: at(0), kind: 'greeting', createdAt: 1 };
  await keyValueStore.set(
    KEY,
    JSON.stringify({
      good,
      taken: good,
      kind: { ...good, kind: 'wish' },
      eta: { ...good, eta: 5 },
      created: { ...good, createdAt: '1' },
      nothing: null,
      stale: { ...good, eta: at(-600_001) },
    }),
  );
  const store = new TypingEtaStore();
  store.setEta('taken', at(9), 'reply');
  await store.hydrate();
  expect(store.getEta('taken')?.kind).toBe('reply');
  expect(store.getEta('good')).toEqual(good);
  for (const id of ['kind', 'eta', 'created', 'nothing', 'stale']) {
    expect(store.peekEta(id)).toBeNull();
  }
});

test('only getEta drops an estimate, ten minutes after its time, and says so', async () => {
  expectConsoleError(/listener threw/);
  const store = new TypingEtaStore();
  const listener = jest.fn();
  // Subscribed first, so the calls counted below also show that a listener that throws doesn't
  // stop the next.
  store.subscribe(() => {
    throw new Error('Broken');
  });
  const unsubscribe = store.subscribe(listener);
  store.setEta('m1', at(0), 'reply');
  // This parses to NaN, and no comparison with NaN is true, so the entry never becomes stale.
  store.setEta('m2', 'some day', 'reply');
  // The limit itself still counts as fresh: `now + 600_000` is not greater than `eta + 600_000`.
  // One millisecond later it is.
  jest.setSystemTime(now + 600_000);
  expect(store.getEta('m1')).not.toBeNull();

  jest.setSystemTime(now + 600_001);
  const version = store.getVersion();
  expect(store.peekEta('m1')).toBeNull();
  expect(store.getVersion()).toBe(version);
  expect(store.getEta('m1')).toBeNull();
  expect(store.getVersion()).toBe(version + 1);
  // Two calls came from `setEta` and one from the eviction inside `getEta`.
  expect(listener).toHaveBeenCalledTimes(3);
  expect(Object.keys(await stored())).toEqual(['m2']);
  expect(store.getEta('m2')).not.toBeNull();

  // m1 is already gone, so this notifies nobody; m2 does go, but after the listener has left.
  store.evict('m1');
  unsubscribe();
  store.evict('m2');
  expect(listener).toHaveBeenCalledTimes(3);
});
