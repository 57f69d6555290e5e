import { QueryObserver } from '@tanstack/react-query';

import { Store } from '@/core/Store';
import { wait } from '@/core/timeLimit';
import { walletKeys } from '@/wallet/keys';

import { endVisits, FakeChat, openVisit } from '../conversation/fakeChat';
import type { MessageList } from '../conversation/MessageList';
import { getMatchState } from '../matchState';

import { sendText } from './sendText';

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const MINUTE = 60_000;
const DATE = { date_instance_id: 4, status: 'generating', character_name: 'Theo' };

async function opened(server?: FakeChat, messages?: MessageList) {
  const chat = openVisit({ server, messages });
  const draft = new Store({ text: '' });
  const stopTaking = chat.messages.unsent.returnTo(draft);
  await pass(0);
  return { ...chat, draft, close: () => [stopTaking, chat.close].forEach((end) => end()) };
}

beforeEach(() => jest.useFakeTimers({ now: 1_800_000_000_000 }));
afterEach(endVisits);

describe('replies', () => {
  test.each([
    [
      [0, 2000, 4500],
      ['0 Hello …', '500 One', '2000 Two …', '6500 Three'],
    ],
    [
      [0, 8000, 0],
      ['0 Hello …', '500 One', '5000 One …', '8000 Three'],
    ],
    [undefined, ['0 Hello …', '500 Three']],
  ])('show in order after pauses of %j, with typing between', async (delivery_delays, story) => {
    const chat = await opened();
    const { server, messages, typing, conversation } = chat;
    server.onSend = async (text) =>
      server.answer(text, ['One', 'Two', 'Three'], { delivery_delays });
    const start = Date.now();
    const seen = new Map<number, string>();
    const look = () => {
      const dots = typing.get().isTyping ? ' …' : '';
      seen.set(Date.now() - start, `${messages.get()[0]?.contents.text}${dots}`);
    };
    messages.subscribe(look);
    typing.subscribe(look);

    await sendText(chat, ' Hello ');
    expect(messages.underWay.get().text).toBe(false);
    expect(conversation.get().isDelivering).toBe(true);
    await pass(MINUTE);
    expect([...seen].map(([ms, what]) => `${ms} ${what}`)).toEqual(story);
    expect(chat.ids()).toEqual([5, 4, 3, 2, 1]);
    expect(conversation.get().isDelivering).toBe(false);
  });

  test('that come later are looked for, and until then no progress is told', async () => {
    const chat = await opened();
    const { server, events } = chat;
    server.onSend = async (text) =>
      server.answer(text, [], { generation_metadata: { delayed: true } });
    await sendText(chat, 'Hello');
    expect(events.progressed).not.toHaveBeenCalled();
    expect(events.sent).toHaveBeenCalledTimes(1);

    await pass(15_000);
    server.say('character');
    await pass(60 * MINUTE);
    expect(chat.ids()).toEqual([3, 2, 1]);
    expect(server.times()).toEqual([0, 10, 20]);
  });

  test('that a read has brought first are not typed again', async () => {
    const chat = await opened();
    const { server, conversation, typing } = chat;
    server.onSend = async (text) => {
      const answer = server.answer(text, ['Hm'], { delivery_delays: [2000] });
      await conversation.sync();
      return answer;
    };
    await sendText(chat, 'Hello');
    expect(chat.ids()).toEqual([3, 2, 1]);
    expect(typing.get().isTyping).toBe(false);
  });

  test.each(['a second message', 'an apology', 'a return to the app'])(
    'that are cut short by %s show at once, and their date still begins',
    async (cause) => {
      const chat = await opened();
      const { server, conversation, events } = chat;
      server.onSend = async (text) =>
        server.answer(text, ['A', 'B'], { delivery_delays: [5000, 5000], pending_date: DATE });
      await sendText(chat, 'One');
      await pass(1000);
      expect(chat.ids()).toEqual([2, 1]);
      expect(events.datePlanned).not.toHaveBeenCalled();

      server.fails = () => true;
      server.onSend = () => new Promise(() => {});
      if (cause === 'a second message') void sendText(chat, 'Two');
      if (cause === 'an apology')
        void conversation.replies.deliver([server.say('character')], [500]);
      if (cause === 'a return to the app') void conversation.comeBack();
      await pass(0);
      expect(chat.ids().filter((id) => id > 0)).toEqual([4, 3, 2, 1]);
      expect(events.datePlanned.mock.calls).toEqual([[DATE]]);
    },
  );
});

test('a message refers to the newest that the user has seen arrive; tried again, to the same', async () => {
  const chat = await opened();
  const { server, conversation } = chat;
  await sendText(chat, 'One');
  await pass(1000);
  const { onSend } = server;
  server.onSend = () => Promise.reject({ status: 0 });
  await sendText(chat, 'Two');
  server.say('character');
  await conversation.sync();
  await sendText(chat, 'Two');
  server.onSend = onSend;
  await sendText(chat, 'Three');
  expect(server.anchors).toEqual([undefined, 3, 3, 4]);
});

