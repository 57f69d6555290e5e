import { localNotifications } from '@/platform/localNotifications';

import type { CheckInStatus } from '../types';

import { planCheckInReminders, syncCheckInNotifications } from './reminders';
import { statusWith } from './samples';

/** By the device's clock: "2 09:00" is nine in the morning of the second day. */
const at = (time: string) => new Date(`2040-06-0${time.replace(' ', 'T')}`);
const opens = (time: string) => ({ claimable: false, next_claim_at: at(time).toISOString() });
const breaks = (time: string) => ({ streak_breaks_at: at(time).toISOString() });

test.each<[string, Partial<CheckInStatus>, string | null, string | null]>([
  ['1 15:00', { ...opens('2 00:00'), ...breaks('3 00:00') }, '2 09:00', '2 20:00'],
  ['1 15:00', opens('1 22:00'), '2 09:00', '2 20:00'],
  ['1 15:00', opens('1 21:59'), '1 21:59', null],
  ['1 07:00', { ...opens('1 08:15'), streak: 1 }, '1 09:00', null],
  ['1 15:00', breaks('2 00:00'), null, '1 20:00'],
  ['1 15:00', breaks('1 19:00'), null, null],
  ['1 20:30', {}, null, null],
  ['1 15:00', { claimable: false, next_claim_at: '?', streak_breaks_at: '?' }, null, '1 20:00'],
  ['1 15:00', { ...opens('2 00:00'), enabled: false }, null, null],
])('at %s, %j is ready at %s and at risk at %s', (now, changes, ready, atRisk) => {
  const plan = planCheckInReminders(statusWith({ streak: 2, ...changes }), at(now));
  expect([plan.ready?.at ?? null, plan.atRisk?.at ?? null]).toEqual(
    [ready, atRisk].map((time) => time && at(time)),
  );
});

test('each plan replaces the last, and names the check-in where it knows no reward', async () => {
  jest.useFakeTimers({ now: at('1 15:00') });
  const bodiesFor = async (changes: Partial<CheckInStatus>, isWanted = true) => {
    const status = statusWith({ ...opens('2 00:00'), streak: 3, ...changes });
    await syncCheckInNotifications(status, () => isWanted);
    return (await localNotifications.getScheduled()).map(({ body }) => body);
  };
  expect(await bodiesFor({ next_day: 9 })).toEqual([
    'Day 4: Daily Check-in',
    'Your 3-day streak ends soon. Your Daily Check-in is waiting.',
  ]);
  expect(await bodiesFor({ next_day: 2, streak: 1 })).toEqual(['Day 2: Medium gift box']);
  expect(await bodiesFor({}, false)).toEqual([]);
  jest.useRealTimers();
});
