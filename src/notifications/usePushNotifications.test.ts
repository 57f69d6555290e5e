import { renderHook } from '@testing-library/react-native';

import { APIService } from '@/api/apiService';
import { navigationService } from '@/core/navigation';
import { toastManager } from '@/ui/toastManager';

import { usePushNotifications } from './usePushNotifications';

const refresh = {
  onRefreshUnreadCount: jest.fn(async () => {}),
  onRefreshPaymentState: jest.fn(async () => {}),
};
const openChat = jest.spyOn(navigationService, 'navigateToChat').mockImplementation(() => {});
const openMatches = jest
  .spyOn(navigationService, 'navigateToMessages')
  .mockImplementation(() => {});
const openTab = jest.spyOn(navigationService, 'navigateToTab').mockImplementation(() => {});
const markOpened = jest.spyOn(APIService, 'markNotificationOpened').mockResolvedValue({});
jest.spyOn(toastManager, 'show').mockImplementation(() => {});

beforeEach(() => jest.clearAllMocks());

async function startedBy(data: Record<string, unknown>) {
  sandboxDevice.launchMessage = { data };
  return renderHook(() => usePushNotifications(refresh));
}

test('the push that started the app leads to its chat, once', async () => {
  const { unmount } = await startedBy({
    type: 'new_message',
    notification_id: 'n1',
    match_id: 'm1',
    character_name: 'Mara',
  });
  expect(openChat).toHaveBeenCalledWith({ matchId: 'm1', characterName: 'Mara' });
  expect(markOpened).toHaveBeenCalledWith('n1');
  expect(refresh.onRefreshUnreadCount).toHaveBeenCalledTimes(1);
  await unmount();
  await renderHook(() => usePushNotifications(refresh));
  expect(openChat).toHaveBeenCalledTimes(1);
});

test.each([
  [{ type: 'new_message' }, openMatches],
  [{ type: 'daily_gems' }, openMatches],
  [{}, openMatches],
  [{ type: 'character_finalized', character_id: 'c', character_name: 'Ida' }, openChat],
  [{ type: 'image_options_ready' }, openTab],
])('a tap on %j', async (data, way) => {
  await startedBy(data);
  expect([openMatches, openChat, openTab].filter((spy) => spy.mock.calls.length)).toEqual([way]);
});

test('a push that arrives refreshes what it is about, while the hook is mounted', async () => {
  const { unmount } = await renderHook(() => usePushNotifications(refresh));
  sandboxDevice.receivePush({ data: { type: 'gem_disbursement' } });
  expect(refresh.onRefreshPaymentState).toHaveBeenCalledTimes(1);
  sandboxDevice.receivePush({ data: { type: 'new_message' } });
  expect(refresh.onRefreshUnreadCount).toHaveBeenCalledTimes(1);
  await unmount();
  sandboxDevice.receivePush({ data: { type: 'new_message' } });
  expect(refresh.onRefreshUnreadCount).toHaveBeenCalledTimes(1);
});
