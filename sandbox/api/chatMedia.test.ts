/*
 * Buys, answers, receives and deletes the voice notes and photos of a chat, and follows what the
 * steps do to gems, credits and XP. The sandbox decides how an order ends, through media_outcome,
 * and moveClock jumps to that end. Every test starts with Theo's chat and 300 gems, more than the
 * dearest purchase at 199. The helpers share the chat in theo, which beforeEach sets anew.
 */
import type { ImageApprovalResult, PhotoUploadResult } from '@/chat/types';

import { asSam, call, chatWith, moveClock, SAM, serveEachTest, setGems, signIn } from '../testing';

serveEachTest();

let theo: Awaited<ReturnType<typeof chatWith>>;

beforeEach(async () => {
  theo = await chatWith('theo');
  await setGems(300);
});

const JPEG = Buffer.from('ffd8ffe0c0ffee', 'hex');

const gems = async () => (await call<{ gems: number }>('GET', `/sandbox/players/${SAM}`)).body.gems;
const setOutcome = (media_outcome: string) =>
  call('PATCH', '/sandbox/server', { body: { media_outcome } });
/**
 * Both cursors leave out the id they name, so this window holds just the one message, or none once
 * it is deleted.
 */
const contentsOf = async (id: number) =>
  (await theo.read(`after_message_id=${id - 1}&before_message_id=${id + 1}`)).messages[0]?.contents;
const askFor = async (words: string) => (await theo.say(words)).character_responses[1]!.message_id;

function form(parts: Record<string, string | Buffer>) {
  const data = new FormData();
  for (const [name, part] of Object.entries(parts)) {
    data.append(name, typeof part === 'string' ? part : new Blob([new Uint8Array(part)]));
  }
  return data;
}

/**
 * The key stays the same unless given, so a second call counts as a repeat of the first purchase.
 */
const upload = (path: string, parts: Parameters<typeof form>[0], key = 'key') =>
  theo.post<PhotoUploadResult>(`/chat/${path}`, form(parts), { 'X-Idempotency-Key': key });

/** Each prepares a purchase, and gives the call that pays for it. */
const PURCHASES = [
  {
    what: 'a voice note',
    price: 10,
    async prepare() {
      const id = await askFor('Let me hear your voice');
      return () => theo.post<PhotoUploadResult>(`/chat/unlock_voice_message/${id}`);
    },
  },
  {
    what: 'an offered photo',
    price: 30,
    async prepare() {
      const id = await askFor('Send me a photo');
      return () => theo.post<PhotoUploadResult>(`/chat/approve_image_message/${id}`);
    },
  },
  {
    what: 'the player’s photo',
    price: 15,
    prepare: async () => () => upload('upload-photo', { file: JPEG }),
  },
  {
    what: 'a couple selfie',
    price: 199,
    prepare: async () => () => upload('couple-selfie', { image: JPEG }),
  },
];

describe.each(PURCHASES)('$what', ({ price, prepare }) => {
  test.each(['ready', 'failed', 'rejected'])('is paid once, and ends as %s', async (outcome) => {
    // The outcome is read when the order is paid, so it has to be set before that.
    await setOutcome(outcome);
    const pay = await prepare();
    const stateOf = async (id: number) => {
      const { status, voice_status, image_url, audio_url } = (await contentsOf(id))!;
      return [status ?? voice_status, Boolean(image_url ?? audio_url), await gems()];
    };

    // One gem short gives 402, and for an upload the refusal does not use up the key: the next
    // call with it pays.
    await setGems(price - 1);
    expect((await pay()).status).toBe(402);
    await setGems(300);
    const { message_id } = (await pay()).body;
    // The repeated call returns the same message and takes nothing more: for the selfie 300 − 199
    // = 101 remain.
    expect((await pay()).body).toMatchObject({ message_id, gem_balance: 300 - price });
    // The status is left out, since a player's photo in progress has only a processing mark.
    expect((await stateOf(message_id)).slice(1)).toEqual([false, 300 - price]);

    // Eight seconds cover each of the four purchases. An order that ends badly gives back the
    // whole price.
    await moveClock(8);
    expect(await stateOf(message_id)).toEqual(
      outcome === 'ready' ? [outcome, true, 300 - price] : [outcome, false, 300],
    );
  });
});

