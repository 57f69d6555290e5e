import { inTray } from '@/notifications/fakeNews';
import { localNotifications } from '@/platform/localNotifications';

import type { CheckInStatus } from '../types';

import {
  CHECK_IN_AT_RISK_ID,
  CHECK_IN_READY_ID,
  planCheckInReminders,
  syncCheckInNotifications,
} from './reminders';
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

test.each<[string, Partial<CheckInStatus>, string[]]>([
  ['of a reward that waits stay', {}, []],
  ['of a claimed one go', opens('3 00:00'), [CHECK_IN_READY_ID, CHECK_IN_AT_RISK_ID]],
  ['stay when the status is older than the reward', opens('2 09:00'), []],
  ['warn of no streak that has only begun', { streak: 1 }, [CHECK_IN_AT_RISK_ID]],
  ['go with a streak that was lost', { streak: 0 }, [CHECK_IN_READY_ID, CHECK_IN_AT_RISK_ID]],
  ['go when its time is over', breaks('2 00:00'), [CHECK_IN_READY_ID, CHECK_IN_AT_RISK_ID]],
  ['go with the check-in', { enabled: false }, [CHECK_IN_READY_ID, CHECK_IN_AT_RISK_ID]],
])('delivered reminders %s', async (_, changes, outlived) => {
  jest.useFakeTimers({ now: at('2 10:00') });
  const tray = [CHECK_IN_READY_ID, CHECK_IN_AT_RISK_ID, 'daily-gems'].map((id) => inTray(id));
  jest.spyOn(localNotifications, 'getPresented').mockResolvedValue(tray);
  const dismiss = jest.spyOn(localNotifications, 'dismiss').mockClear();
  await syncCheckInNotifications(statusWith({ streak: 2, ...changes }), () => true);
  await jest.advanceTimersByTimeAsync(0);
  expect(dismiss.mock.calls.flat()).toEqual(outlived);
  jest.useRealTimers();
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
