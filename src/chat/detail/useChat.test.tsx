import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Alert, AppState, type AppStateStatus } from 'react-native';

import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { wait } from '@/core/timeLimit';
import { characterNews } from '@/notifications/characterNews';
import { useNotifications } from '@/notifications/NotificationProvider';
import { secretMatches } from '@/notifications/secretMatches';
import { PersonaEventEmitter } from '@/personas/personaEvents';
import { localNotifications } from '@/platform/localNotifications';
import '@/platform/pushMessaging';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { Text } from '@/ui/Text';
import { toastHost } from '@/ui/toastHost';
import { useCelebrationQueue } from '@/wallet/CelebrationProvider';

import { takePhotoBonus } from '../actions/takePhotoBonus';
import { wakeUp } from '../actions/wakeUp';
import { AWAKE, FakeChat, idsOf, resting, THEO } from '../conversation/fakeChat';
import { ChatSession } from '../fakeSession';
import { fakeSummary } from '../list/fakeSummary';
import { getMatchState } from '../matchState';
import { useMessages } from '../MessagesProvider';
import { GalleryEventEmitter } from '../photoDeleted';
import type { SendMessageResponse } from '../types';

import { useChatContext } from './ChatContext';
import { ChatProvider } from './ChatProvider';
import { useSendText } from './useSendText';

type Routes = Record<'List' | 'Chat' | 'Profile', undefined>;

const SEND = 'POST /api/matches/m/chat/send';
const NARRATION = 'PATCH /api/matches/m/narration';
const Stack = createNativeStackNavigator<Routes>();
const navigation = createNavigationContainerRef<Routes>();
const alert = jest.spyOn(Alert, 'alert');
const toast = jest.spyOn(toastHost, 'show').mockImplementation(() => {});
const appListeners = jest.mocked(AppState.addEventListener).mock.calls.map(([, hear]) => hear);

let api: FakeApi;
let server: FakeChat;
let wallet: TestWallet;
let inside: ReturnType<typeof useInside>;
let draws = 0;

const useInside = () => ({
  ...useChatContext(),
  sendText: useSendText(),
  celebrations: useCelebrationQueue(),
  updateUnreadCount: useMessages((unread) => unread.updateUnreadCount),
  seenChats: useNotifications((centre) => centre.seenChats),
});

function Inside() {
  const found = useInside();
  useEffect(() => {
    inside = found;
    draws += 1;
  });
  return null;
}

const Nothing = () => null;
const List = () => <Text>{useMessages((unread) => unread.totalUnreadCount)} unread</Text>;
const Chat = () => (
  <ChatProvider match={THEO}>
    <Inside />
  </ChatProvider>
);

async function happen(what: () => unknown) {
  await act(() => void what());
  await pass(1000);
}

const turnApp = (state: AppStateStatus) =>
  happen(() => {
    AppState.currentState = state;
    appListeners.forEach((hear) => hear(state));
  });
const push = (data: object) =>
  happen(() =>
    sandboxDevice.receivePush({ notification: {}, data: { type: 'new_message', ...data } }),
  );
const ids = () => idsOf(inside.messages.get());

/** The reply brings this state and these further fields. */
function send(state: Partial<SendMessageResponse['match_state']> = {}, rest = {}) {
  server.onSend = async (text) =>
    server.answer(text, ['Hm'], { match_state: { ...server.state, ...state }, ...rest });
  return happen(() => inside.sendText('Hello'));
}

beforeEach(async () => {
  jest.useFakeTimers();
  alert.mockClear();
  toast.mockClear();
  AppState.currentState = 'active';
  draws = 0;
  server = FakeChat.begun();
  Object.assign(server.state, { relationship_xp: 40, bad_xp: 5, theme_color: '#123456' });
  wallet = new TestWallet();
  api = fakeApi({
    'GET /api/matches': { chats: [] },
    'GET /api/matches/m/state': () => server.state,
    'GET /api/matches/m/stamina': () => server.getMatchStamina(),
    'GET /api/matches/m/chat/messages': ({ query }) =>
      server.getMessages('m', { since: Number(query.since) || undefined }),
    'POST /api/matches/m/chat/mark_read': () => server.markMessagesAsRead().then(() => ({})),
    [SEND]: ({ body }) => server.sendMessage('m', String(body?.content)),
    'GET /api/notifications': { notifications: [], unread_count: 0 },
  });
  await render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="List" component={List} />
        <Stack.Screen name="Chat" component={Chat} />
        <Stack.Screen name="Profile" component={Nothing} />
      </Stack.Navigator>
    </NavigationContainer>,
    providers({ wallet, inner: ChatSession }),
  );
  await happen(() => navigation.navigate('Chat'));
});

