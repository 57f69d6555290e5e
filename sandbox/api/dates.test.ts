/*
 * Plays dates with Mara through the API: asking for one, choosing scene by scene, ending, skipping
 * and taking selfies. The date_pace switch decides whether the writer is quick, slow, failing or
 * refusing, and moving the clock lets pending work finish. Most tests jump straight into an
 * entered date by invitation, so the steps before it are covered separately. Balances and
 * experience are absolute and start from 420 gems and 260 points.
 */
import type { CoupleSelfieUploadResult } from '@/chat/types';
import type {
  ChoiceResult,
  DateCompletion,
  DateDetails,
  DateRequestResult,
  DateStatus,
} from '@/dates/types';

import { asSam, call, chatWith, moveClock, serveEachTest, setGems } from '../testing';
import { SCENARIOS } from '../world/dates/scenarios';

serveEachTest();

let mara: Awaited<ReturnType<typeof chatWith>>;

const setPace = (date_pace: string) => call('PATCH', '/sandbox/server', { body: { date_pace } });

// Quick is the starting pace, so that play can answer scene after scene without moving the clock.
// Tests about waiting or failure set another pace themselves.
beforeEach(async () => {
  mara = await chatWith('mara');
  await setPace('quick');
});

const get = async <Body>(tail: string) =>
  (await asSam<Body>('GET', `${mara.path}/date/${tail}`)).body;
const post = async <Body>(tail: string, body?: object) =>
  (await mara.post<Body>(`/date/${tail}`, body)).body;
/**
 * Without a turn number the server takes the answer as meant for the latest turn.
 */
const choose = (choice_id: string, turn_number?: number, custom_text?: string) =>
  post<ChoiceResult>('1/response', { choice_id, turn_number, custom_text });

/** A letter picks a choice, anything longer is said in the player's own words. */
async function play(wish: string, answers: string[]) {
  // The invitation puts the date at the entered stage, which skips asking, planning and entering.
  await mara.invite({ stage: 'entered', wish });
  for (const answer of answers) {
    await (answer.length === 1 ? choose(answer) : choose('custom', undefined, answer));
  }
  return post<DateCompletion>('1/complete');
}

test('a hurt character declines for nothing, and plans what was wished when asked again', async () => {
  await setPace('failing');
  await mara.set({ bad_xp: 1 });
  const ask = () => post<DateRequestResult>('request', { user_preference: 'A picnic?' });

  // The first refusal is free, the accepted request costs 50 (420 - 50 = 370), and asking again
  // while that date is pending costs nothing more.
  expect(await ask()).toMatchObject({ rejection_reason: 'mood', gem_balance: 420 });
  expect(await ask()).toMatchObject({ accepted: true, gem_balance: 370, date_instance_id: 1 });
  expect(await ask()).toMatchObject({ rejection_reason: 'pending_date', gem_balance: 370 });
  // Messages come newest first, so each response stands before the request it answers.
  expect((await mara.read()).messages.slice(0, 4).map(({ type }) => type)).toEqual([
    'date_response',
    'date_request',
    'date_response',
    'date_request',
  ]);

  expect(await get('pending')).toMatchObject({ status: 'failed' });
  expect(await post('1/enter')).toMatchObject({ status: 409 });
  // A failed plan is not final: eight seconds later the same date is ready.
  await moveClock(8);
  expect(await get('pending')).toMatchObject({
    status: 'ready',
    scenario: { title: 'Back Before the Tide' },
    trigger_source: 'user_request',
  });
  // The second skip must repeat the answer of the first instead of failing.
  expect(await post('1/skip')).toEqual(await post('1/skip'));
  expect(await get('status')).toMatchObject({ can_request_date: true, pending_date: null });
});

// The second column holds functions because the table is built before beforeEach has given mara a
// value.
test.each([
  ['min_level', () => mara.set({ xp: 49 })],
  ['bad_xp', () => mara.set({ bad_xp: 6 })],
  ['relationship_broken', () => mara.set({ bad_xp: 15 })],
  ['insufficient_gems', () => setGems(49)],
  ['active_date', () => mara.invite({ stage: 'offered' })],
  ['cooldown', () => play('dinner', [...'aaaaa'])],
])('status and request agree on %s', async (reason, bringAbout) => {
  await bringAbout();
  expect((await get<DateStatus>('status')).request_blocked_reason).toBe(reason);
  expect(await post('request')).toMatchObject({ accepted: false, rejection_reason: reason });
});

// The last row has three answers where the others have five: the date breaks off after the second
// insult, and completing it would be refused if it were still going on.
test.each([
  { answers: [...'abcac'], outcome: 'success', xp: 50, score: 10 },
  { answers: ['b', 'c', 'b', 'I like it here', 'b'], outcome: 'neutral', xp: 20, score: 7 },
  { answers: [...'cabba'], outcome: 'failed', xp: -10, score: 1 },
  { answers: ['Shut up', 'a', 'You are boring'], outcome: 'catastrophic', xp: -25, score: 0 },
])('$answers ends as $outcome, and is settled once', async ({ answers, outcome, xp, score }) => {
  const completion = await play('dinner', answers);
  const settled = { relationship_delta: xp, compatibility_score: score };

  // The change is added to the 260 points from before the date: success gives 310, and a
  // catastrophe 235.
  expect(completion).toMatchObject({ ...settled, new_relationship_xp: 260 + xp });
  expect(await post('1/complete')).toEqual(completion);
  expect(await get('1')).toMatchObject({ ...settled, outcome, is_complete: true });
  // Completing twice must still leave a single card in the chat.
  const cards = (await mara.read()).messages.filter(({ type }) => type === 'date');
  expect(cards).toMatchObject([{ contents: { ...settled, outcome } }]);
  expect((await mara.summary())?.active_date).toBeNull();
});

