/*
 * Plays Sam chatting with characters over HTTP, and checks what the API answers rather than what
 * the world holds inside. Setup goes through sandbox routes and the chat helper, which put XP,
 * stamina, energy or gems just beside the limit in question. Rests and delays are not waited for:
 * moveClock carries the server past them. The expected figures, such as message 4 or 39 energy,
 * count on each test starting from the same untouched state.
 */
import type { ApologyAccepted, Reaction } from '@/chat/types';

import { asSam, call, chatWith, moveClock, origin, SAM, serveEachTest, setGems } from '../testing';

serveEachTest();

const energy = async () => (await asSam<{ energy: number }>('GET', '/api/energy')).body.energy;

/** Sam's device. The function waits for its next push. */
async function listenForPushes() {
  await asSam('POST', '/api/push/register', { token: 'phone' });
  const stream = (await fetch(`${origin}/sandbox/push/stream?token=phone`)).body!.getReader();
  return async function next(): Promise<unknown> {
    // A chunk without a data line is no push, so the function reads on until one has it.
    const data = /^data: (.*)/m.exec(Buffer.from((await stream.read()).value!).toString())?.[1];
    return data ? JSON.parse(data) : next();
  };
}

test('a message costs energy and stamina, earns a level, and counts once when its reply was lost', async () => {
  const theo = await chatWith('theo');
  // The 8 XP that the message earns bring 110 to 118, and on the way the match reaches level 3.
  await theo.set({ xp: 110 });

  // Status 0 with carried_out lets the server do the sending but withholds the reply, so fetch
  // throws although the energy is already spent.
  const lostReply = { path: `${theo.path}/chat/send`, status: 0, carried_out: true };
  await call('POST', '/sandbox/replies', { body: lostReply });
  await expect(theo.say(' I cycled to work. ', 3)).rejects.toThrow('fetch failed');
  expect(await energy()).toBe(39);

  // Equal words after the same last seen message, 3, are taken for a retry: the first reply comes
  // back, level-up included, and energy stays at 39.
  const reply = await theo.say(' I cycled to work. ', 3);
  expect(reply).toMatchObject({
    user_message: { message_id: 4, contents: { text: 'I cycled to work.' } },
    match_state: { relationship_xp: 118, stamina: { current: 29 }, level_up: { new_level: 3 } },
  });
  expect(reply.delivery_delays).toHaveLength(reply.character_responses.length);
  expect((await theo.read('after_message_id=4')).messages.reverse()).toEqual(
    reply.character_responses,
  );

  expect(await energy()).toBe(39);
  // The words are the same, but they now follow message 6, so they count as a new message and cost
  // 1 energy.
  await theo.say(' I cycled to work. ', 6);
  expect(await energy()).toBe(38);

  await call('PATCH', `/sandbox/players/${SAM}/meters`, { body: { energy: 0 } });
  const { total } = await theo.read();
  expect(await theo.say('Hello?')).toMatchObject({ type: '/problems/energy-depleted' });
  expect(await theo.read()).toMatchObject({ total });
});

test('whoever rests answers on waking, and pushes to an app that asks nothing', async () => {
  const theo = await chatWith('theo');
  const nextPush = await listenForPushes();
  await theo.set({ stamina: 1 });
  expect((await theo.say('Hi')).match_state.stamina?.is_resting).toBe(true);
  await theo.post('/chat/mark_read');

  const reply = await theo.say('Asleep?');
  expect(reply).toMatchObject({
    user_message: { contents: { sent_while_resting: true } },
    character_responses: [],
    generation_metadata: { delayed: true, delay_minutes: 30 },
  });
  await theo.say('I hate you');
  await theo.say('Wake up');
  // Three messages may wait for a resting character. This fourth is refused and costs nothing: 40
  // − 4 = 36.
  expect(await theo.say('Please')).toMatchObject({ detail: 'Theo is currently resting.' });
  expect(await energy()).toBe(36);

  // The rest lasts 30 minutes, so after 29 he must still be asleep with nothing unread.
  await moveClock(29 * 60);
  expect(await theo.summary()).toMatchObject({ unread_count: 0, availability: 'resting' });
  const { server_time } = await theo.read();

  await moveClock(3600);
  expect(await nextPush()).toMatchObject({
    notification: { title: 'Theo' },
    data: { type: 'delayed_message', character_id: 'theo' },
  });
  // Three waiting messages bring a single answer, dated to the moment that the reply to "Asleep?"
  // announced and not to where the clock jumped.
  expect(await theo.read(`since=${server_time}&include_state=true`)).toMatchObject({
    messages: [
      { sender_type: 'character', timestamp: reply.generation_metadata?.expected_reply_at },
    ],
    match_state: { bad_xp: 3 },
  });
  expect(await theo.summary()).toMatchObject({ unread_count: 1, availability: 'online' });
});