test('opening reads each thing once, and a whole exchange draws no reader of the context again', async () => {
  const read = ['chat/messages', 'state', 'stamina'].map((path) => `GET /api/matches/m/${path}`);
  expect(
    api
      .calls()
      .filter((call) => read.includes(call))
      .sort(),
  ).toEqual(read.sort());
  await send({ relationship_xp: 50 });
  expect(ids()).toEqual([3, 2, 1]);
  expect(draws).toBe(1);
});

test('a history that fails is told, unless the session has ended', async () => {
  const late = lateReply();
  api.answer({ 'GET /api/matches/m/chat/messages': refusal(403) });
  await happen(() => inside.conversation.load());
  expect(toast.mock.calls).toMatchObject([[{ text1: 'Message Error' }]]);

  api.answer({ 'GET /api/matches/m/chat/messages': late.reply });
  await happen(() => inside.conversation.load());
  StorageService.renewSessionSignal();
  late.send(refusal(403));
  await pass(5000);
  expect(toast).toHaveBeenCalledTimes(1);
});

test('all is read again after a time without answers, and what is being "typed" goes on', async () => {
  server.onSend = async (text) =>
    server.answer(text, ['One', 'Two'], { delivery_delays: [0, 5000] });
  await happen(() => inside.sendText('Hello'));
  server.state = { ...server.state, stamina: resting() };
  await happen(() => foregroundCoordinator.triggerRefresh());
  expect(getMatchState(inside.cache, 'm')?.stamina?.is_resting).toBe(true);
  expect(ids()).toEqual([3, 2, 1]);

  server.say('character');
  await happen(() => foregroundCoordinator.triggerRefresh());
  expect(ids()).toEqual([5, 4, 3, 2, 1]);
});

test.each([
  ['keeps it', 1],
  ['has taken note', 0],
])('a request for a date stays until the messages can be read; the server %s', async (_, kept) => {
  const late = lateReply();
  const requests = () => inside.messages.get().filter(({ type }) => type === 'date_request');
  api.answer({ 'POST /api/matches/m/date/request': late.reply });
  await happen(() => inside.dates.invitation.request());
  if (kept) server.say('user', { type: 'date_request', contents: {} });
  server.fails = () => true;
  late.send({ accepted: true, gems_charged: 50, gem_balance: 50 });
  await pass(1000);
  expect(requests()).toHaveLength(1);

  server.fails = () => false;
  await pass(10_000);
  expect([requests().length, ids()[0]! > 0]).toEqual([kept, true]);
});

test('only what is on a focused screen of an active app is marked as read', async () => {
  expect(server.marks).toEqual([1]);
  await happen(() => inside.conversation.sync());
  expect(server.marks).toEqual([1]);

  await turnApp('background');
  server.say('character');
  await happen(() => inside.conversation.sync());
  expect(server.marks).toEqual([1]);
  await turnApp('active');
  expect(server.marks).toEqual([1, 2]);

  await happen(() => navigation.navigate('Profile'));
  server.say('character');
  await turnApp('background');
  await turnApp('active');
  expect(ids()).toEqual([3, 2, 1]);
  expect(server.marks).toEqual([1, 2]);
  await happen(() => navigation.goBack());
  expect(server.marks).toEqual([1, 2, 3]);

  const chats = [fakeSummary('Theo', { character_id: 'theo' }), fakeSummary('Mara')];
  await happen(() => inside.updateUnreadCount(chats.map((chat) => ({ ...chat, unread_count: 2 }))));
  await happen(() => navigation.goBack());
  expect(server.marks).toEqual([1, 2, 3]);
  expect(screen.getByText('2 unread')).toBeOnTheScreen();
});

test('a chat that is closed from under another screen keeps unread what came meanwhile', async () => {
  await happen(() => navigation.navigate('Profile'));
  server.say('character');
  await happen(() => inside.conversation.sync());
  await happen(() => navigation.navigate('List', undefined, { pop: true }));
  expect(server.marks).toEqual([1]);
});

test('the bell and the tray hear until when all of a chat was seen, whichever way it is left', async () => {
  const seenFor = () => (Date.now() - inside.seenChats.theo!.at) / 1000;
  await pass(5000);
  await turnApp('background');
  expect(seenFor()).toBe(1);

  // Whoever comes back by a push of somebody else has not seen what came here meanwhile.
  server.say('character');
  await happen(() => navigation.navigate('Profile'));
  expect(seenFor()).toBe(2);
  await turnApp('active');
  await happen(() => navigation.goBack());

  await pass(5000);
  server.onSend = async (text) => server.answer(text, ['Hm'], { delivery_delays: [5000] });
  await happen(() => inside.sendText('Hello'));
  await turnApp('background');
  expect(seenFor()).toBe(2);
  await turnApp('active');
});

