import { act, renderHook } from '@testing-library/react-native';

import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import { appsFlyerProvider } from '@/attribution/providers';
import { foregroundCoordinator } from '@/core/foreground';
import { localNotifications } from '@/platform/localNotifications';
import { Player } from '@/testing/Player';

import { leaveDevice } from './strayPushes';
import { useNotificationPermissionSync } from './useNotificationPermissionSync';

const permission = jest.spyOn(localNotifications, 'getPermission');
jest.spyOn(localNotifications, 'requestPermission').mockResolvedValue({ status: 'granted' });
const register = jest.spyOn(APIService, 'registerPushToken');
const unregister = jest.spyOn(APIService, 'unregisterPushToken');
const measureUninstall = jest.spyOn(appsFlyerProvider, 'updateServerUninstallToken');

async function comeBack(status: string) {
  permission.mockResolvedValue({ status });
  await act(async () => {
    foregroundCoordinator.triggerForeground();
    await new Promise((resolve) => setTimeout(resolve));
  });
  return StorageService.getFcmToken();
}

test('the registration follows the permission, and a failed one is tried again', async () => {
  await renderHook(useNotificationPermissionSync, { wrapper: new Player().Session });
  register.mockRejectedValueOnce({ status: 503 });
  expect(await comeBack('granted')).toBeNull();
  register.mockResolvedValue({ gems_granted: 0, gem_balance: 0 });
  const token = await comeBack('granted');
  expect(token).toEqual(expect.any(String));
  await comeBack('granted');
  expect(register).toHaveBeenCalledTimes(2);
  expect(measureUninstall.mock.calls).toEqual([[token]]);

  permission.mockRejectedValueOnce(new Error('The system does not answer'));
  expect(await comeBack('denied')).toBe(token);

  unregister.mockRejectedValue({ status: 0 });
  expect(await comeBack('denied')).toBeNull();
  expect(unregister).toHaveBeenCalledWith(token);
});

test('the token that another player has left stands for no registration', async () => {
  const bob = new Player('bob');
  jest.spyOn(StorageService, 'getCurrentUser').mockResolvedValue(bob.get().user);
  await StorageService.saveFcmToken('token');
  await leaveDevice('anna');
  await renderHook(useNotificationPermissionSync, { wrapper: bob.Session });
  register.mockClear();
  register.mockRejectedValueOnce({ status: 503 });
  for (const calls of [1, 2, 2]) {
    await comeBack('granted');
    expect(register).toHaveBeenCalledTimes(calls);
  }
});

test('nothing is registered for nobody', async () => {
  register.mockClear();
  await renderHook(useNotificationPermissionSync, { wrapper: new Player(null).Session });
  await comeBack('granted');
  expect(register).not.toHaveBeenCalled();
});
