import type { MessageQuery } from '../types';

import { FakeChat, idsOf } from './fakeChat';
import { MessageList } from './MessageList';

const range = (from: number, to: number) =>
  Array.from({ length: from - to + 1 }, (_, i) => from - i);

async function openChat(length: number, firstWords = 'Hi') {
  const server = new FakeChat();
  server.say('user', { text: firstWords });
  for (let i = 1; i < length; i++) server.say(i % 2 ? 'character' : 'user');
  const list = new MessageList();
  const read = (query: MessageQuery) => server.getMessages('m', query);
  const older = async () => {
    const before = list.oldestId;
    list.takeOlder(before, await read({ limit: 20, before_message_id: before }));
  };
  list.takeNewest(await read({ limit: 20 }));
  return { server, list, read, older };
}

test('pages, polls and re-reads give every message once, in order, and what is being sent stays newest', async () => {
  const { server, list, read, older } = await openChat(70);
  await older();
  await older();
  expect(idsOf(list.get())).toEqual(range(70, 11));

  const { message_id: pending } = list.write('image', { local_uri: 'file:cat' });
  for (let i = 0; i < 12; i++) server.say('character');
  list.takeNewest(await read({ limit: 30 }));
  server.say('character');
  list.takeChanges((await read({ after_message_id: 82 })).messages);
  expect(idsOf(list.get())).toEqual([pending, ...range(83, 11)]);

  await older();
  expect(idsOf(list.get())).toEqual([pending, ...range(83, 1)]);
  expect(list.hasOlder).toBe(false);

  // More news than one page holds: what lies before the gap comes back page by page.
  for (let i = 0; i < 40; i++) server.say('character');
  list.takeNewest(await read({ limit: 30 }));
  expect(idsOf(list.get())).toEqual([pending, ...range(123, 94)]);
  while (list.hasOlder) await older();
  expect(idsOf(list.get())).toEqual([pending, ...range(123, 1)]);
});

test('what a sending brings hides no gap before it', async () => {
  const { server, list, read, older } = await openChat(30);
  for (let i = 0; i < 5; i++) server.say('character');
  const { message_id } = list.write('text', { text: 'Hello' });
  list.settle(message_id, server.say('user', { text: 'Hello' }));
  for (let i = 0; i < 29; i++) server.say('character');
  list.takeNewest(await read({ limit: 30 }));
  while (list.hasOlder) await older();
  expect(idsOf(list.get())).toEqual(range(65, 1));
});

test('replies that overtake each other leave no gap and bring nothing back', async () => {
  const { server, list, read, older } = await openChat(100);
  const [latestOfBefore, pageOfBefore] = [
    read({ limit: 30 }),
    read({ limit: 20, before_message_id: 81 }),
  ];
  for (let i = 0; i < 40; i++) server.say('character');
  list.takeNewest(await read({ limit: 30 }));
  list.takeNewest(await latestOfBefore);
  list.takeOlder(81, await pageOfBefore);
  expect(idsOf(list.get())).toEqual(range(140, 111));

  server.change(5, { status: 'ready' });
  list.takeChanges((await read({ before_message_id: 6, limit: 1 })).messages);
  expect(list.oldestId).toBe(111);

  const stale = read({ limit: 30 });
  server.delete(140);
  list.remove(140);
  list.takeNewest(await stale);
  expect(list.newestId).toBe(139);
  await older();
  expect(idsOf(list.get())).toEqual(range(139, 91));
});

test.each(['the reply to the sending', 'a poll', 'an older page'])(
  'a message takes the place and the row of the one being sent when %s brings it; an earlier "ok" does not',
  async (first) => {
    const { server, list, read, older } = await openChat(25, 'ok');
    const { message_id: pending } = list.write('text', { text: 'ok' });
    const rows = list.get().map(list.rowOf);
    list.takeNewest(await read({ limit: 30 }));
    expect(idsOf(list.get())).toEqual([pending, ...range(25, 1)]);

    const stored = server.say('user', { text: 'ok' });
    if (first === 'a poll') list.takeChanges((await read({ after_message_id: 25 })).messages);
    if (first === 'an older page') {
      for (let i = 0; i < 35; i++) server.say('character');
      list.takeNewest(await read({ limit: 30 }));
      await older();
      expect(idsOf(list.get())).toEqual(range(61, 12));
    }
    list.settle(pending, stored);
    while (list.hasOlder) await older();
    expect(idsOf(list.get())).toEqual(range(first === 'an older page' ? 61 : 26, 1));
    expect(list.get().map(list.rowOf)).toEqual(expect.arrayContaining(rows));
  },
);

test('words written before any page has come are not taken for the same words of yesterday', async () => {
  const server = new FakeChat();
  server.say('user', { text: 'ok', timestamp: new Date(Date.now() - 86_400_000).toISOString() });
  const list = new MessageList();
  const { message_id: pending } = list.write('text', { text: 'ok' });
  list.takeNewest(await server.getMessages('m', {}));
  expect(idsOf(list.get())).toEqual([pending, 1]);

  server.say('user', { text: 'ok' });
  list.takeNewest(await server.getMessages('m', {}));
  expect(idsOf(list.get())).toEqual([2, 1]);
});

test('an empty page ends the paging, and says so although no message has changed', async () => {
  const { list } = await openChat(21);
  const heard = jest.fn(() => list.hasOlder);
  list.subscribe(heard);
  list.takeOlder(list.oldestId, { messages: [], has_more: true });
  expect(heard).toHaveLastReturnedWith(false);
});

test('staged replies show in their turn, also when a poll brings them early', async () => {
  const { server, list, read } = await openChat(2);
  const replies = [server.say('character'), server.say('character'), server.say('character')];
  list.stage(replies);
  list.takeChanges((await read({ since: 1 })).messages);
  expect(idsOf(list.get())).toEqual([2, 1]);
  list.reveal(4);
  expect(idsOf(list.get())).toEqual([4, 3, 2, 1]);
  list.reveal();
  expect(idsOf(list.get())).toEqual([5, 4, 3, 2, 1]);
});

test('only what has changed is a new object, a status never goes back and the own picture stays', async () => {
  const { server, list, read } = await openChat(3);
  const photo = server.say('user', { type: 'image', contents: { processing: true } });
  const { message_id: pending } = list.write('image', { local_uri: 'file:cat' });
  list.settle(pending, photo);
  const drawn = list.get();
  let draws = 0;
  list.subscribe(() => draws++);

  list.takeNewest(await read({ limit: 30 }));
  expect(list.get()).toBe(drawn);
  server.change(4, { processing: false, status: 'ready', image_url: 'cat.jpg' });
  list.takeChanges((await read({ since: 1 })).messages);
  expect(list.get()[0]!.contents).toMatchObject({ local_uri: 'file:cat', image_url: 'cat.jpg' });
  expect(
    list
      .get()
      .slice(1)
      .every((message, i) => message === drawn[i + 1]),
  ).toBe(true);

  server.change(4, { status: 'rejected' });
  list.takeChanges((await read({ since: 1 })).messages);
  server.change(4, { status: 'generating' });
  list.takeChanges((await read({ since: 1 })).messages);
  expect(list.get()[0]!.contents.status).toBe('rejected');
  expect(draws).toBe(2);
});
