import { typingEtaStore } from '@/api/typingEta';
import { foregroundCoordinator } from '@/core/foreground';
import { PersonaEventEmitter } from '@/personas/personaEvents';
import '@/platform/pushMessaging';
import { fakeStamina } from '@/wallet/fakeStamina';

import { fakeMessage } from '../bubbles/fakeMessage';
import type { ChatMessage, ChatSummary } from '../types';
import { Chats } from '../unread/Chats';

import { ChatList } from './ChatList';
import { fakeSummary, said } from './fakeSummary';
import { sortChats } from './sortChats';

const START = Date.parse('2030-01-01T10:00:00Z');
const MINUTE = 60_000;
const wait = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const names = (chats: ChatSummary[]) => chats.map((chat) => chat.character_name);
const push = () =>
  sandboxDevice.receivePush({ notification: { title: 'Theo' }, data: { type: 'new_message' } });

let ends: (() => void)[] = [];

function setUp(chats: ChatSummary[]) {
  const session = new AbortController();
  const server = {
    chats,
    /** For each read in turn. */
    delays: [] as number[],
    isDown: false,
    sessionSignal: session.signal,
    /** Seconds since the start. */
    askedAt: [] as number[],
    async getChats() {
      server.askedAt.push((Date.now() - START) / 1000);
      const reply = { chats: structuredClone(server.chats) };
      const delay = server.delays.shift();
      if (delay) await new Promise((resolve) => setTimeout(resolve, delay));
      if (server.isDown) throw { status: 0 };
      return reply;
    },
    async deleteMatch(id: string | number) {
      server.chats = server.chats.filter(({ match_id }) => match_id !== id);
    },
  };
  const held = new Chats('anna', server);
  const list = new ChatList(server, held);
  const [closeChats, close, blur] = [held.open(), list.open(), list.focus()];
  ends.push(blur, close, closeChats);
  return { list, held, server, close, blur, session };
}

beforeEach(() => jest.useFakeTimers({ now: START }));

afterEach(() => {
  ends.forEach((end) => end());
  ends = [];
  typingEtaStore.evict('Theo-match');
});

test('a reload keeps the objects of all that has not changed', async () => {
  const { list, server, held } = setUp([fakeSummary('Theo'), fakeSummary('Mara')]);
  await wait(200);
  const chats = held.all;
  await list.loadChats();
  expect(held.all).toBe(chats);

  server.chats = [server.chats[1]!, { ...server.chats[0]!, unread_count: 1 }];
  await list.loadChats();
  expect(held.all[0]).toBe(chats[1]);
  expect(held.all[1]).toMatchObject({ character_name: 'Theo', unread_count: 1 });
});

test('a slow reply neither undoes a newer one nor brings back a chat that was ended', async () => {
  const { list, server, held } = setUp([fakeSummary('Theo')]);
  server.delays = [3000];
  await wait(200);
  server.chats = [...server.chats, fakeSummary('Mara')];
  await list.loadChats();
  await wait(3000);
  expect(names(held.all)).toEqual(['Theo', 'Mara']);

  server.delays = [3000];
  void list.refresh();
  await list.deleteChat('Theo-match');
  await wait(3000);
  expect(names(held.all)).toEqual(['Mara']);
  expect(list.get().isRefreshing).toBe(false);
});

test.each<[string, () => Partial<ChatSummary>, number[]]>([
  ['nothing is due', () => ({}), [0.2]],
  [
    'the player wrote 35 s ago',
    () => ({ last_message: said('user', 'Hi', 35) }),
    [0.2, 10.2, 20.2, 30.2],
  ],
  [
    'a greeting never comes',
    () => ({ is_new: true, first_message_pending: true, last_message: null }),
    Array.from({ length: 62 }, (_, look) => (look * 10_000 + 200) / 1000),
  ],
  [
    'a photo never gets finished',
    () => ({ has_generating_image: true }),
    Array.from({ length: 19 }, (_, look) => (look * 10_000 + 200) / 1000),
  ],
  [
    'a character who was written to rests for 30 more minutes',
    () => ({
      availability: 'resting',
      last_message: said('user', 'Hi'),
      stamina: fakeStamina({ stamina_full_at: null }),
    }),
    [0.2, 1810.2],
  ],
])('the requests of half an hour when %s', async (_, chat, seconds) => {
  const { server } = setUp([fakeSummary('Theo', chat())]);
  await wait(30 * MINUTE + 15_000);
  expect(server.askedAt).toEqual(seconds);
});

test('an estimate is waited for, and forgotten once the character has written', async () => {
  typingEtaStore.setEta('Theo-match', new Date(START + 2 * MINUTE).toISOString(), 'reply');
  const { server } = setUp([fakeSummary('Theo', { last_message: said('user', 'Hi') })]);
  await wait(135_000);
  server.chats = [fakeSummary('Theo', { last_message: said('character', 'Hello', 0) })];
  await wait(10 * MINUTE);
  expect(server.askedAt).toEqual([0.2, 130, 140]);
});

