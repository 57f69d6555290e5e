import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Alert, DeviceEventEmitter, Dimensions } from 'react-native';

import { STORAGE_KEYS, StorageService } from '@/api/storage';
import { typingEtaStore } from '@/api/typingEta';
import { navigationService } from '@/core/navigation';
import { Reveals } from '@/discovery/fakeReveals';
import { scheduleStaminaRecoveryNotification } from '@/notifications/localReminders';
import { device } from '@/platform/device';
import { localNotifications } from '@/platform/localNotifications';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import { Text } from '@/ui/Text';
import { toastHost } from '@/ui/toastHost';
import { fakeStamina } from '@/wallet/fakeStamina';

import { ChatSession } from './fakeSession';
import { fakeSummary, said } from './list/fakeSummary';
import { useMessages } from './MessagesProvider';
import { MessagesScreen } from './MessagesScreen';
import type { ChatSummary } from './types';

const Tab = createBottomTabNavigator();
const LIST = 'GET /api/matches';

async function show(reply: ChatSummary[] | Response, inner = Reveals) {
  const api = fakeApi({ [LIST]: Array.isArray(reply) ? { chats: reply } : reply });
  await render(
    <NavigationContainer>
      <Tab.Navigator>
        <Tab.Screen name="Matches" component={MessagesScreen} />
      </Tab.Navigator>
    </NavigationContainer>,
    providers({ inner }),
  );
  await pass(300);
  return api;
}

/** For an open chat. */
const Session = ({ children }: { children: ReactNode }) => (
  <ChatSession>
    <Reveals>{children}</Reveals>
  </ChatSession>
);

/** What else hears of the chats, for the count on the tab. */
function Count() {
  const { refreshUnreadCount, onMatchCreated } = useMessages();
  return (
    <>
      <Text onPress={() => void refreshUnreadCount()}>Count</Text>
      <Text onPress={() => onMatchCreated('theo')}>Match</Text>
    </>
  );
}

const Counted = ({ children }: { children: ReactNode }) => (
  <Reveals>
    <Count />
    {children}
  </Reveals>
);

const row = (index = 0) => screen.getByTestId(`matches-item-${index}`);

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date('2030-01-01T10:00:00Z') });
  drawFewFrames();
  await StorageService.remove(STORAGE_KEYS.MATCHES_SORT_PREFERENCE);
});

test.each<[string, () => Partial<ChatSummary>, (string | RegExp)[], (string | RegExp)[]]>([
  ['a hundred unread', () => ({ unread_count: 100 }), ['99+', 'Good night', '1h'], []],
  ['a strained match', () => ({ is_critical: true }), ['⚠️'], ['💔', '0']],
  ['a broken one', () => ({ is_critical: true, state: 'broken' }), ['💔'], ['⚠️']],
  ['a resting character', () => ({ stamina: fakeStamina() }), ['Offline'], []],
  ['a new match', () => ({ is_new: true }), ['New!'], ['Good night']],
  ['no message', () => ({ last_message: null }), ['Start a conversation'], []],
  [
    'narration',
    () => ({ last_message: said('character', '*waves* Hello', 59) }),
    ['waves Hello', 'Just now'],
    [],
  ],
  [
    'a message without words',
    () => ({ last_message: said('user', '', 24 * 3600 - 60) }),
    ['You:', 'New message', '23h'],
    [],
  ],
  [
    'a photo on its way',
    () => ({ has_generating_image: true, is_new: true, last_message: said('user', 'Hi', 86_400) }),
    ['sending', '1d'],
    ['New!'],
  ],
  [
    'a running date',
    () => ({
      active_date: { date_instance_id: 1, title: 'Picnic', has_entered: true },
      last_message: said('user', 'Hi', 7 * 86_400),
    }),
    ['In Date', new Date('2029-12-25T10:00:00Z').toLocaleDateString()],
    [/^Lv/],
  ],
])('the row of %s', async (_, chat, shown, absent) => {
  await show([fakeSummary('Theo', chat())]);
  const { queryByText } = within(row());
  expect(shown.filter((text) => !queryByText(text))).toEqual([]);
  expect(absent.filter((text) => queryByText(text))).toEqual([]);
});

test('dots come and go on time and the minutes count on, without news from the server', async () => {
  const api = await show([fakeSummary('Theo', { last_message: said('user', 'Hi', 50) })]);
  const isTyping = () => screen.queryByTestId('matches-typing') !== null;
  expect(isTyping()).toBe(true);
  await pass(9800);
  expect(isTyping()).toBe(false);
  expect(api.asked).toHaveLength(1);

  await act(() => typingEtaStore.setEta('Theo-match', '2030-01-01T10:01:00Z', 'reply'));
  await pass(49_800);
  expect(isTyping()).toBe(false);
  await pass(200);
  expect(isTyping()).toBe(true);
  await pass(60_000);
  expect(isTyping()).toBe(false);
  expect(screen.getByText('2m')).toBeVisible();
  await act(() => typingEtaStore.evict('Theo-match'));
});

test('the chosen order is there again after a restart', async () => {
  const chats = [
    fakeSummary('Theo', { stamina: fakeStamina({ current: 5, is_resting: false }) }),
    fakeSummary('Mara', { stamina: fakeStamina({ current: 7, is_resting: false }) }),
  ];
  await show(chats);
  expect(row()).toHaveAccessibleName('Chat with Theo');
  await fireEvent.press(screen.getByRole('button', { name: 'Sort by Available First' }));
  await screen.unmount();
  await show(chats);
  expect(row()).toHaveAccessibleName('Chat with Mara');
});

