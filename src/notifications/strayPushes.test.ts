import { renderHook } from '@testing-library/react-native';

import { forgetAccount } from '@/account/deletion';
import { StorageService } from '@/api/storage';
import type { UserAccount } from '@/api/types';
import { navigationService } from '@/core/navigation';
import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';
import { pushMessaging } from '@/platform/pushMessaging';
import { pass } from '@/testing/clock';
import { fakeApi } from '@/testing/fakeApi';
import { toastManager } from '@/ui/toastManager';

import { fetchLocalNotifications } from './centre/tray';
import { setupForegroundNotificationHandler } from './foregroundHandler';
import { registerDevice } from './registerDevice';
import { usePushNotifications } from './usePushNotifications';
import { clearUserNotificationState } from './userNotificationState';

const MESSAGE = { type: 'new_message', notification_id: 'n1', match_id: 'm1' };
const inTray = (identifier: string, data: Record<string, string>) => ({
  identifier,
  title: 'Mara',
  body: '',
  data,
  deliveredAt: new Date(),
});
// Of the second, which Android put there itself, no data can be read.
const TRAY = [inTray('push', MESSAGE), inTray('bare', {}), inTray('gems', { type: 'daily_gems' })];

const show = jest.spyOn(toastManager, 'show').mockImplementation(() => {});
const openChat = jest.spyOn(navigationService, 'navigateToChat').mockImplementation(() => {});
const dismiss = jest.spyOn(localNotifications, 'dismiss');
const onOpenedApp = jest.spyOn(pushMessaging, 'onOpenedApp');
const currentUser = jest.spyOn(StorageService, 'getCurrentUser');
jest.spyOn(localNotifications, 'getPresented').mockResolvedValue(TRAY);
jest.spyOn(localNotifications, 'requestPermission').mockResolvedValue({ status: 'granted' });

const signIn = (user_id?: string) =>
  currentUser.mockResolvedValue(user_id ? ({ user_id } as UserAccount) : null);

async function whatGetsThrough() {
  const onPress = () => {};
  const remove = setupForegroundNotificationHandler({
    onMessagePress: onPress,
    onNewMatchPress: onPress,
    onDailyGemsPress: onPress,
    onStaminaRecoveryPress: onPress,
  });
  sandboxDevice.launchMessage = { data: MESSAGE };
  await renderHook(() => usePushNotifications());
  onOpenedApp.mock.lastCall?.[0]({ data: MESSAGE });
  TRAY.forEach(({ data }) => sandboxDevice.receivePush({ data }));
  await pass(10);
  remove();
  const listed = await fetchLocalNotifications();
  return { toasts: show.mock.calls.length, chats: openChat.mock.calls.length, listed };
}
const ALL = { toasts: 3, chats: 2, listed: TRAY };
const ONLY_THE_REMINDER = { toasts: 1, chats: 0, listed: TRAY.slice(2) };

beforeEach(async () => {
  jest.useFakeTimers();
  fakeApi({ 'POST /api/push/register': {}, 'POST /api/push/notifications/n1/opened': {} });
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  await clearUserNotificationState('anna');
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

test.each([
  ['nobody', undefined, ONLY_THE_REMINDER],
  ['another player', 'bob', ONLY_THE_REMINDER],
  ['the same player', 'anna', ALL],
])('after a session has ended, with %s signed in', async (_who, userId, expected) => {
  signIn(userId);
  expect(await whatGetsThrough()).toEqual(expected);
});

test('a player who comes and goes unregistered changes nothing', async () => {
  await clearUserNotificationState('bob');
  signIn('bob');
  expect(await whatGetsThrough()).toEqual(ONLY_THE_REMINDER);
});

test.each([
  ['bob', [['push'], ['bare']], null],
  ['anna', [], { data: MESSAGE }],
])('a registration by %s drops only what was not theirs', async (userId, dismissed, launch) => {
  signIn(userId);
  sandboxDevice.launchMessage = { data: MESSAGE };
  await registerDevice();
  expect([dismiss.mock.calls, await pushMessaging.getLaunchMessage()]).toEqual([dismissed, launch]);
  expect(await whatGetsThrough()).toEqual(ALL);
});

test('a deleted account is not remembered, nor that it had registered the device', async () => {
  await StorageService.saveFcmToken('token');
  await forgetAccount('anna');
  await pass(10);
  expect(await keyValueStore.allKeys()).toEqual([]);
});