test('who regains stamina meanwhile puts off no look for a greeting', async () => {
  const tired = Array.from({ length: 20 }, (_, at) => {
    const stamina_full_at = new Date(START + 3 * MINUTE + at * 9000).toISOString();
    const regeneration_minutes_per_point = 3;
    return fakeSummary(`Tired ${at}`, {
      stamina: fakeStamina({ is_resting: false, stamina_full_at, regeneration_minutes_per_point }),
    });
  });
  const greeting = { is_new: true, first_message_pending: true, last_message: null };
  const { server } = setUp([fakeSummary('Theo', greeting), ...tired]);
  await wait(MINUTE);
  expect(server.askedAt).toEqual([0.2, 10.2, 20.2, 30.2, 40.2, 50.2]);
});

test('an idle list looks for an answer once others have read that one is due', async () => {
  const { server, held } = setUp([fakeSummary('Theo')]);
  await wait(2000);
  held.updateUnreadCount([fakeSummary('Theo', { last_message: said('user', 'Hi', 0) })]);
  await wait(15_000);
  expect(server.askedAt).toEqual([0.2, 12]);
});

test('what others have read ends an estimate as soon as the list is seen', async () => {
  const { list, held, blur } = setUp([fakeSummary('Theo')]);
  blur();
  typingEtaStore.setEta('Theo-match', new Date(START).toISOString(), 'reply');
  await wait(1000);
  held.updateUnreadCount([fakeSummary('Theo', { last_message: said('character', 'Hello', 0) })]);
  ends.push(list.focus());
  expect(typingEtaStore.peekEta('Theo-match')).toBeNull();
});

test('pushed messages are read once for all, and only in view', async () => {
  const { server, blur } = setUp([fakeSummary('Theo')]);
  await wait(5000);
  push();
  push();
  await wait(5000);
  blur();
  push();
  await wait(5000);
  expect(server.askedAt).toEqual([0.2, 6]);
});

test('the chat beside the list may be newer than the list, and goes with its row', async () => {
  const { list, server } = setUp([]);
  const inlineChat = { matchId: 'Theo-match', characterId: 'Theo-id', characterName: 'Theo' };
  list.set({ inlineChat });
  const beside = [];
  for (const chats of [[], [fakeSummary('Theo')], [fakeSummary('Mara')]]) {
    server.chats = chats;
    await list.loadChats();
    beside.push(list.get().inlineChat);
  }
  expect(beside).toEqual([inlineChat, inlineChat, null]);
});

test('a chat that was left shows how, whatever an earlier read says, until the next one tells', async () => {
  const row = fakeSummary('Theo', {
    is_new: true,
    unread_count: 2,
    last_message: said('user', 'Hi'),
  });
  const { list, server, held } = setUp([row, fakeSummary('Mara', { unread_count: 1 })]);
  const shown = () =>
    held.all.map(({ unread_count, last_message }) => [unread_count, last_message?.content]);
  const leave = (newest: ChatMessage | undefined, isAllSeen = true) =>
    held.takeLeft({ matchId: 'Theo-match', newest, isAllSeen });
  const asks = fakeMessage('text', { text: 'Well?' });
  const earlier = { ...asks, timestamp: '2029-12-31T10:00:00Z' };
  await wait(200);
  for (const [newest, isAllSeen, theo] of [
    [earlier, false, [2, 'Hi']],
    [undefined, true, [0, 'Hi']],
    [{ ...asks, type: 'image' }, true, [0, 'Hi']],
    [{ ...asks, timestamp: new Date().toISOString() }, true, [0, 'Well?']],
  ] as const) {
    await list.loadChats();
    server.delays = [1000];
    const read = list.loadChats();
    leave(newest, isAllSeen);
    await wait(1000);
    await read;
    expect(shown()).toEqual([theo, [1, 'Good night']]);
  }
  await list.loadChats();
  expect(shown()[0]).toEqual([2, 'Hi']);
});

test('a match that the server no longer knows has ended', async () => {
  const { list, server, held } = setUp([fakeSummary('Theo')]);
  await wait(200);
  server.deleteMatch = () => Promise.reject({ status: 404 });
  expect(await list.deleteChat('Theo-match')).toBe('ended');
  expect(held.all).toEqual([]);
});

test('what a sign-out cuts short is no failure, though the list is still there', async () => {
  const { list, server, session } = setUp([fakeSummary('Theo')]);
  server.isDown = true;
  server.deleteMatch = () => Promise.reject({ status: 0 });
  const calls = Promise.all([list.deleteChat('Theo-match'), list.loadChats()]);
  session.abort();
  expect(await calls).toEqual(['signedOut', undefined]);
  expect(list.get().hasFailed).toBe(false);
});

test('a failed poll keeps the chats and rests until there is a reason to look', async () => {
  expectConsoleError(/Failed to load chats/);
  const { list, server, held } = setUp([
    fakeSummary('Theo', { last_message: said('user', 'Hi', 0) }),
  ]);
  await wait(200);
  server.isDown = true;
  await wait(29_800);
  expect([list.get().hasFailed, names(held.all)]).toEqual([true, ['Theo']]);

  server.isDown = false;
  foregroundCoordinator.triggerRefresh();
  await wait(10_000);
  expect(server.askedAt).toEqual([0.2, 10.2, 30, 40]);
  expect(list.get().hasFailed).toBe(false);
});

