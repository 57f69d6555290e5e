import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { localNotifications } from '@/platform/localNotifications';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { fakeSummary } from './list/fakeSummary';
import { MessagesProvider, useMessages } from './MessagesProvider';

const GET_CHATS = 'GET /api/matches';

let api: FakeApi;

const chat = (id: string, unread_count: number, has_generating_image = false) => ({
  character_id: id,
  unread_count,
  has_generating_image,
});
const serve = (...chats: object[]) => api.answer({ [GET_CHATS]: { chats } });
const badge = () => localNotifications.getBadge();

async function open() {
  const player = new Player();
  const { result } = await renderHook(
    () => useMessages(),
    providers({ player, inner: MessagesProvider }),
  );
  const heard: string[] = [];
  result.current.onNewUnreadMessage((id) => heard.push(`message ${id}`));
  result.current.onPhotoReady((id) => heard.push(`photo ${id}`));
  return { messages: result, player, heard };
}

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  api = fakeApi();
});
afterEach(() => jest.useRealTimers());

test('counts what is unread in all chats, and keeps the count when the server fails', async () => {
  expectConsoleError(/Failed to refresh unread count/);
  const { messages } = await open();
  serve(chat('mara', 3), chat('theo', 2));
  await act(() => messages.current.refreshUnreadCount());
  expect(messages.current.totalUnreadCount).toBe(5);
  expect(await badge()).toBe(5);

  api.answer({ [GET_CHATS]: refusal(500) });
  await act(() => messages.current.refreshUnreadCount());
  await act(() => messages.current.clearUnreadForCharacter('mara'));
  expect(messages.current.totalUnreadCount).toBe(2);
  expect(await badge()).toBe(2);
});

test('the next account sees no count of the last one, not even through a late reply', async () => {
  const { messages, player } = await open();
  serve(chat('mara', 3));
  await act(() => messages.current.refreshUnreadCount());
  const late = lateReply();
  api.answer({ [GET_CHATS]: late.reply });
  const refresh = messages.current.refreshUnreadCount();

  await player.become('bob');
  late.send({ chats: [chat('mara', 4)] });
  await act(() => refresh);
  expect(messages.current.totalUnreadCount).toBe(0);
  expect(await badge()).toBe(0);
});

test('an answer undoes neither a newer one nor what was read meanwhile', async () => {
  const { messages } = await open();
  const ask = async () => {
    const late = lateReply();
    api.answer({ [GET_CHATS]: late.reply });
    void messages.current.refreshUnreadCount();
    await pass(10);
    return async (count: number) => {
      late.send({ chats: [chat('mara', count), chat('theo', 1)] });
      await pass(10);
      return messages.current.totalUnreadCount;
    };
  };
  const [tellOld, tellNew] = [await ask(), await ask()];
  expect([await tellNew(2), await tellOld(1)]).toEqual([3, 3]);

  // The list of chats asks, too.
  const tellOlder = await ask();
  await act(() => messages.current.updateUnreadCount([fakeSummary('Mara', { unread_count: 5 })]));
  expect(await tellOlder(1)).toBe(5);

  const tellLate = await ask();
  await act(() => messages.current.clearUnreadForCharacter('mara'));
  expect(await tellLate(2)).toBe(1);
});

test('reads that the end of the session cuts off are no failures', async () => {
  const { messages } = await open();
  const late = lateReply();
  api.answer({ [GET_CHATS]: late.reply });
  const refresh = messages.current.refreshUnreadCount();
  await act(() => messages.current.onMatchCreated('mara'));
  await pass(100);
  expect(api.calls()).toEqual([GET_CHATS, GET_CHATS]);

  // Before the provider hears of it. A line on the console would fail this test.
  StorageService.renewSessionSignal();
  late.send(refusal(401));
  await act(() => refresh);
  await pass(100);
});

test('a look that the end of the session cuts off tells of nothing', async () => {
  const { messages, heard } = await open();
  serve(chat('nova', 0, true), chat('theo', 0));
  messages.current.watchPhotoGeneration('nova');
  await pass(1000);
  // Others read them, too.
  serve(chat('nova', 0), chat('theo', 1));
  await act(() => messages.current.refreshUnreadCount());
  const late = lateReply();
  api.answer({ [GET_CHATS]: late.reply });
  await pass(4000);

  // Before the provider hears of it.
  StorageService.renewSessionSignal();
  late.send(refusal(401));
  await pass(100);
  expect(heard).toEqual([]);
});

test('for a minute after a match it tells of new messages', async () => {
  const { messages, heard } = await open();
  serve(chat('mara', 2), chat('theo', 1));
  await act(() => messages.current.onMatchCreated('theo'));
  await pass(0);
  expect(heard).toEqual([]);
  await pass(5000);
  expect(heard).toEqual(['message theo']);

  serve(chat('mara', 3), chat('theo', 2));
  await act(() => messages.current.clearUnreadForCharacter('theo'));
  await pass(5000);
  expect(heard).toEqual(['message theo', 'message mara']);

  await pass(60_000);
  api.asked.length = 0;
  await pass(20_000);
  expect(api.asked).toEqual([]);
});

test('it tells when a photo is finished, and looks for none in the background', async () => {
  const onBackground = jest.spyOn(foregroundCoordinator, 'onBackground');
  const { messages, heard } = await open();
  const leave = onBackground.mock.calls[0]![0];
  serve(chat('mara', 0, true));
  messages.current.watchPhotoGeneration('mara');
  await pass(5000);

  await leave();
  api.asked.length = 0;
  serve(chat('mara', 0, false));
  await pass(20_000);
  expect(api.asked).toEqual([]);

  foregroundCoordinator.triggerForeground();
  await pass(0);
  expect(heard).toEqual(['photo mara']);
});

test('a list that was asked for before a photo does not tell of its end', async () => {
  const { messages, heard } = await open();
  serve(chat('mara', 0));
  await act(() => messages.current.onMatchCreated('mara'));
  await pass(1000);
  const late = lateReply();
  api.answer({ [GET_CHATS]: late.reply });
  await pass(5000);
  messages.current.watchPhotoGeneration('mara');
  serve(chat('mara', 0, true));
  late.send({ chats: [chat('mara', 0)] });
  await pass(6000);
  expect(heard).toEqual([]);
  serve(chat('mara', 0));
  await pass(5000);
  expect(heard).toEqual(['photo mara']);
});

test('a match made meanwhile does not end the watch for a photo', async () => {
  const { messages, heard } = await open();
  serve(chat('mara', 0, true));
  messages.current.watchPhotoGeneration('mara');
  await act(() => messages.current.onMatchCreated('theo'));
  await pass(120_000);
  serve(chat('mara', 0));
  await pass(5000);
  expect(heard).toEqual(['photo mara']);
});

test('the first photo of a run makes no news of what has long been unread', async () => {
  const { messages, heard } = await open();
  serve(chat('mara', 0), chat('theo', 4));
  messages.current.watchPhotoGeneration('mara');
  await pass(0);
  expect(heard).toEqual(['photo mara']);

  serve(chat('mara', 0), chat('theo', 5));
  await pass(5000);
  expect(heard).toEqual(['photo mara', 'message theo']);
});
