/*
 * Sets the badge to 2, 0 and 1 and expects the package to be called for 2 and 1 alone.
 */
import * as Notifications from 'expo-notifications';

import { localNotifications } from '../localNotifications';

jest.mock('expo-notifications', () => ({ setBadgeCountAsync: jest.fn() }));

test('the package hears of no badge of 0, for which it would empty the tray', async () => {
  for (const count of [2, 0, 1]) await localNotifications.setBadge(count);
  expect(jest.mocked(Notifications.setBadgeCountAsync).mock.calls).toEqual([[2], [1]]);
});