test('of a photo that is still in the making nothing was seen, but of those before it', async () => {
  const change = async (contents: object) => {
    const photo = server.say('character', { type: 'image', contents });
    await happen(() => inside.conversation.sync());
    return photo;
  };
  await change({ status: 'ready' });
  await change({ status: 'generating' });
  await pass(5000);
  await happen(() => navigation.navigate('Profile'));
  const { at, photosAt } = inside.seenChats.theo!;
  expect(at - photosAt).toBe(6000);
  await happen(() => navigation.goBack());
});

test('a match that waits for its reveal is no secret to who has found the chat', async () => {
  await happen(() => navigation.goBack());
  const reveal = secretMatches().conceal(['theo']);
  expect(secretMatches().isSecret('theo')).toBe(true);
  await happen(() => navigation.navigate('Chat'));
  expect(secretMatches().isSecret('theo')).toBe(false);
  reveal();
  await pass(500);
});

test('after a chat was read its character is news again, whoever tells of the next message', async () => {
  const tell = jest.fn();
  characterNews().tellOfPush('theo', tell);
  characterNews().tellOfUnread('theo', tell);
  expect(tell).toHaveBeenCalledTimes(1);
  await happen(() => navigation.goBack());
  characterNews().tellOfUnread('theo', tell);
  expect(tell).toHaveBeenCalledTimes(2);
});

test('a chat that outlasts its session takes no news from the next player', async () => {
  const tell = jest.fn();
  await happen(() => navigation.navigate('Profile'));
  AuthEventEmitter.emitAuthCleared();
  characterNews().tellOfPush('theo', tell);
  await happen(() => navigation.goBack());
  await happen(() => navigation.goBack());
  characterNews().tellOfUnread('theo', tell);
  expect(tell).toHaveBeenCalledTimes(1);
});

test('who leaves while an answer is being "typed" finds that one unread, not what they have read', async () => {
  await happen(() => inside.updateUnreadCount([fakeSummary('Theo', { unread_count: 2 })]));
  api.answer({ 'GET /api/matches': { chats: [fakeSummary('Theo', { unread_count: 1 })] } });
  server.onSend = async (text) => server.answer(text, ['Hm'], { delivery_delays: [5000] });
  await happen(() => inside.sendText('Hello'));
  await happen(() => navigation.goBack());
  expect(screen.getByText('1 unread')).toBeOnTheScreen();
  expect(server.marks).toEqual([1]);
});

test.each([
  ['the app', () => turnApp('background'), () => turnApp('active')],
  [
    'the chat',
    () => happen(() => navigation.navigate('Profile')),
    () => happen(() => navigation.goBack()),
  ],
])(
  'at a return to %s nothing is marked as read that has not been read yet',
  async (_, go, comeBack) => {
    await go();
    server.say('character');
    await happen(() => inside.conversation.sync());
    server.say('character');
    server.latency = () => 3000;
    await comeBack();
    expect([ids(), server.marks]).toEqual([[2, 1], [1]]);
    await pass(5000);
    expect([ids(), server.marks]).toEqual([
      [3, 2, 1],
      [1, 3],
    ]);
  },
);

test('a push is looked into only when it is for this chat and the chat is in front', async () => {
  server.say('character');
  await push({ match_id: 'other', character_id: 'theo' });
  expect(ids()).toEqual([1]);
  await push({ character_id: 'theo' });
  expect(ids()).toEqual([2, 1]);

  await happen(() => navigation.navigate('Profile'));
  server.say('character');
  await push({ match_id: 'm' });
  expect(ids()).toEqual([2, 1]);
  await happen(() => navigation.goBack());
  expect(ids()).toEqual([3, 2, 1]);
});

test('another persona reloads the messages, and a photo deleted elsewhere goes', async () => {
  server.say('character', { type: 'image' });
  await happen(() => PersonaEventEmitter.emitPersonaChanged(2));
  await happen(() => GalleryEventEmitter.emitPhotoDeleted('other', 2));
  expect(ids()).toEqual([2, 1]);
  await happen(() => GalleryEventEmitter.emitPhotoDeleted('m', 2));
  expect(ids()).toEqual([1]);
});