test('a refill brings the owed answer within seconds, and only once', async () => {
  const elias = await chatWith('elias');
  const newest = async () => (await elias.read('limit=1')).messages[0];
  const { user_message } = await elias.say('Good morning');
  await moveClock(60);

  await elias.post('/stamina/refill', {}, { 'Idempotency-Key': 'a' });
  // Straight after the refill the greeting is still the newest message; the answer takes up to 3
  // seconds more.
  expect(await newest()).toEqual(user_message);
  await moveClock(3);
  const answer = await newest();
  expect(answer?.sender_type).toBe('character');
  await moveClock(3600);
  expect(await newest()).toEqual(answer);
});

test('offence strains and breaks a relationship, and a paid apology mends it', async () => {
  const theo = await chatWith('theo');
  const apologise = async () => (await theo.post<ApologyAccepted>('/apology')).body;
  expect(await apologise()).toMatchObject({ error: 'match_not_broken' });

  const states = [];
  // Each insult adds 4 bad XP and earns no XP, while "Sorry" takes 3 off and earns 8. The last one
  // would make 13 + 4 = 17, but the count stops at 15, where the match breaks.
  for (const words of ['Shut up', 'Sorry', 'Shut up', 'Shut up', 'Shut up', 'Shut up']) {
    const { bad_xp, is_critical, state, relationship_xp } = (await theo.say(words)).match_state;
    states.push([bad_xp, is_critical, state, relationship_xp]);
  }
  expect(states).toEqual([
    [4, false, 'active', 70],
    [1, false, 'active', 78],
    [5, false, 'active', 78],
    [9, false, 'active', 78],
    [13, true, 'active', 78],
    [15, true, 'broken', 78],
  ]);
  // Once the match is broken, kind words are refused too; it takes the paid apology at 100 gems to
  // reopen the chat.
  expect(await theo.say('Sorry')).toMatchObject({ code: 'RELATIONSHIP_BROKEN' });

  await setGems(99);
  expect(await apologise()).toEqual({ error: 'insufficient_gems', required_gems: 100 });
  await setGems(130);
  expect(await apologise()).toMatchObject({
    gem_balance: 30,
    match_state: { state: 'active', bad_xp: 0 },
    character_responses: [{ contents: { is_revival_message: true } }, {}],
  });
  expect((await theo.say('Thank you')).character_responses).not.toEqual([]);
});

test('only a date that was entered closes the chat', async () => {
  const theo = await chatWith('theo');
  await theo.invite({ stage: 'offered' });
  expect((await theo.say('Hi')).match_state.active_date).toMatchObject({ date_instance_id: 1 });
  await theo.post('/date/1/enter');
  expect(await theo.say('Hi')).toMatchObject({
    detail: expect.stringContaining('date is in progress'),
  });
});