test('a failed load never passes for an empty list, not even during the next try', async () => {
  expectConsoleError(/Failed to load chats/);
  const api = await show(refusal(400));
  const late = lateReply();
  api.answer({ [LIST]: late.reply });
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  await pass(100);
  expect(screen.getByTestId('matches-error-container')).toBeVisible();

  late.send({ chats: [] });
  await pass(100);
  expect(screen.getByText('No matches yet')).toBeVisible();
});

test('the first chat shows as soon as anybody has heard of it', async () => {
  const api = await show([], Counted);
  expect(screen.getByText('No matches yet')).toBeVisible();
  api.answer({ [LIST]: { chats: [fakeSummary('Theo')] } });
  await fireEvent.press(screen.getByText('Count'));
  await pass(100);
  expect(row()).toBeVisible();
});

test.each<[string, object, string]>([
  ['the chat', { chats: [fakeSummary('Theo')] }, 'matches-item-0'],
  ['that there is none after all', { chats: [] }, 'matches-empty-container'],
  ['that it has failed', refusal(400), 'matches-error-container'],
])(
  'an empty list loads from the first match on, however slow the network is, and then shows %s',
  async (_, reply, shown) => {
    if (reply instanceof Response) expectConsoleError(/Failed to load chats|Poll unread counts/);
    const api = await show([], Counted);
    const late = lateReply();
    api.answer({ [LIST]: late.reply });
    await fireEvent.press(screen.getByText('Match'));
    await pass(5000);
    expect(screen.queryByText('No matches yet')).toBeNull();
    late.send(reply);
    await pass(100);
    expect(screen.getByTestId(shown)).toBeVisible();
  },
);

test('a long press offers to end a relationship, and a tap takes the offer back', async () => {
  const open = jest.spyOn(navigationService, 'navigateToChat').mockImplementation();
  await show([fakeSummary('Theo'), fakeSummary('Mara')]);
  for (const tapped of [0, 1]) {
    await fireEvent(row(), 'longPress');
    expect(screen.getByLabelText('Delete relationship with Theo')).toBeVisible();
    await fireEvent.press(row(tapped));
    expect(screen.queryByLabelText(/^Delete/)).toBeNull();
  }
  expect(open.mock.calls).toEqual([
    [{ matchId: 'Mara-match', characterId: 'Mara-id', characterName: 'Mara' }],
  ]);
});

test.each([
  ['Back', () => DeviceEventEmitter.emit('hardwareBackPress', {})],
  ['what is told of a new match', () => navigationService.navigateToTab('Matches')],
])('a tablet that is turned upright keeps the chat, and %s leads to the list', async (_, lead) => {
  const turnTo = (width: number, height: number) => {
    const window = { width, height, scale: 1, fontScale: 1 };
    return act(() => Dimensions.set({ window, screen: window }));
  };
  const held = Dimensions.get('window');
  const tablet = jest.replaceProperty(device, 'isTablet', true);
  await turnTo(1280, 800);
  const api = await show([fakeSummary('Theo', { unread_count: 1 })], Session);
  api.answer({ 'GET /api/matches/Theo-match/chat/messages': { messages: [], has_more: false } });
  await fireEvent.press(row());
  await pass(1000);
  // What comes to the open chat is read there, though the server may not know of it yet.
  expect(row().props.accessibilityHint).toMatch(/^Open/);
  await fireEvent.changeText(screen.getByTestId('chat-message-input'), 'Half a thou');
  await turnTo(800, 1280);
  expect(screen.getByTestId('chat-message-input')).toHaveDisplayValue('Half a thou');
  expect(screen.queryByTestId('matches-list')).toBeNull();

  await act(() => void lead());
  expect(screen.queryByTestId('chat-message-input')).toBeNull();
  expect(row()).toBeVisible();
  tablet.restore();
  await turnTo(held.width, held.height);
});

test('a relationship ends only when the player is sure and the server agrees', async () => {
  expectConsoleError(/Failed to delete match/);
  const alert = jest.spyOn(Alert, 'alert');
  const toast = jest.spyOn(toastHost, 'show');
  const api = await show([fakeSummary('Theo'), fakeSummary('Mara')]);
  const tomorrow = new Date(Date.now() + 86_400_000);
  await scheduleStaminaRecoveryNotification('anna', 'Theo-id', 'Theo', null, tomorrow, 'm');
  const end = async (answer: string) => {
    await fireEvent.press(screen.getByLabelText('Delete relationship with Theo'));
    alert.mock.lastCall?.[2]?.find(({ text }) => text === answer)?.onPress?.();
    await pass(100);
  };

  await fireEvent(row(), 'longPress');
  await end('Cancel');
  expect(api.calls()).toEqual([LIST]);

  api.answer({ 'DELETE /api/matches/Theo-match': refusal(409) });
  await fireEvent(row(), 'longPress');
  await end('Delete');
  expect(toast.mock.lastCall?.[0]).toMatchObject({ type: 'error' });
  expect(await localNotifications.getScheduled()).toHaveLength(1);

  api.answer({ 'DELETE /api/matches/Theo-match': {} });
  await end('Delete');
  expect(toast.mock.lastCall?.[0]).toMatchObject({
    text2: 'You ended your relationship with Theo',
  });
  expect(screen.queryByText('Theo')).toBeNull();
  expect(row()).toHaveAccessibleName('Chat with Mara');
  expect(await localNotifications.getScheduled()).toEqual([]);
});
