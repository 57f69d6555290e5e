/*
 * Checks what the bell counts and what its list shows, with the chats and the notifications served
 * by a fake API. `showBell` renders the badge together with `Reader`, which hands the context
 * value over in `centre` and offers a text to press that loads the unread chats. A test sets the
 * server's replies first, then shows the bell, and reads the number from the badge's accessibility
 * label.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect, type ReactNode } from 'react';
import { Text } from 'react-native';

import { MessagesProvider, useMessages } from '@/chat/MessagesProvider';
import { navigationService } from '@/core/navigation';
import { keyValueStore } from '@/platform/keyValueStore';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { silence } from '@/testing/fakeNetwork';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { GET_HISTORY, GET_SOCIAL, sent, social } from './fakeNews';
import { NotificationBadge } from './NotificationBadge';
import {
  NotificationProvider,
  useNotifications,
  type NotificationContextValue,
} from './NotificationProvider';

/**
 * Unseen unless a time is given; the number becomes both the id and part of the title.
 */
const like = (id: number, seen_at: string | null = null) =>
  social(String(id), { type: 'poke', title: `Like ${id}`, seen_at });

const GET_CHATS = 'GET /api/matches';

let api: FakeApi;
const serve = (notifications: object[]) => api.answer({ [GET_SOCIAL]: { notifications } });

const Surroundings = ({ children }: { children: ReactNode }) => (
  <NotificationProvider>
    <MessagesProvider>{children}</MessagesProvider>
  </NotificationProvider>
);

let centre: NotificationContextValue;

function Reader() {
  const read = useMessages((messages) => messages.refreshUnreadCount);
  const value = useNotifications();
  useEffect(() => void (centre = value));
  return <Text onPress={() => void read()}>Read the chats</Text>;
}

async function readChats() {
  await fireEvent.press(screen.getByText('Read the chats'));
  await pass(10);
}

/**
 * Loads the chats once after the first render, because the bell holds back its number until it has
 * heard of them.
 */
async function showBell() {
  const player = new Player();
  const bell = (
    <>
      <NotificationBadge />
      <Reader />
    </>
  );
  await render(bell, providers({ player, inner: Surroundings }));
  await pass(100);
  await readChats();
  return player;
}

/**
 * Reads the label rather than the bubble, which stops at "99+". The result is undefined when the
 * label has no number, as in "No new notifications".
 */
const shownCount = () =>
  /\d+/.exec(String(screen.getByTestId('notification-badge-status').props.accessibilityLabel))?.[0];

beforeEach(async () => {
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  jest.useFakeTimers();
  api = fakeApi({
    [GET_HISTORY]: { notifications: [] },
    [GET_CHATS]: { chats: [] },
    'POST /api/notifications/mark-all-seen': {},
  });
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  [0, null, 'No new notifications'],
  [1, '1', '1 unread notification. Tap to view.'],
  [100, '99+', '100 unread notifications. Tap to view.'],
])('%i unseen notifications', async (count, bubble, label) => {
  // The entry with id -1 is already seen and must not count: with a count of 0 the label still
  // says that there is nothing new.
  serve([like(-1, '2026-01-01'), ...Array.from({ length: count }, (_, id) => like(id))]);
  await showBell();
  expect(screen.getByLabelText(label)).toBeTruthy();
  if (bubble) expect(screen.getByText(bubble)).toBeTruthy();
});