test('the player changes only their own reaction, and a poll hears of it however old the message', async () => {
  const theo = await chatWith('theo');
  const reactTo = async (id: number, emoji: string) =>
    (
      await theo.post<{ reactions: Reaction[] }>(`/chat/messages/${id}/react`, { emoji })
    ).body.reactions.map((reaction) => reaction.emoji);

  const id = (await theo.say('You are lovely')).user_message.message_id;
  // The compliment already earned a heart from Theo, so the list holds his reaction beside the
  // player's. A new emoji replaces the player's own, and the same emoji again withdraws it.
  expect(await reactTo(id, '👍')).toEqual(['❤️', '👍']);
  expect(await reactTo(id, '❤️')).toEqual(['❤️', '❤️']);
  expect(await reactTo(id, '❤️')).toEqual(['❤️']);

  await theo.set({ messages: 200 });
  // The fill leaves exactly 200 messages, newest first, so skipping 199 gives the oldest.
  const oldest = (await theo.read('skip=199')).messages[0]!.message_id;
  const poll = `${theo.path}/chat/messages?since=${(await theo.read()).server_time}`;
  const tag = (await asSam('GET', poll)).headers.get('ETag')!;
  await reactTo(oldest, '😂');
  // The old tag no longer matches after the reaction, so the poll gets a full page instead of a
  // 304.
  expect((await asSam('GET', poll, undefined, { 'If-None-Match': tag })).body).toMatchObject({
    messages: [{ message_id: oldest, received_reactions: [{ emoji: '😂' }] }],
  });
});

test('a filled chat comes page by page: every message once, in order, none unread', async () => {
  const theo = await chatWith('theo');
  await theo.set({ messages: 10000 });
  let page = await theo.read('limit=100');
  const all = page.messages;
  while (page.has_more) {
    page = await theo.read(`limit=100&before_message_id=${all.at(-1)?.message_id}`);
    all.push(...page.messages);
  }
  // Ids 1 to 3 went to the messages the chat began with, and the fill does not reuse them: 10000
  // messages run from 10003 down to 4.
  expect(all.map(({ message_id }) => message_id)).toEqual(
    Array.from({ length: 10000 }, (_, index) => 10003 - index),
  );
  const times = all.map(({ timestamp }) => timestamp);
  expect(times).toEqual([...times].sort().reverse());
  expect(await theo.summary()).toMatchObject({ unread_count: 0 });
});

test('a new match greets after some seconds, and an ended one never writes again', async () => {
  const nextPush = await listenForPushes();
  const theo = await chatWith('theo');
  // Theo's message would be due after 5 seconds, within the 6 that the clock moves later. If the
  // ended match still wrote, his push would turn up where Noor's are expected.
  await theo.write({ in_seconds: 5 });
  await asSam('DELETE', theo.path);
  expect(await theo.summary()).toBeUndefined();

  await call('POST', `/sandbox/players/${SAM}/matches/noor`);
  const noor = await chatWith('noor');
  expect(await noor.summary()).toMatchObject({ is_new: true, first_message_pending: true });
  await moveClock(6);
  expect(await noor.summary()).toMatchObject({ first_message_pending: false, unread_count: 1 });
  expect(await nextPush()).toMatchObject({ data: { type: 'new_message', character_id: 'noor' } });

  await noor.write({ text: '*looks up* Comet.' });
  expect(await nextPush()).toMatchObject({
    notification: { body: 'looks up Comet.' },
    data: { type: 'proactive_message' },
  });
});

test('a suggestion is another each time, and one for a hurt character makes amends', async () => {
  const theo = await chatWith('theo');
  const suggest = async () =>
    (await theo.post<{ suggestion: string }>('/chat/suggest', {})).body.suggestion;
  expect(await suggest()).not.toEqual(await suggest());

  // The suggested words work like an apology: 8 − 3 = 5.
  await theo.set({ bad_xp: 8 });
  expect((await theo.say(await suggest())).match_state.bad_xp).toBe(5);
});

test('narration answers the player’s own, in its format, until they choose to have it always', async () => {
  const theo = await chatWith('theo');
  const answerTo = async (words: string) =>
    (await theo.say(words)).character_responses[0]?.contents;
  const quoted = { narration_format: 'quote_spoken', text: expect.stringMatching(/^I .+ “.+”$/) };

  // Emphasis or a quoted word inside a sentence is not narration.
  expect(await answerTo('I *really* like "jazz" now')).not.toHaveProperty('narration_format');
  expect(await answerTo('*waves* Hi')).toEqual({
    narration_format: 'wrap_narration',
    text: expect.stringMatching(/^\*I .+\* /),
  });
  expect(await answerTo('I wave. "Hi"')).toEqual(quoted);
  expect(await answerTo('Well')).not.toHaveProperty('narration_format');

  await asSam('PATCH', `${theo.path}/narration`, { always_narrate: true });
  expect(await answerTo('Well')).toEqual(quoted);
});