test('a choice leads to a scene of its own, and an earlier one is remembered', async () => {
  // The second answer, c, shapes the third scene, told[2], and is recalled two scenes later in
  // told[4].
  await play('dinner', [...'acaaa']);
  const told = (await get<DateDetails>('1')).scenes_history!.map(({ narrative }) => narrative);
  expect(told[2]).toContain('three masterpieces');
  expect(told[4]).toContain('still wearing the lobster');
});

test.each(SCENARIOS)(
  '$title is told to its end without a gap',
  async ({ cues, title, lingers }) => {
    // The first cue of a scenario, used as the wish, is what selects it, as the title confirms.
    await play(cues[0]!, [...'bbbbb']);
    const details = await get<DateDetails>('1');
    expect(details).toMatchObject({ title, is_complete: true });
    expect(details.scenes_history?.at(-1)).toMatchObject({ is_ending: !lingers, choices: [] });
    // Catches a placeholder such as {name} that was left unfilled, and a missing value that was
    // written out as "undefined".
    expect(JSON.stringify(details)).not.toMatch(/\{\w+\}|undefined/);
  },
);

test('a slow scene is a placeholder until it is written, and the first choice of a turn stands', async () => {
  await mara.invite({ stage: 'entered' });
  await setPace('refusing');
  // A refused choice is not recorded, so turn 0 is still open for the choices below.
  expect(await choose('c', 0)).toEqual({ status: 'failed', message: expect.any(String) });

  await setPace('slow');
  const processing = { status: 'processing', turn_number: 1, recorded_choice_id: 'a' };
  // The first choice has already opened turn 1, so b arrives for a turn that is past and gets the
  // answer that a got.
  expect([await choose('a', 0), await choose('b', 0)]).toEqual([processing, processing]);
  expect((await get<DateDetails>('1')).scenes_history).toMatchObject([
    { user_choice_id: 'a' },
    { status: 'generating', narrative: '' },
  ]);
  // A scene still being written is no ending, so the date cannot be completed yet.
  expect(await post('1/complete')).toMatchObject({ status: 409 });

  await moveClock(12);
  expect(await get('1/scene/1')).toMatchObject({ status: 'ready', scene: { turn_number: 1 } });
  await setPace('quick');
  await choose('a', 1);
  // By now turn 2 is the latest. An answer for turn 0 changes nothing and brings the client to the
  // current scene.
  expect(await choose('b', 0)).toMatchObject({ status: 'resync', scene: { turn_number: 2 } });
});

test('a character plans a date at level 4 and offers one at level 6, and says so once', async () => {
  // One message from here is enough to reach the level at which a date is planned.
  await mara.set({ xp: 197 });
  const planning = { date_instance_id: 1, status: 'pending', character_name: 'Mara' };
  expect((await mara.say('Hi')).pending_date).toEqual(planning);
  // The news belongs to the message that caused it, so the next reply is silent about it.
  expect((await mara.say('Hi')).pending_date).toBeNull();

  await post('1/skip');
  await mara.set({ xp: 436 });
  const { pending_date, match_state } = await mara.say('Hi');
  expect(pending_date).toEqual({ date_instance_id: 2 });
  expect(match_state.active_date).toMatchObject({ date_instance_id: 2, has_entered: false });
});

test('no two dates of a player share an id, whoever they are with', async () => {
  const dates = [await mara.invite({}), await (await chatWith('theo')).invite({})];
  const [first, second] = dates.map(({ body }) => body as { date_instance_id: number });
  expect(second!.date_instance_id).not.toBe(first!.date_instance_id);
});

test('the first date selfie is free, and nobody is charged for one that was promised so', async () => {
  async function takeSelfie(expectFree: boolean) {
    const form = new FormData();
    form.append('image', new Blob([new Uint8Array([0xff, 0xd8, 0xff, 0xe0])]));
    form.append('date_instance_id', '1');
    form.append('expect_free', String(expectFree));
    return (await mara.post<CoupleSelfieUploadResult>('/chat/couple-selfie', form)).body;
  }
  await play('dinner', [...'bbbbb']);
  await setGems(200);

  // The free selfie leaves 200 gems. The second request still expects a free one and is refused
  // uncharged, and the third accepts the price of 199, which leaves 1.
  expect(await takeSelfie(true)).toMatchObject({ is_free: true, gem_balance: 200 });
  expect(await takeSelfie(true)).toMatchObject({ code: 'NO_PROMO' });
  await moveClock(8);
  expect(await takeSelfie(false)).toMatchObject({ is_free: false, gem_balance: 1 });
  expect(await get('1/selfies')).toMatchObject({
    selfies: [{ status: 'ready', image_url: expect.any(String) }, { status: 'generating' }],
  });
});
