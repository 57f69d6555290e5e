/*
 * Checks the service on the platform's fakes and the real `toastHost`: what a message shows, and
 * what callers get when the system refuses or fails. Spies are restored after each test, so a
 * failure set up in one doesn't reach the next.
 */
import { localNotifications } from '@/platform/localNotifications';
import { pushMessaging } from '@/platform/pushMessaging';
import { toastHost } from '@/ui/toastHost';

import { NotificationService } from './NotificationService';

afterEach(() => jest.restoreAllMocks());

test('a message with words shows at once, and goes with a tap', () => {
  const onPress = jest.fn();
  NotificationService.displayNotification({ data: { type: 'new_message' } }, onPress);
  expect(toastHost.get().toast).toBeNull();

  NotificationService.displayNotification({ notification: { body: 'Hi' }, data: {} }, onPress);
  // The message has no title, so the translated fallback stands in.
  expect(toastHost.get().toast).toMatchObject({ text1: 'New Message', text2: 'Hi' });
  toastHost.get().toast?.onPress?.();
  expect([toastHost.get().toast, onPress.mock.calls.length]).toEqual([null, 1]);
});

test('a deleted token does not come again', async () => {
  const token = await pushMessaging.getToken();
  await NotificationService.deleteToken();
  expect(await pushMessaging.getToken()).not.toBe(token);
});

test('a system that fails gives no permission and no badge, and no failure', async () => {
  // The failed dialog is logged and becomes a plain no, so registration ends in null without a
  // failure message of its own.
  expectConsoleError(/Failed to request notification permissions/, /Failed to get badge count/);
  jest.spyOn(localNotifications, 'requestPermission').mockRejectedValue(new Error());
  jest.spyOn(localNotifications, 'getBadge').mockRejectedValue(new Error());
  expect(await NotificationService.registerForPushNotifications()).toBeNull();
  expect(await NotificationService.getBadgeCount()).toBe(0);
});

test('who refuses notifications gets no push token', async () => {
  expectConsoleError(/Registration failed/);
  const ask = jest.spyOn(localNotifications, 'requestPermission');
  // The token is there for one call only. If the refused attempt asked for it too, the granted one
  // after it would get null.
  jest
    .spyOn(pushMessaging, 'getToken')
    .mockResolvedValueOnce('token')
    .mockRejectedValue(new Error());

  ask.mockResolvedValue({ status: 'denied' });
  expect(await NotificationService.registerForPushNotifications()).toBeNull();
  ask.mockResolvedValue({ status: 'granted' });
  expect(await NotificationService.registerForPushNotifications()).toBe('token');
  // The permission is still granted, but `getToken` now rejects, which is logged and gives null.
  expect(await NotificationService.registerForPushNotifications()).toBeNull();
});
