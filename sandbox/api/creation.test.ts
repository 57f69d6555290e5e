/*
 * Walks the character creation API from the first draft to a finished character, and checks
 * prices, refusals, visibility, handles and paging on the way. The draft helper carries a draft to
 * a chosen step, and moving the server's clock stands in for waiting until pictures, voices or
 * messages are there. Expected gem balances are absolute, and count on a player who begins with
 * 420.
 */
import type {
  CreationDraft,
  CreationSummary,
  CreatorProfileReply,
  FinalizeResult,
  InterviewReply,
  MyCharactersPage,
} from '@/creation/types';
import type { UserState } from '@/wallet/types';

import { asSam, call, chatWith, moveClock, SAM, serveEachTest, setGems, signIn } from '../testing';

serveEachTest();

const API = '/api/v1/character-creation';
const WISH =
  'A sarcastic baker, 34 years old, who is 6 feet tall, with curly red hair, green eyes and glasses';

const start = () =>
  asSam<CreationDraft>('POST', `${API}/drafts`, { name: 'Wren', gender: 'female' });
const gems = async () => (await asSam<UserState>('GET', '/api/users/me/state')).body.gem_balance;
const setSam = (body: object) =>
  call<{ characters: string[] }>('PATCH', `/sandbox/players/${SAM}/creation`, { body });

/**
 * Starts a draft and binds the helpers to its path. They do not check the status of the steps they
 * post, so a test can run them through a step that fails and then look at where the draft ended
 * up.
 */
async function draft() {
  const path = `${API}/drafts/${(await start()).body.draft_id}`;
  const post = <Body>(tail: string, body: object = {}) => asSam<Body>('POST', path + tail, body);
  // The clock has to move before the read, or the state would still show the work as unfinished.
  const after = async (seconds: number) => {
    await moveClock(seconds);
    return (await asSam<CreationDraft>('GET', `${path}/state`)).body;
  };
  const say = async (message: string) =>
    (await post<InterviewReply>('/messages', { message })).body;
  // The order matters: generating needs a summary, and the summary needs the interview.
  async function toLooks() {
    await say(WISH);
    await post('/summary');
    await post('/generate');
    return after(10);
  }
  async function toVoices() {
    await toLooks();
    await post('/images/select', { image_key: 'look-1' });
    return after(10);
  }
  return { path, post, after, say, toLooks, toVoices };
}

test('the first draft is free, the next costs gems, and there is one at a time', async () => {
  const { path } = await draft();
  // The refused second start and the free first one have both left the 420 gems alone.
  expect([(await start()).status, await gems()]).toEqual([409, 420]);
  await asSam('DELETE', path);
  expect((await asSam('GET', `${API}/drafts/active`)).status).toBe(404);

  // A draft costs 350 gems: 349 are one too few, and exactly 350 leave 0.
  await setGems(349);
  expect((await start()).status).toBe(402);
  await setGems(350);
  expect([(await start()).body.paid_with, await gems()]).toEqual(['gems', 0]);
});

test('the interview asks for what is missing, and the summary holds what was said last', async () => {
  const { say, post, after } = await draft();
  // Looks alone are not enough, so the reply goes on to ask about the voice.
  const first = await say('Long black hair, green eyes, a scar and glasses');
  expect(first).toEqual({
    ai_response: expect.stringContaining('when Wren speaks'),
    ready_for_summary: false,
  });
  // The age in this message is what makes the summary refuse.
  await say('A bold pilot, 16 years old');
  expect((await post('/summary')).body).toMatchObject({ status: 422, code: 'CONTENT_BLOCKED' });

  // Silver replaces black and the glasses go, while the green eyes and the scar stay from the
  // first message.
  await say('Sorry: a shy witch with silver hair, and no glasses');
  expect((await post<CreationSummary>('/summary')).body).toMatchObject({
    look_bullets: ['Long silver hair', 'Green eyes', 'A scar with a story'],
    tropes: ['slow-burn', 'protector'],
    genres: ['fantasy'],
  });
  // After 31 minutes the summary no longer counts, and generating asks for a new one.
  await after(31 * 60);
  expect((await post('/generate')).body).toMatchObject({ status: 409, code: 'SUMMARY_REQUIRED' });
});

