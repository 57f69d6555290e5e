/*
 * Tests the shared emitter on two points: the pause between announcements of a cleared session,
 * and listeners that fail or leave in the middle of an emission. As the emitter is a single
 * object, each test takes its listeners off again.
 */
import { AuthEventEmitter } from './authEvents';

beforeEach(() => {
  jest.useFakeTimers();
  AuthEventEmitter.resetDebounce();
});

test('session cleared is announced once per 100 ms, counted from the last announcement', () => {
  const listener = jest.fn();
  const unsubscribe = AuthEventEmitter.onAuthCleared(listener);

  AuthEventEmitter.emitAuthCleared();
  jest.advanceTimersByTime(60);
  AuthEventEmitter.emitAuthCleared();
  expect(listener).toHaveBeenCalledTimes(1);
  // Now 120 ms after the first announcement but only 60 after the swallowed one. The listener
  // hears it, so a swallowed call doesn't start the pause anew.
  jest.advanceTimersByTime(60);
  AuthEventEmitter.emitAuthCleared();
  expect(listener).toHaveBeenCalledTimes(2);

  AuthEventEmitter.resetDebounce();
  AuthEventEmitter.emitAuthCleared();
  expect(listener).toHaveBeenCalledTimes(3);
  unsubscribe();
});

test('a listener that throws or leaves during an emission keeps no other from hearing it', () => {
  expectConsoleError(/^Error in upgrade required listener:/);
  const heard: string[] = [];
  // A holder, because the first listener needs the third one's unsubscribe function, which exists
  // only after all three are subscribed.
  const leaveLast = { now: () => {} };
  const subscriptions = [
    AuthEventEmitter.onUpgradeRequired(() => leaveLast.now()),
    AuthEventEmitter.onUpgradeRequired(() => {
      throw new Error('broken');
    }),
    AuthEventEmitter.onUpgradeRequired((message) => heard.push(message)),
  ];
  leaveLast.now = subscriptions[2]!;

  AuthEventEmitter.emitUpgradeRequired('first');
  AuthEventEmitter.emitUpgradeRequired('second');

  // The third listener left while "first" was on its way and still hears it, but not "second".
  expect(heard).toEqual(['first']);
  subscriptions.forEach((unsubscribe) => unsubscribe());
});
