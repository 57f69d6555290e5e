import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { APIService } from '@/api/apiService';
import { foregroundCoordinator } from '@/core/foreground';
import { localNotifications } from '@/platform/localNotifications';

import { MessagesProvider, useMessages } from './MessagesProvider';
import type { ChatSummary } from './types';

const mockAuth = { user: { user_id: 'anna' }, isAuthenticated: true };
jest.mock('@/account/AuthProvider', () => ({ useAuth: () => mockAuth }));

const getChats = jest.spyOn(APIService, 'getChats');
const chat = (id: string, unread_count: number, has_generating_image = false) =>
  ({
    character_id: id,
    character_name: id,
    avatar_url: null,
    unread_count,
    has_generating_image,
  }) as ChatSummary;
const serve = (...chats: ChatSummary[]) => getChats.mockResolvedValue({ chats });

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const badge = () => localNotifications.getBadge();

async function open() {
  const { result, rerender } = await renderHook(useMessages, { wrapper: MessagesProvider });
  const heard: string[] = [];
  result.current.onNewUnreadMessage((id) => heard.push(`message ${id}`));
  result.current.onPhotoReady((id) => heard.push(`photo ${id}`));
  return { messages: result, rerender, heard };
}

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  Object.assign(mockAuth, { user: { user_id: 'anna' }, isAuthenticated: true });
  getChats.mockReset();
});
afterEach(() => jest.useRealTimers());

test('counts what is unread in all chats, and keeps the count when the server fails', async () => {
  expectConsoleError(/Failed to refresh unread count/);
  const { messages } = await open();
  serve(chat('mara', 3), chat('theo', 2));
  await act(() => messages.current.refreshUnreadCount());
  expect(messages.current.totalUnreadCount).toBe(5);
  expect(await badge()).toBe(5);

  getChats.mockRejectedValue({ status: 500 });
  await act(() => messages.current.refreshUnreadCount());
  await act(() => messages.current.clearUnreadForCharacter('mara'));
  expect(messages.current.totalUnreadCount).toBe(2);
  expect(await badge()).toBe(2);
});

test('the next account sees no count of the last one, not even through a late reply', async () => {
  const { messages, rerender } = await open();
  serve(chat('mara', 3));
  await act(() => messages.current.refreshUnreadCount());
  let reply = (_: { chats: ChatSummary[] }) => {};
  getChats.mockReturnValue(new Promise((resolve) => (reply = resolve as typeof reply)));
  const late = messages.current.refreshUnreadCount();

  mockAuth.user = { user_id: 'bob' };
  await rerender(undefined);
  reply({ chats: [chat('mara', 4)] });
  await act(() => late);
  expect(messages.current.totalUnreadCount).toBe(0);
  expect(await badge()).toBe(0);
});

test('for a minute after a match it tells of new messages', async () => {
  const { messages, heard } = await open();
  serve(chat('mara', 2), chat('theo', 1));
  messages.current.onMatchCreated('theo');
  await pass(0);
  expect(heard).toEqual([]);
  await pass(5000);
  expect(heard).toEqual(['message theo']);

  serve(chat('mara', 3), chat('theo', 2));
  await act(() => messages.current.clearUnreadForCharacter('theo'));
  await pass(5000);
  expect(heard).toEqual(['message theo', 'message mara']);

  await pass(60_000);
  getChats.mockClear();
  await pass(20_000);
  expect(getChats).not.toHaveBeenCalled();
});

test('it tells when a photo is finished, and looks for none in the background', async () => {
  const onBackground = jest.spyOn(foregroundCoordinator, 'onBackground');
  const { messages, heard } = await open();
  const leave = onBackground.mock.calls[0]![0];
  serve(chat('mara', 0, true));
  messages.current.watchPhotoGeneration('mara');
  await pass(5000);

  await leave();
  getChats.mockClear();
  serve(chat('mara', 0, false));
  await pass(20_000);
  expect(getChats).not.toHaveBeenCalled();

  foregroundCoordinator.triggerForeground();
  await pass(0);
  expect(heard).toEqual(['photo mara']);
});