test('more looks are paid for once, join the earlier ones, and cost nothing when refused', async () => {
  const { toLooks, post, after } = await draft();
  await toLooks();
  const reroll = (refinement: string) => post('/images/reroll', { refinement });
  expect((await reroll('naked')).body).toMatchObject({
    code: 'CONTENT_BLOCKED',
    reason: 'explicit',
  });
  // Of three attempts one is charged, 420 - 200 = 220. The last is refused because the one before
  // it is still running.
  expect([(await reroll('blue hair')).status, (await reroll('again')).status]).toEqual([200, 409]);
  expect(await gems()).toBe(220);

  const { image_pool } = await after(10);
  const pictures = await Promise.all(
    (image_pool ?? []).map(async ({ image_url }) => (await fetch(image_url)).text()),
  );
  // A set drops equal pictures, so a size of 8 shows that the pool holds eight different ones.
  expect(new Set(pictures).size).toBe(8);
});

// Each row gives the switch, then the status and the error the draft should end with after
// toVoices has tried every step.
test.each([
  ['stalled', 'summary_complete', null],
  ['image_gen_error', 'failed', 'image_gen_error'],
  ['back_to_interview', 'interview', 'content_blocked'],
  ['back_to_summary', 'summary_pending', 'image_gen_error'],
  ['voice_gen_error', 'image_review', 'voice_gen_error'],
])('the switch %s leaves a draft at %s', async (creation_outcome, status, error) => {
  await call('PATCH', '/sandbox/server', { body: { creation_outcome } });
  expect(await (await draft()).toVoices()).toMatchObject({ status, error });
});

test('a finished character is made once, greets their creator, and is found only while public', async () => {
  const { toVoices, post } = await draft();
  const { voice_candidates } = await toVoices();
  const samples = await Promise.all(
    (voice_candidates ?? []).map(async (voice) => (await fetch(voice.sample_audio_url)).text()),
  );
  expect(new Set(samples).size).toBe(3);
  await post('/voice/select', { voice_id: 'voice-2' });
  // Going public without a handle is refused, but the draft survives and can be finished below.
  expect((await post('/finalize', { visibility: 'public' })).body).toMatchObject({
    code: 'USERNAME_REQUIRED',
  });

  const finish = async () =>
    (await post<FinalizeResult>('/finalize', { visibility: 'public', username: 'sam.r' })).body;
  const { character_id, tagline } = await finish();
  expect(tagline).toBe('34 · Baker');
  // The second attempt finds the draft already used up, so no second character is made.
  expect(await finish()).toMatchObject({ code: 'INVALID_STATE' });
  // The greeting takes a moment to arrive, so the clock moves before the chat is read.
  await moveClock(10);
  const chat = await chatWith(character_id);
  expect((await chat.summary())?.last_message?.content).toContain('How did I turn out?');

  const token = (await signIn('kim@example.com')).access_token;
  const seenByKim = async () => [
    (await call('GET', `/api/characters/${character_id}`, { token })).status,
    (await call<CreatorProfileReply>('GET', `${API}/u/sam.r/characters`, { token })).body.characters
      .length,
  ];
  expect(await seenByKim()).toEqual([200, 1]);
  // Somebody else's character answers 404 even while it is public, because the lookup covers the
  // caller's own creations.
  expect((await call('DELETE', `${API}/characters/${character_id}`, { token })).status).toBe(404);
  await asSam('POST', `${API}/characters/${character_id}/visibility`, { visibility: 'private' });
  expect(await seenByKim()).toEqual([404, 0]);

  // The chat outlives the character, so its portrait must still load.
  await asSam('DELETE', `${API}/characters/${character_id}`);
  expect((await fetch((await chat.summary())!.avatar_url!)).status).toBe(200);
});

test('a handle is refused with its reason, and set only once', async () => {
  // The order counts: "sam" is accepted, shown by the undefined code, and that is why "sammy" then
  // fails as ALREADY_SET.
  const codes = [];
  for (const username of ['Sam', 'admin1', 'damn_it', 'inkwell', 'sam', 'sammy']) {
    codes.push(
      (await asSam<{ code?: string }>('POST', '/api/v1/users/me/username', { username })).body.code,
    );
  }
  expect(codes).toEqual([
    'USERNAME_FORMAT',
    'USERNAME_RESERVED',
    'USERNAME_PROFANE',
    'USERNAME_TAKEN',
    undefined,
    'ALREADY_SET',
  ]);
});

test('a page of own characters follows the last one, even when that was discarded', async () => {
  const { characters } = (await setSam({ characters: 3 })).body;
  const page = async (query: string) =>
    (await asSam<MyCharactersPage>('GET', `${API}/me/characters?${query}`)).body;
  // The first page ends with characters[1], and the cursor is its number. Discarding it must not
  // lose the place, since the next page takes lower numbers instead of searching for that
  // character.
  const { next_cursor } = await page('limit=2');
  await asSam('DELETE', `${API}/characters/${characters[1]}`);
  expect(await page(`limit=2&cursor=${next_cursor}`)).toMatchObject({
    characters: [{ character_id: characters[2] }],
    next_cursor: null,
  });
});
