import { localNotifications } from '@/platform/localNotifications';

import {
  cancelNotification,
  getScheduledNotifications,
  isNotificationScheduled,
  scheduleNotification,
} from './scheduling';

const gemsAt = (time: number) =>
  scheduleNotification({
    identifier: 'daily-gems',
    title: 'Daily Gems Ready!',
    body: '',
    data: { type: 'daily_gems' },
    triggerDate: new Date(time),
  });

test('a reminder takes the place of the last one, unless its time has passed', async () => {
  expectConsoleError(/Failed to cancel notification "daily-gems"/);
  const now = Date.now();
  expect(await gemsAt(now + 10_000)).toBe(true);
  expect(await gemsAt(now + 20_000)).toBe(true);
  expect(await gemsAt(now - 1)).toBe(false);
  expect(await getScheduledNotifications()).toMatchObject([
    {
      content: { data: { type: 'daily_gems' } },
      trigger: { type: 'date', date: new Date(now + 20_000) },
    },
  ]);
  expect(await isNotificationScheduled('daily-gems')).toBe(true);

  expect(await cancelNotification('daily-gems')).toBe(true);
  expect(await isNotificationScheduled('daily-gems')).toBe(false);
  jest.spyOn(localNotifications, 'cancel').mockRejectedValueOnce(new Error('busy'));
  expect(await cancelNotification('daily-gems')).toBe(false);
});