test('a push is heard though the load on entering has failed', async () => {
  expectConsoleError(/Failed to load chats/);
  const { server, held } = setUp([fakeSummary('Theo')]);
  server.isDown = true;
  await wait(5000);
  server.isDown = false;
  push();
  await wait(MINUTE);
  expect([server.askedAt, names(held.all)]).toEqual([[0.2, 6], ['Theo']]);
});

test('an answer is still waited for when a deletion has overtaken the load on entering', async () => {
  const awaited = fakeSummary('Theo', { last_message: said('user', 'Hi', 45) });
  const { list, server, blur } = setUp([awaited, fakeSummary('Mara')]);
  await wait(800);
  blur();
  server.delays = [3000];
  ends.push(list.focus());
  await wait(1000);
  await list.deleteChat('Mara-match');
  await wait(15_000);
  expect(server.askedAt).toEqual([0.2, 1, 14]);
});

test('out of view it loads only for a reason, and once closed for none', async () => {
  const chat = fakeSummary('Theo', { last_message: said('user', 'Hi', 0) });
  const { list, server, blur, close } = setUp([chat]);
  await wait(100);
  blur();
  await wait(900);
  const blurAgain = list.focus();
  await wait(1000);
  blurAgain();
  await wait(8000);
  foregroundCoordinator.triggerRefresh();
  await wait(12_000);
  expect(server.askedAt).toEqual([1.2, 10]);

  server.delays = [1000];
  PersonaEventEmitter.emitPersonaChanged('other');
  close();
  foregroundCoordinator.triggerForeground();
  await wait(MINUTE);
  expect(server.askedAt).toEqual([1.2, 10, 22]);
});

test('stamina grows in view without a request, and a wake-up is looked after', async () => {
  const last_message = said('character', 'Good night');
  const { server, blur, held } = setUp([
    fakeSummary('Theo', {
      last_message,
      stamina: fakeStamina({ current: 2, stamina_full_at: '2030-01-01T12:30:00Z' }),
    }),
  ]);
  const points = () => held.all[0]?.stamina?.current;
  await wait(30 * MINUTE);
  expect([points(), server.askedAt]).toEqual([3, [0.2]]);

  const awake = fakeStamina({
    current: 4,
    is_resting: false,
    stamina_full_at: '2030-01-01T12:30:00Z',
  });
  server.chats = [fakeSummary('Theo', { last_message, stamina: awake })];
  await wait(30 * MINUTE + 15_000);
  expect([points(), server.askedAt]).toEqual([4, [0.2, 3600, 3610]]);

  blur();
  await wait(60 * MINUTE);
  expect(points()).toBe(4);
});

describe('a list that comes into view with rows from long before', () => {
  const theo = (minutesToWakeUp: number, last_message = said('user', 'Hi')) => {
    const isAwake = minutesToWakeUp === 0;
    const stamina = fakeStamina({
      current: isAwake ? 4 : 3,
      is_resting: !isAwake,
      minutes_to_threshold: isAwake ? null : minutesToWakeUp,
    });
    return [fakeSummary('Theo', { last_message, stamina })];
  };

  test('awaits an answer for when the character wakes by now', async () => {
    const { list, server, held, blur } = setUp(theo(30));
    blur();
    await held.read();
    await wait(20 * MINUTE);
    server.chats = theo(10);
    ends.push(list.focus());
    await wait(9 * MINUTE);
    server.chats = theo(0);
    await wait(MINUTE + 15_000);
    server.chats = theo(0, said('character', 'Hello', 0));
    await wait(60 * MINUTE);
    expect(server.askedAt).toEqual([0, 1200.2, 1800, 1810.2, 1820.2]);
  });

  test('awaits none that has come meanwhile', async () => {
    const { list, server, held, blur } = setUp(theo(30));
    blur();
    await held.read();
    await wait(31 * MINUTE);
    server.chats = theo(0, said('character', 'Hello', 0));
    await wait(9 * MINUTE);
    ends.push(list.focus());
    await wait(60 * MINUTE);
    expect(server.askedAt).toEqual([0, 2400, 2400.2]);
  });
});

test.each([
  ['recent', ['new', 'weary', 'unknown', 'fresh', 'also weary', 'garbled']],
  ['available', ['fresh', 'unknown', 'new', 'garbled', 'weary', 'also weary']],
] as const)('sorted by %s', (mode, order) => {
  const chat = (name: string, secondsAgo: number, current?: number) =>
    fakeSummary(name, {
      last_message: said('character', 'Hi', secondsAgo),
      stamina: current ? fakeStamina({ current }) : undefined,
    });
  const chats = [
    chat('also weary', 40, 49),
    fakeSummary('new', { is_new: true, last_message: null }),
    fakeSummary('garbled', { last_message: { ...said('user', 'Hi'), timestamp: 'soon' } }),
    chat('fresh', 30, 51),
    chat('unknown', 20),
    chat('weary', 10, 49),
  ];
  expect(names(sortChats(chats, mode))).toEqual(order);
});
