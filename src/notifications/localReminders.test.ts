import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';

import { inTray } from './fakeNews';
import {
  cancelDailyGemsNotification,
  cancelStaminaRecoveryNotification,
  cancelSwipeRecoveryNotification,
  scheduleDailyGemsNotification,
  scheduleStaminaRecoveryNotification,
  scheduleSwipeRecoveryNotification,
} from './localReminders';
import { readPushPayload } from './pushPayload';
import { resetMigrationStatus, runNotificationMigration } from './reminderMigration';
import { clearUserNotificationState } from './userNotificationState';

const NOON = new Date('2026-03-01T12:00:00Z');
const [PAST, SOON, LATER] = [-1, 1, 2].map((hours) => new Date(+NOON + hours * 3_600_000)) as [
  Date,
  Date,
  Date,
];
const INVALID = new Date(NaN);

const maraRests = (until: Date | null, userId = 'anna') =>
  scheduleStaminaRecoveryNotification(userId, 'c1', 'Mara', 'mara.png', until, 7);
const planned = () => localNotifications.getScheduled();
const records = async () =>
  (await keyValueStore.allKeys()).filter((key) => key.startsWith('local_notif:'));

beforeEach(async () => {
  jest.useFakeTimers({ now: NOON });
  await localNotifications.cancelAll();
  await keyValueStore.removeMany(await keyValueStore.allKeys());
});

describe.each([
  {
    identifier: 'daily-gems',
    says: /Collect your free gems/,
    kind: 'daily_gems',
    record: 'daily_gems',
    schedule: (at: Date, userId = 'anna') => scheduleDailyGemsNotification(userId, at),
    cancel: () => cancelDailyGemsNotification('anna'),
  },
  {
    identifier: 'swipe-recovery',
    says: /30 new likes/,
    kind: 'swipe_limit_recovery',
    record: 'swipe_recovery',
    schedule: (at: Date, userId = 'anna') => scheduleSwipeRecoveryNotification(userId, at),
    cancel: () => cancelSwipeRecoveryNotification('anna'),
  },
  {
    identifier: 'stamina-c1',
    says: /Mara is awake/,
    kind: 'stamina_recovery',
    record: 'stamina:c1',
    schedule: async (at: Date, userId = 'anna') =>
      (await maraRests(at, userId)).status === 'scheduled',
    cancel: () => cancelStaminaRecoveryNotification('anna', 'c1'),
  },
])('$identifier', ({ identifier, says, kind, record, schedule, cancel }) => {
  const key = `local_notif:v1:anna:${record}:scheduled_for`;

  test('moves to the newest time, and goes with its record', async () => {
    await schedule(SOON);
    expect(await schedule(LATER)).toBe(true);
    const reminders = await planned();
    expect(reminders).toMatchObject([
      { identifier, data: { type: kind }, trigger: { date: LATER } },
    ]);
    expect(`${reminders[0]?.title} ${reminders[0]?.body}`).toMatch(says);
    expect(await keyValueStore.get(key)).toBe(LATER.toISOString());

    expect(await cancel()).toBe(true);
    expect([await planned(), await records()]).toEqual([[], []]);
  });

  test('takes the delivered one along, unless the next is refused', async () => {
    expectConsoleError(/Failed to schedule/);
    const tray = [inTray(identifier), inTray('another')];
    jest.spyOn(localNotifications, 'getPresented').mockResolvedValue(tray);
    const dismiss = jest.spyOn(localNotifications, 'dismiss');
    const gone = [];
    for (const act of [() => schedule(PAST), () => schedule(SOON), cancel]) {
      dismiss.mockClear();
      await act();
      await jest.advanceTimersByTimeAsync(0);
      gone.push(dismiss.mock.calls.flat());
    }
    expect(gone).toEqual([[], [identifier], [identifier]]);
  });

  test('stays as it was for a time that has passed or is none, and for nobody', async () => {
    expectConsoleError(/Failed to schedule/, /must be a valid Date/, /userId is required/);
    await schedule(SOON);
    expect([await schedule(PAST), await schedule(INVALID), await schedule(LATER, '')]).toEqual([
      false,
      false,
      false,
    ]);
    expect(await planned()).toMatchObject([{ trigger: { date: SOON } }]);
    expect(await keyValueStore.get(key)).toBe(SOON.toISOString());
  });
});

test('a resting character keeps one reminder that leads to the chat, a rested one none', async () => {
  await maraRests(SOON);
  void cancelStaminaRecoveryNotification('anna', 'c1');
  expect(await maraRests(LATER)).toEqual({
    status: 'scheduled',
    scheduledFor: LATER.toISOString(),
  });
  expect((await planned()).map(({ data }) => readPushPayload(data))).toMatchObject([
    { matchId: '7', characterId: 'c1', characterName: 'Mara' },
  ]);

  expect(await maraRests(null)).toEqual({ status: 'skipped_at_max' });
  expect([await planned(), await records()]).toEqual([[], []]);
});

test('a sign-out leaves no reminder, even when the records cannot be listed', async () => {
  expectConsoleError(/Failed to clear user notification state/);
  await maraRests(SOON);
  await clearUserNotificationState('');
  expect(await planned()).toHaveLength(1);

  jest.spyOn(keyValueStore, 'allKeys').mockRejectedValueOnce(new Error('busy'));
  await clearUserNotificationState('anna');
  expect(await planned()).toEqual([]);
});

test('a migration plans anew what is still to come, once, also when it fails', async () => {
  await scheduleDailyGemsNotification('anna', SOON);
  await scheduleSwipeRecoveryNotification('anna', LATER);
  await maraRests(LATER);
  jest.setSystemTime(SOON);

  expect(await runNotificationMigration()).toEqual({
    migrated: true,
    success: true,
    rescheduledCount: 1,
  });
  expect(await runNotificationMigration()).toMatchObject({ migrated: false });
  expect(await planned()).toMatchObject([
    { identifier: 'stamina-c1', data: { characterId: 'c1' }, trigger: { date: LATER } },
  ]);
  expect(await records()).toEqual(['local_notif:v1:anna:swipe_recovery:scheduled_for']);

  expectConsoleError(/Failed to move the reminders/);
  await resetMigrationStatus();
  jest.spyOn(keyValueStore, 'allKeys').mockRejectedValueOnce(new Error('busy'));
  expect(await runNotificationMigration()).toMatchObject({ success: false, error: 'busy' });
  expect(await runNotificationMigration()).toMatchObject({ migrated: false });
});
