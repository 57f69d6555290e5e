import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';

import { sessionNotifications } from './sessionNotifications';

afterEach(() => jest.restoreAllMocks());

test("a sign-out clears this user's reminders and nobody else's", async () => {
  const cancelAll = jest.spyOn(localNotifications, 'cancelAll');
  await keyValueStore.setMany({
    'local_notif:v1:anna:daily': '1',
    'local_notif:v1:anna2:daily': '1',
  });
  await sessionNotifications.clearUserNotificationState('anna');
  const records = (await keyValueStore.allKeys()).filter((key) => key.startsWith('local_notif'));
  expect(records).toEqual(['local_notif:v1:anna2:daily']);
  expect(cancelAll).toHaveBeenCalled();
});

test("the next player's centre finds nothing of the last one in the tray", async () => {
  const left = { identifier: 'm1', title: 'Mara', body: 'Hi', data: {}, deliveredAt: new Date() };
  jest.spyOn(localNotifications, 'getPresented').mockResolvedValue([left]);
  const dismiss = jest.spyOn(localNotifications, 'dismiss');
  await sessionNotifications.clearUserNotificationState('anna');
  expect(dismiss).toHaveBeenCalledWith('m1');
});
