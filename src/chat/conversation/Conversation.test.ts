import { typingEtaStore } from '@/api/typingEta';
import { wait } from '@/core/timeLimit';

import { sendText } from '../actions/sendText';
import { getMatchState } from '../matchState';
import type { ChatMessage } from '../types';

import { endVisits, FakeChat, openVisit, resting } from './fakeChat';

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const MINUTE = 60_000;
const inSeconds = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString();

async function opened(server?: FakeChat) {
  const chat = openVisit({ server });
  await pass(0);
  return chat;
}

beforeEach(() => jest.useFakeTimers({ now: 1_800_000_000_000 }));
afterEach(endVisits);

describe('an open chat asks for news', () => {
  test('not at all while nothing is due', async () => {
    const server = FakeChat.begun();
    server.say('user', { timestamp: inSeconds(-61) });
    openVisit({ server });
    await pass(60 * MINUTE);
    expect(server.times()).toEqual([0]);
  });

  test('every 5 seconds for the first message, for 3 minutes', async () => {
    const silent = await opened(new FakeChat());
    await pass(10 * MINUTE);
    expect(silent.server.times().slice(0, 4)).toEqual([0, 0.1, 5.1, 10.1]);
    expect(silent.server.times().at(-1)).toBe(180.1);

    const { server, ids, events } = await opened(new FakeChat());
    await pass(7000);
    server.say('character');
    await pass(10 * MINUTE);
    expect(server.times()).toEqual([0, 0.1, 5.1, 10.1]);
    expect(ids()).toEqual([1]);
    expect(events.narrated).not.toHaveBeenCalled();
  });

  test('when a resting character will have woken, and then until it has answered', async () => {
    const server = FakeChat.begun();
    server.state.stamina = { ...resting(), stamina_full_at: null };
    server.onSend = async (text) =>
      server.answer(text, [], { generation_metadata: { delayed: true } });
    const chat = await opened(server);
    await sendText(chat, 'Hello?');
    await pass(12 * MINUTE + 15_000);
    expect(chat.typing.get().isTyping).toBe(false);
    server.say('character');
    await pass(60 * MINUTE);
    expect(server.times()).toEqual([0, 730, 740]);
    expect(typingEtaStore.getEta('m')).toBeNull();
  });

  test('for an answer that was promised during an earlier visit', async () => {
    const server = FakeChat.begun();
    server.say('user', { timestamp: inSeconds(-300) });
    typingEtaStore.setEta('m', inSeconds(120), 'reply');
    const { ids } = await opened(server);
    await pass(125_000);
    server.say('character');
    await pass(60 * MINUTE);
    expect(server.times()).toEqual([0, 130]);
    expect(ids()).toEqual([3, 2, 1]);
  });

  test('every 3 seconds while a photo is checked and shortly after, then as for any message', async () => {
    const { server, messages } = await opened();
    const photo = server.say('user', { type: 'image', contents: { processing: true } });
    messages.add(photo);
    await pass(7000);
    server.change(photo.message_id, { processing: false });
    await pass(10 * MINUTE);
    expect(server.times()).toEqual([0, 3, 6, 9, 12, 15, 18, 28, 38, 48, 58, 68]);
    // Each asks for what has changed since the one before it.
    const cursors = server.asked.slice(1).map(({ query }) => query.since! - 1_800_000_000);
    expect(cursors).toEqual(server.times().slice(0, -1));
  });

  test('closely after a wake-up: until the character speaks, and 30 times at most', async () => {
    const { server, conversation } = await opened();
    conversation.awaitFirstWords();
    await pass(7000);
    server.say('character');
    await pass(10 * MINUTE);
    expect(server.times()).toEqual([0, 0.1, 3.1, 6.1, 9.1]);

    conversation.awaitFirstWords();
    await pass(10 * MINUTE);
    expect(server.asked).toHaveLength(5 + 30);
  });

  test('one look at a time, however slow the server and however often someone calls', async () => {
    const { server, conversation } = await opened();
    server.latency = () => 8000;
    for (let i = 0; i < 5; i++) {
      conversation.lookNow();
      await pass(1000);
    }
    await pass(60 * MINUTE);
    expect(server.times()).toEqual([0, 0.1, 8.2]);
  });

  test('on, through failures and a return to the app that brings only old messages', async () => {
    const server = FakeChat.begun();
    server.say('user');
    const { conversation, ids, events } = await opened(server);
    server.fails = () => true;
    await pass(14_000);
    server.fails = () => false;
    await conversation.comeBack();
    server.say('character');
    await pass(10 * MINUTE);
    expect(server.times()).toEqual([0, 10, 14, 24]);
    expect(ids()).toEqual([3, 2, 1]);
    expect(events.historyFailed).not.toHaveBeenCalled();
  });

  test('no more after the visit, and a look that comes late changes nothing', async () => {
    const { server, conversation, ids, close } = await opened();
    server.latency = () => 5000;
    server.say('character');
    conversation.lookNow();
    await pass(1000);
    conversation.awaitReply(1000);
    close();
    await pass(60 * MINUTE);
    expect(ids()).toEqual([1]);
    expect(server.asked).toHaveLength(2);
  });
});

