/*
 * Tests the clock that counts stamina up between server records, on fake timers that start at
 * 10:00. Most tests subscribe a listener that writes the time and the news into `heard`, set an
 * anchor and let the timers run, so that one list shows both what was told and when. The default
 * record, as the first test's ticks show, stands at 3 of 7 points, gains one every 30 minutes,
 * wakes at 4 and is full at 12:00.
 */
import { Player } from '@/testing/Player';

import { fakeStamina } from './fakeStamina';
import { StaminaRegenManager, staminaRegenManager } from './staminaRegenManager';
import type { StaminaState } from './types';

const MINUTE = 60_000;
/**
 * In UTC, like the times that `listener` cuts out of the ISO string, so the time zone of the
 * machine doesn't matter.
 */
const at = (time: string) => Date.parse(`2030-01-01T${time}:00Z`);

let clock: StaminaRegenManager;
let heard: string[];

beforeEach(() => {
  jest.useFakeTimers({ now: at('10:00') });
  clock = new StaminaRegenManager();
  heard = [];
});
afterEach(() => jest.useRealTimers());

/**
 * The name tells several listeners apart in the shared list.
 */
function listener(name = '') {
  const note = (what: string | number) =>
    void heard.push(`${new Date().toISOString().slice(11, 16)} ${name}${what}`);
  return { onTick: ({ current }: StaminaState) => note(current), onWakeUp: () => note('awake') };
}

test('points arrive on the server’s schedule, with one wake-up, until the meter is full', () => {
  clock.setAnchor('mara', fakeStamina());
  expect(jest.getTimerCount()).toBe(0);
  clock.subscribe('mara', listener());
  // Hands each tick back as if the server had sent it. The clock already holds that very record as
  // its anchor, so it must neither start a second timer nor tell the point twice.
  clock.subscribe('mara', { onTick: (stamina) => clock.setAnchor('mara', stamina) });
  expect(jest.getTimerCount()).toBe(1);

  jest.runAllTimers();
  expect(heard).toEqual(['10:30 4', '10:30 awake', '11:00 5', '11:30 6', '12:00 7']);
});

// Counted back from 12:00, point 4 was due at 10:30 and point 5 at 11:00, so both come at once,
// each by its own timer. Point 6 is due at 11:30, 20 minutes away, and point 7 another 30 later.
test('overdue points arrive one for each timer, and the next one on time', () => {
  jest.setSystemTime(at('11:10'));
  const timers = jest.spyOn(globalThis, 'setTimeout');
  clock.subscribe('mara', listener());
  clock.setAnchor('mara', fakeStamina({ is_resting: false }));
  jest.runAllTimers();
  const delays = timers.mock.calls.map(([, delay = NaN]) => Math.ceil(delay / MINUTE));
  timers.mockRestore();
  expect(delays).toEqual([0, 0, 20, 30]);
  expect(heard).toEqual(['11:10 4', '11:10 5', '11:30 6', '12:00 7']);
});

test.each<Partial<StaminaState>>([
  { current: 7 },
  { current: 9 },
  { stamina_full_at: null },
  { stamina_full_at: '' },
  { stamina_full_at: 'soon' },
  { regeneration_minutes_per_point: 0 },
])('a record with %j stops the clock', (changes) => {
  clock.subscribe('mara', listener());
  // Starts a timer first, so that the count of 0 proves that the next record has stopped it.
  clock.setAnchor('mara', fakeStamina());
  clock.setAnchor('mara', fakeStamina(changes));
  expect(jest.getTimerCount()).toBe(0);
});

// `minutes_to_threshold` plays no part in the count. The tick is built from the first record,
// which shows that the second was dropped.
test('a record that changes nothing of the count is not taken', () => {
  const onTick = jest.fn();
  clock.subscribe('mara', { onTick });
  clock.setAnchor('mara', fakeStamina());
  clock.setAnchor('mara', fakeStamina({ minutes_to_threshold: 12 }));
  jest.advanceTimersToNextTimer();
  expect(onTick.mock.calls).toEqual([[fakeStamina({ current: 4 })]]);
});

test('listeners that throw or leave during a tick disturb neither the others nor the schedule', () => {
  expectConsoleError(/subscriber.onTick threw/, /subscriber.onWakeUp threw/);
  // Runs only during a tick, when `leave` below has long been assigned. It removes the next
  // listener in line before that one's turn, so "gone" must never be heard.
  const fail = () => {
    leave();
    throw new Error('broken');
  };
  clock.subscribe('mara', { onTick: fail, onWakeUp: fail });
  const leave = clock.subscribe('mara', listener('gone '));
  clock.subscribe('mara', listener('a '));
  clock.subscribe('mara', listener('b '));
  clock.setAnchor('mara', fakeStamina());
  jest.advanceTimersByTime(60 * MINUTE);
  expect(heard.join()).toBe('10:30 a 4,10:30 b 4,10:30 a awake,10:30 b awake,11:00 a 5,11:00 b 5');
});

test('the anchor goes with the last listener, and leaving twice takes nobody else along', () => {
  const chat = listener();
  const leave = clock.subscribe('mara', chat);
  clock.setAnchor('mara', fakeStamina());
  leave();
  // The same object subscribes again, yet without an anchor no timer starts: the old one left with
  // the last listener.
  clock.subscribe('mara', chat);
  expect(jest.getTimerCount()).toBe(0);

  clock.setAnchor('mara', fakeStamina({ current: 6 }));
  // The second call of the old `leave` must not end the new subscription, though both belong to
  // the same listener.
  leave();
  jest.runAllTimers();
  expect(heard).toEqual(['12:00 7']);
});

// The answer comes after 100 ms and is overdue at once, as the point was due at 10:30. The pause
// of 10 seconds spaces the wake-ups to 10:30:00, 10:30:10 and 10:30:20, so 25 seconds hold three.
test('a server that still says "resting" is asked again after a pause, not at once', () => {
  const askServer = jest.fn(() => setTimeout(() => clock.setAnchor('mara', fakeStamina()), 100));
  clock.subscribe('mara', { onTick: () => {}, onWakeUp: askServer });
  clock.setAnchor('mara', fakeStamina());
  jest.advanceTimersByTime(30 * MINUTE + 25_000);
  expect(askServer).toHaveBeenCalledTimes(3);
});

test('the next player, matched with the same character, inherits nothing', async () => {
  const annas = staminaRegenManager();
  annas.subscribe('mara', listener('anna '));
  annas.setAnchor('mara', fakeStamina());
  await new Player().become('bob');

  // A late answer for the previous player reaches the old clock. It differs from the record held
  // before, so it can't be ignored merely as a repeat; `heard` stays empty only if the old
  // listener is gone and the new clock got no anchor.
  annas.setAnchor('mara', fakeStamina({ current: 5 }));
  staminaRegenManager().subscribe('mara', listener('bob '));
  jest.runAllTimers();
  expect(heard).toEqual([]);
});
