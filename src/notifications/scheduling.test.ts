import { localNotifications } from '@/platform/localNotifications';

import { cancelNotification, scheduleNotification } from './scheduling';

const gemsAt = (time: number) =>
  scheduleNotification({
    identifier: 'daily-gems',
    title: 'Daily Gems Ready!',
    body: '',
    data: { type: 'daily_gems' },
    triggerDate: new Date(time),
  });
const planned = async () =>
  (await localNotifications.getScheduled()).map(({ trigger }) => Number(trigger.date));

test('a reminder takes the place of the last one, unless its time has passed', async () => {
  expectConsoleError(/Failed to cancel notification "daily-gems"/);
  const now = Date.now();
  expect(await gemsAt(now + 10_000)).toBe(true);
  expect(await gemsAt(now + 20_000)).toBe(true);
  expect(await gemsAt(now - 1)).toBe(false);
  expect(await planned()).toEqual([now + 20_000]);

  expect(await cancelNotification('daily-gems')).toBe(true);
  expect(await planned()).toEqual([]);
  jest.spyOn(localNotifications, 'cancel').mockRejectedValueOnce(new Error('busy'));
  expect(await cancelNotification('daily-gems')).toBe(false);
});