test.each([
  ['a push is lost', 0, 500],
  ['a push came too soon for the server', 0, 429],
  ['a return to the app is lost', 0, 500],
  ['a return to the app is lost, and an older look succeeds', 3000, 500],
])('news show although the read after %s, and none is marked unseen', async (sign, ms, failure) => {
  const { server, conversation, readMarks, ids } = await opened();
  server.failure = failure;
  readMarks.setInView(true);
  server.latency = () => ms;
  conversation.lookNow();
  await pass(200);
  server.say('character');
  server.latency = () => 0;
  server.fails = () => true;
  if (sign.startsWith('a push')) conversation.lookNow();
  else void conversation.comeBack();
  await pass(100);
  server.fails = () => false;
  await pass(ms);
  expect([ids(), readMarks.leave(), server.marks]).toEqual([[1], false, [1]]);

  await pass(5000);
  expect([ids(), readMarks.leave(), server.marks]).toEqual([[2, 1], true, [1, 2]]);
  await pass(60 * MINUTE);
  expect(server.times().at(-1)).toBeLessThan(10);
});

test('who leaves while an answer is "typed" has not read it', async () => {
  const chat = await opened();
  const { server, readMarks, ids } = chat;
  readMarks.setInView(true);
  server.onSend = async (text) =>
    server.answer(text, ['One', 'Two'], { delivery_delays: [0, 5000] });
  await sendText(chat, 'Hello');
  await pass(1000);
  expect([ids(), readMarks.leave(), server.marks]).toEqual([[3, 2, 1], false, [1]]);
  await pass(5000);
  expect(server.marks).toEqual([1, 4]);
});

test('leaving makes up for a mark that failed, unless a later one has taken in the same', async () => {
  const { server, conversation, readMarks } = await opened();
  const mark = jest.spyOn(server, 'markMessagesAsRead');
  const failOnceIn = (ms: number) =>
    mark.mockImplementationOnce(() => wait(ms).then(() => Promise.reject({ status: 500 })));
  failOnceIn(5000);
  readMarks.setInView(true);
  server.say('character');
  conversation.lookNow();
  await pass(6000);
  expect([readMarks.leave(), mark.mock.calls.length]).toEqual([true, 2]);

  failOnceIn(1000);
  server.say('character');
  conversation.lookNow();
  await pass(2000);
  expect([readMarks.leave(), mark.mock.calls.length]).toEqual([true, 4]);
});

test('only three tries make a failed read of older messages', async () => {
  const server = FakeChat.begun();
  for (let i = 0; i < 30; i++) server.say('character');
  const { conversation, events, messages } = await opened(server);
  server.fails = () => server.asked.length < 4;
  void conversation.readOlder();
  await pass(3000);
  expect(messages.get()).toHaveLength(31);
  expect(events.historyFailed).not.toHaveBeenCalled();
});

test('a history that fails is told and can be asked for again; one that is held shows at once', async () => {
  const server = FakeChat.begun();
  server.fails = () => true;
  const { conversation, events, messages, close } = await opened(server);
  await pass(2 * MINUTE);
  expect(conversation.get().history).toBe('failed');
  expect(events.historyFailed).toHaveBeenCalledTimes(1);
  expect(server.times()).toEqual([0, 1, 3, 23, 53, 83, 113]);

  server.fails = () => false;
  await conversation.load();
  expect(conversation.get().history).toBe('ready');
  close();

  server.say('character');
  server.fails = () => true;
  const again = openVisit({ server, messages });
  again.readMarks.setInView(true);
  expect(again.conversation.get().history).toBe('ready');
  await pass(0);
  expect(again.conversation.get().history).toBe('ready');
  expect(again.ids()).toEqual([1]);
  // The player hasn't seen what has come since.
  expect([again.readMarks.leave(), server.marks]).toEqual([false, []]);

  server.fails = () => false;
  await again.conversation.load();
  expect([again.readMarks.leave(), server.marks]).toEqual([true, [2]]);
});

test('a poll with news brings the newest state, in small letters', async () => {
  const chat = await opened();
  const { server, cache, conversation, events } = chat;
  await sendText(chat, 'You bore me');
  await pass(1000);
  const farewell = server.say('character');
  Object.assign(server.state, { state: 'BROKEN' });
  conversation.lookNow();
  await pass(1000);
  expect(getMatchState(cache, 'm')?.state).toBe('broken');
  expect(events.narrated).toHaveBeenLastCalledWith([farewell]);
});

describe('photos', () => {
  const selfie = { couple_selfie: true, status: 'generating' } as const;

  test.each<[string, ChatMessage['sender_type'], ChatMessage['contents'], number]>([
    ["the user's", 'user', { processing: true }, 1],
    ['a couple selfie', 'character', selfie, 1],
    ['one that had failed before', 'user', { status: 'failed' }, 0],
    ["the character's own, whose bubble tells", 'character', { status: 'generating' }, 0],
  ])('a failure is told once, and only of those seen well: %s', async (_, who, contents, times) => {
    const server = FakeChat.begun();
    const { message_id } = server.say(who, { type: 'image', contents });
    const { conversation, events } = await opened(server);
    server.change(message_id, { processing: false, status: 'rejected' });
    await pass(4000);
    server.say('character');
    await conversation.sync();
    expect(events.photoFailed).toHaveBeenCalledTimes(times);
  });

  test('only one that arrives during the visit is news', async () => {
    const server = FakeChat.begun();
    server.say('character', { type: 'image' });
    const { conversation, events } = await opened(server);
    await conversation.sync();
    expect(events.photoReceived).not.toHaveBeenCalled();
    server.say('character', { type: 'image' });
    await conversation.sync();
    server.say('character');
    await conversation.sync();
    expect(events.photoReceived).toHaveBeenCalledTimes(1);
  });
});