test('XP shows as a toast, a new level as a celebration, and the strain by what it has changed', async () => {
  await send({ relationship_xp: 70, bad_xp: 8 });
  expect(inside.prompts.get()).toMatchObject({ xpToast: { xpGained: 30 }, badXpChange: 3 });

  inside.prompts.set({ xpToast: null });
  await send(
    { relationship_xp: 110, bad_xp: undefined, level_up: { previous_level: 1, new_level: 2 } },
    { global_level_up: { previous_level: 4, new_level: 5, xp_earned: 40 } },
  );
  expect(inside.prompts.get()).toMatchObject({ xpToast: null, badXpChange: 3 });
  expect(getMatchState(inside.cache, 'm')).toMatchObject({ relationship_xp: 110, bad_xp: 8 });
  expect(inside.celebrations.get().currentCelebration).toMatchObject({
    characterId: 'theo',
    themeColor: '#123456',
    levelUpData: { new_level: 2 },
  });
  expect(wallet.get().globalLevel).toBe(5);

  await happen(() => takePhotoBonus(inside, 10, false));
  expect(getMatchState(inside.cache, 'm')?.relationship_xp).toBe(120);
  await happen(() => takePhotoBonus(inside, 10, true, 5));
  expect(inside.prompts.get().xpToast).toEqual({ xpGained: 10, previousLevel: 4, newLevel: 5 });
});

test('levels whose reply comes after the chat was left still reach the player', async () => {
  server.onSend = async (text) => {
    await wait(1500);
    return server.answer(text, ['Hm'], {
      match_state: { ...server.state, level_up: { previous_level: 1, new_level: 2 } },
      global_level_up: { previous_level: 4, new_level: 5, xp_earned: 40 },
    });
  };
  await happen(() => inside.sendText('Hello'));
  await happen(() => navigation.goBack());
  expect(inside.celebrations.get().currentCelebration).toMatchObject({ themeColor: '#123456' });
  expect(wallet.get().globalLevel).toBe(5);
});

test.each([
  [0, undefined],
  [1, { previous_level: 1, new_level: 2 }],
])('a message whose reply is lost brings its gems and %i celebration', async (levels, record) => {
  api.answer({
    'GET /api/users/me/state': { gem_balance: 10 },
    [SEND]: () => {
      server.say('user', { text: 'Hello' });
      server.state = { ...server.state, relationship_level: 1 + levels };
      return refusal(504);
    },
  });
  await happen(() => inside.sendText('Hello'));
  expect(wallet.get().gemBalance).toBe(10);
  expect(inside.celebrations.get().currentCelebration?.levelUpData).toEqual(record);
});

test('only of a character who rests is one reminded, until a wake-up', async () => {
  const stamina = resting();
  const planned = async () =>
    (await localNotifications.getScheduled()).map(({ identifier, trigger }) => [
      identifier,
      trigger,
    ]);
  await send({ stamina: { ...stamina, is_resting: false } });
  expect(await planned()).toEqual([]);
  await send({ stamina });
  const date = new Date(stamina.stamina_full_at ?? '');
  expect(await planned()).toEqual([['stamina-theo', { date }]]);

  api.answer({ 'POST /api/matches/m/stamina/refill': { stamina: AWAKE } });
  await happen(() => wakeUp(inside, wallet, 'gems'));
  expect(await planned()).toEqual([]);
});

test('a refused message is explained by an alert, a lack of energy by its own prompt', async () => {
  api.answer({ [SEND]: refusal(429, { type: 'problems/energy-depleted', detail: 'None left' }) });
  await send();
  expect(inside.prompts.get().isEnergyWanted).toBe(true);
  expect(alert).not.toHaveBeenCalled();

  api.answer({ [SEND]: refusal(400, { detail: 'Too long' }) });
  await send();
  expect(alert.mock.calls).toEqual([['Message Failed', 'Too long', expect.anything()]]);
});

test('a rejected photo is told with its refund, and the wallet is read again', async () => {
  const refresh = jest.spyOn(wallet, 'refreshUserState').mockResolvedValue();
  const photo = server.say('user', { type: 'image', contents: { processing: true } });
  await happen(() => inside.messages.add(photo));
  server.change(photo.message_id, { processing: false, status: 'rejected' });
  await pass(10_000);
  expect(toast.mock.calls).toMatchObject([[{ text1: 'Photo not accepted', visibilityTime: 5000 }]]);
  expect(refresh).toHaveBeenCalledTimes(1);
});

test('narration is asked about once, and again only when the answer did not arrive', async () => {
  const narrate = async () => {
    server.say('character', { contents: { text: '*waves*', narration_format: 'wrap_narration' } });
    await push({ match_id: 'm' });
  };
  const sayNo = () => happen(() => alert.mock.lastCall?.[2]?.[0]?.onPress?.());
  await send();
  expect(alert).not.toHaveBeenCalled();

  await narrate();
  await narrate();
  expect(alert).toHaveBeenCalledTimes(1);
  await sayNo();
  api.answer({ [NARRATION]: ({ body }) => Object.assign(server.state, body) });
  await narrate();
  await sayNo();
  expect(api.askedFor(NARRATION).at(-1)?.body).toEqual({ always_narrate: false });

  await happen(() => navigation.goBack());
  await happen(() => navigation.navigate('Chat'));
  await narrate();
  expect(alert).toHaveBeenCalledTimes(2);
});