test('a double tap sends once, and blanks not at all', async () => {
  const chat = await opened();
  await sendText(chat, ' \n');
  await Promise.all([sendText(chat, 'Hi'), sendText(chat, 'Hi')]);
  expect(chat.server.anchors).toHaveLength(1);
});

test('leaving the chat and coming back lets no message overtake the one under way', async () => {
  const chat = await opened();
  const { server, messages } = chat;
  server.onSend = (text) => wait(5000).then(() => server.answer(text, []));
  void sendText(chat, 'First');
  chat.close();
  const again = openVisit({ server, messages });
  expect(await sendText(again, 'Second')).toEqual({ result: 'ignored' });
  await pass(5000);
  void sendText(again, 'Second');
  await pass(5000);
  expect(messages.get().map(({ contents }) => contents.text)).toEqual(['Second', 'First', 'Hi']);
});

test.each([
  [{ energy: 0, is_unlimited: false }, 'outOfEnergy', 'Hi '],
  [{ energy: 0, is_unlimited: true }, 'sent', ''],
])('with an allowance of %j the outcome is %s', async (energy, result, handedBack) => {
  const chat = await opened();
  const query = { queryKey: walletKeys.energy, queryFn: () => energy };
  const stop = new QueryObserver(chat.cache, query).subscribe(() => {});
  await pass(0);
  expect(await sendText(chat, 'Hi ')).toEqual({ result });
  expect(chat.draft.get().text).toBe(handedBack);
  stop();
});

test('messages that are back are sent at the second try, though the clock says that none is due', async () => {
  const chat = await opened();
  const inFiveMinutes = new Date(Date.now() + 5 * MINUTE).toISOString();
  let energy = { energy: 0, is_unlimited: false, next_regen_at: inFiveMinutes };
  const query = { queryKey: walletKeys.energy, queryFn: async () => energy, staleTime: Infinity };
  const stop = new QueryObserver(chat.cache, query).subscribe(() => {});
  await pass(0);
  energy = { ...energy, energy: 1 };
  expect(await sendText(chat, 'Hi')).toEqual({ result: 'outOfEnergy' });
  await pass(0);
  expect(await sendText(chat, 'Hi')).toEqual({ result: 'sent' });
  stop();
});

describe('a sending that fails', () => {
  test.each([
    ['stays when it was stored', true, [3, 2, 1], '', [0, 60, 120]],
    ['goes back to the composer when it was lost', false, [2, 1], 'ok', [0, 60, 65]],
  ])('by a time-out %s, whatever was said before', async (_, isStored, ids, handedBack, times) => {
    const server = FakeChat.begun();
    server.say('user', { text: 'ok', timestamp: new Date(0).toISOString() });
    server.onSend = async (text) => {
      if (isStored) server.say('user', { text });
      await wait(MINUTE);
      throw { status: 0, isTimeout: true };
    };
    const chat = await opened(server);
    const sending = sendText(chat, 'ok');
    expect(chat.ids()).toHaveLength(3);
    await pass(MINUTE);
    expect((await sending).result).toBe(isStored ? 'sent' : 'failed');
    expect(chat.ids()).toEqual(ids);
    expect(chat.draft.get().text).toBe(handedBack);

    server.say('character');
    await pass(60 * MINUTE);
    expect(server.times()).toEqual(times);
  });

  test.each([
    [{ detail: 'A date is in progress.' }, 'onDate'],
    [{ detail: 'Theo is Currently Resting.' }, 'resting'],
    [{ type: 'https://example.com/problems/energy-depleted' }, 'outOfEnergy'],
    [{ response: { data: { detail: "You've used all your messages" } } }, 'outOfEnergy'],
    [{ detail: 'Too long' }, 'failed'],
  ])('by the refusal %j is taken back at once: %s', async (refusal, result) => {
    const chat = await opened();
    chat.server.onSend = () => Promise.reject({ status: 409, ...refusal });
    chat.server.latency = () => 5000;
    expect(await sendText(chat, 'Hello')).toMatchObject({ result });
    expect(chat.ids()).toEqual([1]);
    expect(chat.draft.get().text).toBe('Hello');
    expect(chat.typing.get().isTyping).toBe(false);
    expect(chat.messages.underWay.get().text).toBe(false);
  });

  test.each([
    ['an empty answer is taken back', '', false],
    ['an answer that is not the server’s stays when it was stored', { ok: true }, true],
  ])('by %s', async (_, answer, isStored) => {
    const chat = await opened();
    const { server } = chat;
    jest.spyOn(server, 'sendMessage').mockImplementation(async (_matchId, text) => {
      if (isStored) server.say('user', { text });
      return answer as never;
    });
    expect(await sendText(chat, 'Hello')).toMatchObject({ result: isStored ? 'sent' : 'failed' });
    expect(chat.ids()).toEqual(isStored ? [2, 1] : [1]);
    expect(chat.draft.get().text).toBe(isStored ? '' : 'Hello');
  });

  test('only in a later step takes nothing back', async () => {
    expectConsoleError(/after a sent message/);
    const chat = await opened();
    chat.events.gained.mockImplementation(() => {
      throw new Error('No wallet');
    });
    expect(await sendText(chat, 'Hello')).toEqual({ result: 'sent' });
    await pass(1000);
    expect(chat.ids()).toEqual([3, 2, 1]);
    expect(chat.draft.get().text).toBe('');
  });
});