test('a voice note sounds as long as it says, until its address expires', async () => {
  const id = await askFor('Your voice, please');
  await theo.post(`/chat/unlock_voice_message/${id}`);
  await moveClock(4);
  const { audio_url, duration_seconds } = (await contentsOf(id))!;

  const file = Buffer.from(await (await fetch(audio_url!)).arrayBuffer());
  // Bytes of sound divided by bytes per second, both from the WAV header, give the length in
  // seconds.
  expect(file.readUInt32LE(40) / file.readUInt32LE(28)).toBeCloseTo(duration_seconds!);
  // The copy starts at offset 0 of a buffer of its own; the buffer behind a subarray would include
  // the header.
  const samples = new Int16Array(new Uint8Array(file.subarray(44)).buffer);
  expect(samples.some((sample) => sample > 8000)).toBe(true);

  await moveClock(600);
  // Writing a later expiry into the address breaks its signature, so it gets 403 like the expired
  // one. A fresh read of the message gives a new address that works.
  const prolonged = audio_url!.replace(/\d+\?/, '9999999999999?');
  const addresses = [audio_url!, prolonged, (await contentsOf(id))!.audio_url!];
  const replies = await Promise.all(addresses.map((address) => fetch(address)));
  expect(replies.map(({ status }) => status)).toEqual([403, 403, 200]);
});

test('an offer is answered once, and lapses after a day', async () => {
  const [declined, accepted, ignored] = [
    await askFor('Photo?'),
    await askFor('Photo?'),
    await askFor('Photo?'),
  ];
  const answer = async (how: string, id: number) =>
    (await theo.post(`/chat/${how}_image_message/${id}`)).status;
  await answer('decline', declined);
  await answer('approve', accepted);
  expect(await theo.summary()).toMatchObject({ has_generating_image: true });
  // A day lets the ignored offer lapse and the accepted photo finish. From then on each of the
  // three refuses a contrary or late answer with 409.
  await moveClock(24 * 3600);

  expect(await theo.summary()).toMatchObject({ has_generating_image: false });
  expect([
    await answer('approve', declined),
    await answer('decline', accepted),
    await answer('approve', ignored),
  ]).toEqual([409, 409, 409]);
  expect(await Promise.all([declined, accepted, ignored].map(contentsOf))).toMatchObject([
    { status: 'declined' },
    { status: 'ready', pending_approval: false },
    { status: 'expired' },
  ]);
});

test('a free photo pays before gems do, comes back when it fails, and brings its XP once', async () => {
  const setMeters = (body: object) => call('PATCH', `/sandbox/players/${SAM}/meters`, { body });
  await setMeters({ ai_photos: 1 });
  await setOutcome('failed');
  const id = await askFor('Photo?');
  // Set after the request for the photo, since a message can earn XP as well. The 5 XP of the
  // approval make 117, enough for level 3.
  await theo.set({ xp: 112 });
  const approve = async () =>
    (await theo.post<ImageApprovalResult>(`/chat/approve_image_message/${id}`)).body;

  const levelGems = 10;
  expect(await approve()).toMatchObject({
    paid_with: 'credit',
    bonus_xp: 5,
    new_level: 3,
    gem_balance: 300 + levelGems,
  });
  expect(await approve()).toMatchObject({ paid_with: 'credit', bonus_xp: 0, level_up: false });
  expect((await setMeters({})).body).toMatchObject({ ai_photos: 0 });
  await moveClock(6);
  expect((await setMeters({})).body).toMatchObject({ ai_photos: 1 });
});