test('a message counts while it is unread in its chat, and while that is not before the eyes', async () => {
  expectConsoleError(/Failed to refresh unread count/);
  const [mara, theo] = [{ match_id: 'm1' }, { character_id: 'theo' }];
  const history = [
    sent('a', { data: mara }),
    sent('b', { data: mara }),
    sent('c', { data: theo, type: 'proactive_message' }),
    sent('d', { data: { match_id: 'ended' } }),
    sent('e', { data: theo, type: 'ai_image_ready' }),
  ];
  serve([like(1)]);
  const late = lateReply();
  api.answer({ [GET_HISTORY]: { notifications: history }, [GET_CHATS]: late.reply });
  await showBell();
  expect(screen.queryByText('🔔')).toBeNull();
  // Even a failed reply ends the waiting. With no chats to compare with, everything counts: the
  // like and the five entries of the history make 6.
  late.send(refusal(500));
  await pass(10);
  expect(screen.getByText('🔔')).toBeTruthy();
  const counts = [shownCount()];
  const look = async (ofMara: number, ofTheo: number) => {
    const chats = [
      { match_id: 'm1', character_id: 'mara', unread_count: ofMara },
      { match_id: 'm2', character_id: 'theo', unread_count: ofTheo },
    ];
    api.answer({ [GET_CHATS]: { chats } });
    await readChats();
    counts.push(shownCount());
  };
  // The like counts 1, Mara's chat has 1 unread, Theo's single message 1 although his chat reports
  // 3, and his photo 1, which makes 4. The message of the ended match has no chat in the reply and
  // drops out.
  await look(1, 3);
  // With Mara's chat read, the like, Theo's message and his photo remain, which makes 3.
  await look(0, 1);
  // Theo's chat is now in view, so neither his message nor his photo counts. The like and Mara's
  // two messages make 3 again.
  jest.spyOn(navigationService, 'isChatInView').mockImplementation((id) => id === 'theo');
  await look(2, 1);
  expect(counts).toEqual(['6', '4', '3', '3']);
});

test('a photo counts until it was seen in its chat, whenever the bell hears of it', async () => {
  const photo = (id: string, character_id: string) =>
    sent(id, { data: { character_id }, type: 'ai_image_ready' });
  // The third photo is built now, before the chat is seen, but the bell hears of it only later.
  const [ofMara, ofTheo, unheard] = [photo('a', 'mara'), photo('b', 'theo'), photo('c', 'theo')];
  const theo = { matchId: 'm2', characterId: 'theo', characterName: 'Theo' };
  const counts: unknown[] = [];
  const hear = async (...notifications: object[]) => {
    api.answer({ [GET_HISTORY]: { notifications } });
    await act(() => centre.fetchNotifications());
    counts.push(shownCount());
  };
  serve([]);
  await showBell();
  await hear(ofMara, ofTheo);
  // Of the photo that was still in the making there, the player has seen nothing.
  await act(() => centre.seeChat(theo, { at: Date.now(), photosAt: 0 }));
  counts.push(shownCount());
  // Now the photos count as seen up to this moment. Both of Theo's early ones drop out, even the
  // one first heard of afterwards, and Mara's is left. Photo `d` is built a second later and lifts
  // the count to 2.
  await act(() => centre.seeChat(theo, { at: Date.now(), photosAt: Date.now() }));
  await pass(1000);
  await hear(ofMara, ofTheo, unheard);
  await hear(ofMara, ofTheo, unheard, photo('d', 'theo'));
  expect(counts).toEqual(['2', '2', '1', '2']);
});

test('the bell waits for the chats, but not as long as a bad network takes', async () => {
  serve([like(1)]);
  // The chats never answer here, so the number can appear only because the bell gives up waiting.
  api.answer({ [GET_CHATS]: silence });
  await showBell();
  expect(screen.queryByText('🔔')).toBeNull();
  await pass(3000);
  expect(shownCount()).toBe('1');
});

test('whoever has looked at the list has nothing unseen', async () => {
  serve([like(1), like(2)]);
  await showBell();
  await fireEvent.press(screen.getByTestId('notification-badge-status'));
  expect(screen.getByText('Like 2')).toBeTruthy();

  // From here on the server reports both likes as seen, which the bell has to show once the list
  // is closed.
  serve([like(1, '2026-01-01'), like(2, '2026-01-01')]);
  await pass(300);
  await fireEvent.press(screen.getByTestId('notifications-bottom-sheet-overlay'));
  await pass(300);
  expect(api.calls()).toContain('POST /api/notifications/mark-all-seen');
  expect(screen.queryByText('Like 2')).toBeNull();
  expect(screen.getByLabelText('No new notifications')).toBeTruthy();
});

test('the next account sees nothing of the last one', async () => {
  serve([like(1)]);
  const player = await showBell();
  await fireEvent.press(screen.getByTestId('notification-badge-status'));
  await player.signOut();
  expect(screen.queryByTestId('notification-badge-status')).toBeNull();

  // The social list never loads for `bob`, so a like in his bell could only be left over from the
  // last account.
  api.answer({ [GET_SOCIAL]: silence });
  await player.become('bob');
  await pass(100);
  expect(screen.getByLabelText('No new notifications')).toBeTruthy();
  expect(screen.queryByTestId('notifications-bottom-sheet-overlay')).toBeNull();
});
