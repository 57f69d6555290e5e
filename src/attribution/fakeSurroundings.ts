/*
 * Builds what the attribution services work with: a mocked server, a store that can be made to
 * fail, signals and a clock. Calls share the real key-value store underneath, so calling it again
 * in one test plays a restart, with new listeners over the old data.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import { AttributionSignalEmitter } from './signals';
import type { AttributionServer } from './types';

/** Lets all that waits for no timer come to its end. */
export const settle = () => jest.advanceTimersByTimeAsync(0);

export const emptyStore = async () => keyValueStore.removeMany(await keyValueStore.allKeys());

export const readJson = async (key: string): Promise<unknown> =>
  JSON.parse((await keyValueStore.get(key)) ?? 'null');

/** One run of the app: only the store outlives it. Keys in `broken` fail to be read or written. */
export function fakeSurroundings({ isSignedIn = true } = {}) {
  const broken = { get: new Set<string>(), set: new Set<string>() };
  const full = () => Promise.reject(new Error('The store failed'));
  const listeners: (() => void)[] = [];
  const server: jest.Mocked<AttributionServer> = {
    isSignedIn: jest.fn(async () => isSignedIn),
    onSignIn: jest.fn((listener) => void listeners.push(listener)),
    postInstall: jest.fn(async (_payload) => undefined),
    postDevice: jest.fn(async (_payload) => undefined),
  };
  return {
    server,
    store: {
      ...keyValueStore,
      // Looks into `broken` at each call, so a test can break a key and mend it in the middle of a
      // run.
      get: (key: string) => (broken.get.has(key) ? full() : keyValueStore.get(key)),
      set: (key: string, text: string) =>
        broken.set.has(key) ? full() : keyValueStore.set(key, text),
    },
    signals: new AttributionSignalEmitter(),
    now: () => Date.now(),
    broken,
    // Lists attempts, including those that the server refused.
    postedSources: () => server.postInstall.mock.calls.map(([payload]) => payload.media_source),
    async signIn() {
      // Comes before the listeners, as the mocked `isSignedIn` reads this variable when called: a
      // listener that asks must hear yes.
      isSignedIn = true;
      listeners.forEach((listener) => listener());
      await settle();
    },
  };
}