describe('a message that arrives while the connection breaks for good', () => {
  async function inTunnel(server = FakeChat.begun()) {
    const chat = await opened(server);
    const { onSend } = server;
    server.onSend = async (text) => {
      await onSend(text);
      server.fails = () => true;
      throw { status: 0 };
    };
    expect(await sendText(chat, 'Hello')).toMatchObject({ result: 'failed' });
    await pass(MINUTE);
    expect(chat.draft.get().text).toBe('Hello');
    Object.assign(server, { onSend, fails: () => false });
    return chat;
  }

  test.each([
    ['Hello', ''],
    ['Hello, you', 'Hello, you'],
  ])('shows once the server answers again, and the draft %j becomes %j', async (text, left) => {
    const chat = await inTunnel();
    chat.draft.set({ text });
    await pass(5000);
    expect(chat.ids()).toEqual([3, 2, 1]);
    expect(chat.draft.get().text).toBe(left);

    const { length } = chat.server.asked;
    await sendText(chat, 'Hello');
    await pass(60 * MINUTE);
    expect(chat.server.anchors).toEqual([undefined, 3]);
    expect(chat.server.asked).toHaveLength(length);
  });

  test.each([
    ['at once', 0, false],
    ['after others whose look was lost, too', 2, false],
    ['after others in a chat whose history has never come', 2, true],
  ])('is not sent again by trying again %s', async (_, lostLooks, isUnread) => {
    const server = FakeChat.begun();
    server.fails = () => isUnread;
    const chat = await inTunnel(server);
    const tryAgain = () => {
      chat.draft.set({ text: '' });
      return sendText(chat, 'Hello');
    };
    server.fails = () => true;
    for (let i = 0; i < lostLooks; i++) {
      expect(await tryAgain()).toMatchObject({ result: 'failed' });
      expect(chat.draft.get().text).toBe('Hello');
    }
    server.fails = () => false;
    expect(await tryAgain()).toEqual({ result: 'sent' });
    expect(chat.draft.get().text).toBe('');
    expect(server.ids()).toEqual([3, 2, 1]);
    expect(chat.ids()).toEqual([3, 2, 1]);
  });
});

test('a message that goes through brings the history that had failed', async () => {
  const server = FakeChat.begun();
  server.fails = () => true;
  const chat = await opened(server);
  server.fails = () => false;
  await sendText(chat, 'Hello');
  await pass(1000);
  expect(chat.ids()).toEqual([3, 2, 1]);
});

test('the first message brings a greeting that was written just before it, and cuts no answer short', async () => {
  const chat = await opened(new FakeChat());
  await pass(1000);
  chat.server.say('character');
  await sendText(chat, 'Hello');
  await pass(400);
  expect(chat.ids()).toEqual([2, 1]);
  await pass(1000);
  expect(chat.ids()).toEqual([3, 2, 1]);
});

test('a slow reply puts no old state over the one that a poll has brought since', async () => {
  const chat = await opened();
  const { server, conversation, cache } = chat;
  server.onSend = async (text) => {
    const answer = server.answer(text, ['Hm'], { match_state: server.state });
    server.state = { ...server.state, state: 'broken' };
    server.say('character', { text: 'Enough.' });
    await wait(5000);
    return answer;
  };
  void sendText(chat, 'Hello');
  conversation.lookNow();
  await pass(6000);
  expect(getMatchState(cache, 'm')?.state).toBe('broken');
  expect(chat.ids()).toEqual([4, 3, 2, 1]);
});

test.each([
  { fate: 'is answered', result: 'sent', ids: [3, 2, 1], text: '', setOff: ['gained', 'accepted'] },
  {
    fate: 'loses its reply',
    result: 'sent',
    ids: [3, 2, 1],
    text: '',
    setOff: ['replyLost', 'accepted'],
  },
  { fate: 'is lost', result: 'failed', ids: [1], text: 'Bye', setOff: ['replyLost'] },
])(
  'a message that $fate after the visit is in the list or the next draft, and only the wallet and the reports hear of it',
  async ({ fate, result, ids, text, setOff }) => {
    const chat = await opened();
    const { server, messages, events } = chat;
    server.onSend = async (text) => {
      await wait(5000);
      if (fate === 'is lost') throw { status: 0 };
      const answer = server.answer(text, ['Bye'], { delivery_delays: [4000], pending_date: DATE });
      if (fate === 'loses its reply') throw { status: 0 };
      return answer;
    };
    const sending = sendText(chat, 'Bye');
    chat.close();
    await pass(5001);

    expect(await sending).toMatchObject({ result });
    expect(chat.ids()).toEqual(ids);
    expect(jest.getTimerCount()).toBe(0);
    const told = Object.entries(events).filter(([, event]) => event.mock.calls.length > 0);
    expect(told.map(([name]) => name)).toEqual(setOff);
    expect((await opened(server, messages)).draft.get().text).toBe(text);
  },
);