test('the player’s photo is checked, then seen and answered, and served as it was sent', async () => {
  const id = (await upload('upload-photo', { file: JPEG, caption: 'A photo of my cat' })).body
    .message_id;
  expect(await contentsOf(id)).toEqual({ processing: true, caption: 'A photo of my cat' });

  await moveClock(7);
  const [photo, ...answers] = (await theo.read(`after_message_id=${id - 1}`)).messages.reverse();
  expect(photo).toMatchObject({
    contents: { processing: false },
    received_reactions: [{ emoji: '❤️' }],
  });
  // The caption contains the word photo, but must not be taken for a request, which would bring an
  // offer.
  expect(new Set(answers.map(({ type }) => type))).toEqual(new Set(['text']));
  const served = await fetch(photo!.contents.image_url!);
  expect(Buffer.from(await served.arrayBuffer())).toEqual(JPEG);
});

test('a refused upload costs nothing', async () => {
  // In order: no image, a caption of 201 characters, no key, one byte over 3 MiB padded with
  // zeros, and a free selfie expected where gems are due. The broken match below adds the 403.
  const refusals = [
    await upload('upload-photo', { file: Buffer.from('<svg/>') }),
    await upload('upload-photo', { file: JPEG, caption: 'x'.repeat(201) }),
    await theo.post('/chat/upload-photo', form({ file: JPEG })),
    await upload('couple-selfie', { image: Buffer.concat([JPEG], 3 * 1024 * 1024 + 1) }),
    await upload('couple-selfie', { image: JPEG, expect_free: 'true' }),
  ];
  await theo.set({ bad_xp: 15 });
  refusals.push(await upload('couple-selfie', { image: JPEG }));
  expect(refusals.map(({ status }) => status)).toEqual([400, 400, 400, 400, 409, 403]);
  expect(await gems()).toBe(300);
});

test('only a finished photo of the character can be deleted, and its id is never given again', async () => {
  const id = (await upload('couple-selfie', { image: JPEG })).body.message_id;
  const remove = async (messageId: number) =>
    (await asSam('DELETE', `${theo.path}/gallery/${messageId}`)).status;
  expect([await remove(1), await remove(id)]).toEqual([404, 404]);

  await moveClock(8);
  const { image_url } = (await contentsOf(id))!;
  expect(await remove(id)).toBe(200);
  expect(await contentsOf(id)).toBeUndefined();
  expect((await fetch(image_url!)).status).toBe(404);
  // The deleted message was the newest, yet the next one gets id + 1 and not its number.
  expect((await theo.say('Hi')).user_message.message_id).toBe(id + 1);
});

test('feedback is kept, and a report only of what a character wrote to this player', async () => {
  const match_id = (await theo.summary())?.match_id;
  const report = (message_id: number) => ({
    category: 'content_report',
    body: JSON.stringify({ reason: 'other', match_id, message_id }),
  });
  // The first body has 500 characters; a form sends its 250 line breaks as two characters each,
  // yet it must pass. 501 is too long. Message 2 is not the character's, and the last case names
  // Sam's match under another account.
  const cases: [string, Parameters<typeof form>[0], number][] = [
    [SAM, { category: 'bug', body: 'a\n'.repeat(250), screenshot: JPEG }, 200],
    [SAM, { category: 'bug', body: 'a'.repeat(501) }, 400],
    [SAM, { category: 'bug', body: ' ' }, 400],
    [SAM, { category: 'praise', body: 'Nice' }, 400],
    [SAM, { category: 'content_report', body: '{' }, 400],
    [SAM, report(1), 200],
    [SAM, report(2), 404],
    ['kim@example.com', report(1), 404],
  ];
  for (const [email, parts, status] of cases) {
    const token = (await signIn(email)).access_token;
    expect((await call('POST', '/api/feedback', { token, body: form(parts) })).status).toBe(status);
  }
  expect((await call('GET', '/sandbox/reports')).body).toMatchObject({
    reports: [
      { kind: 'feedback', content: { screenshot: { size: JPEG.length } } },
      { kind: 'content report', content: { message_id: 1 } },
    ],
  });
});
