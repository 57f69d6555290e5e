/*
 * Checks the deck, likes, galleries and relationship facts through HTTP calls, as one player
 * unless a test gives another email. Sandbox calls first set the stage (likes left, gems, clock,
 * chat progress), then the player's own routes are called and their replies compared. Several
 * tests swipe the same characters and expect fresh results, so they depend on state not carrying
 * over from one test to the next. Within a test the order of calls matters, since each swipe or
 * purchase changes what the next call returns.
 */
import type {
  Character,
  GalleryPage,
  RelationshipFacts,
  SwipeAction,
  SwipeResult,
} from '@/discovery/types';

import { asSam, call, chatWith, moveClock, SAM, serveEachTest, setGems, signIn } from '../testing';

serveEachTest();

/**
 * In seconds, the unit that moveClock takes.
 */
const HOUR = 3600;

const setDeck = (body: object) => call('PATCH', `/sandbox/players/${SAM}/deck`, { body });
const swipe = (id: string, action: SwipeAction = 'right') =>
  asSam<SwipeResult>('POST', `/api/characters/${id}/match`, { action });
const canSwipe = async () =>
  (await asSam<{ can_swipe: boolean }>('GET', '/api/explore/status')).body.can_swipe;

/**
 * Keeps the ids in the order the server sent them, so that callers can check the ranking as well
 * as the membership.
 */
async function listed(path: string, email = SAM) {
  const token = (await signIn(email)).access_token;
  const { body } = await call<{ characters: Character[] }>('GET', path, { token });
  return body.characters.map(({ character_id }) => character_id);
}
/**
 * The high default limit matters to tests that look for one id: a short page could lack it merely
 * because it ranks low.
 */
const deck = (query = 'limit=100', email?: string) =>
  listed(`/api/characters/deck?${query}`, email);

describe('the deck', () => {
  // A row holds the title, who asks, the query and the ids. Since toEqual compares order and
  // length, the two rows without a limit also prove that nobody else is listed.
  test.each([
    ['leaves out matches', SAM, 'limit=3', ['ines', 'jiwoo', 'minjae']],
    ['follows preferences', 'kim@example.com', 'limit=3', ['elias', 'theo', 'minjae']],
    ['of a category leaves out the locked', SAM, 'category_id=12', ['corvin', 'robin']],
    ['of the community', 'kim@example.com', 'popular_customs=true', ['sebastian', 'corvin']],
  ])('%s', async (_, email, query, expected) => {
    expect(await deck(query, email)).toEqual(expected);
  });

  test('takes one swipe on each, and deals the unmatched again after a day', async () => {
    // The first like matches, the second does not, and the third card is passed. All three leave
    // the deck, which puts noor on top.
    await swipe('ines');
    await swipe('jiwoo');
    await swipe('minjae', 'left');
    expect(await deck('limit=1')).toEqual(['noor']);
    expect(await swipe('jiwoo')).toMatchObject({
      status: 400,
      body: { detail: expect.stringContaining('already swiped') },
    });
    // A like after a pass is no error, unlike a second like: the reply repeats that the card was
    // rejected.
    expect((await swipe('minjae')).body).toEqual({ matched: false, result: 'rejected' });

    await moveClock(24 * HOUR);
    // The unmatched like and the pass are both back after 24 hours, while ines stays out as a
    // match.
    expect(await deck('limit=3')).toEqual(['jiwoo', 'minjae', 'noor']);
  });

  test('a character is locked until relationships have raised the traits', async () => {
    const freya = async () => (await asSam<Character>('GET', '/api/characters/freya')).body;
    expect(await freya()).toMatchObject({ is_unlocked: false });
    expect((await swipe('freya')).status).toBe(403);

    // One strong relationship is not enough: the lock opens once the second chat has gained xp
    // too.
    await (await chatWith('vivienne')).set({ xp: 500 });
    expect(await deck()).not.toContain('freya');
    await (await chatWith('theo')).set({ xp: 120 });
    expect(await deck()).toContain('freya');
    expect(await freya()).toMatchObject({ is_unlocked: true });
  });

  test('a crowd fills one grid, and can be matched', async () => {
    await call('POST', '/sandbox/crowd', { body: { size: 500 } });
    const ids = await listed('/api/characters?categories=slow-burn&limit=100');
    // 500 from the crowd and three others. Counting through a Set means that a character listed
    // twice cannot make up the number.
    expect(new Set(ids).size).toBe(503);
    expect((await swipe('crowd-500')).body.matched).toBe(true);
  });
});

describe('likes', () => {
  test('every third is a match, unless a switch says otherwise', async () => {
    const matched = [];
    // Swiped one after another, because the outcome depends on the position: likes 1 and 4 match,
    // 2 and 3 do not. Parallel requests would blur that order.
    for (const id of ['ines', 'jiwoo', 'minjae', 'noor']) {
      matched.push((await swipe(id)).body.matched);
    }
    expect(matched).toEqual([true, false, false, true]);

    // The switch serves one like. Zola comes fifth, where the pattern gives no match, so her match
    // is owed to the switch; the like on roxy after it fails again.
    await setDeck({ next_like: 'match' });
    const { match } = (await swipe('zola')).body;
    expect((await (await chatWith('zola')).summary())?.match_id).toBe(match?.match_id);
    expect((await swipe('roxy')).body.matched).toBe(false);
  });

  test('run out, without stopping passes or losing the card, and come back in time', async () => {
    await setDeck({ likes: 1 });
    // An hour passes before the last like is spent, to show that the wait does not start with that
    // like.
    await moveClock(HOUR);
    await swipe('ines');
    const refusal = await asSam<{ limit_reset_at: string }>('POST', '/api/characters/noor/match', {
      action: 'right',
    });
    expect(refusal).toMatchObject({
      status: 429,
      body: { error: 'SWIPE_LIMIT_REACHED', options: { gem_refill_cost: 100 } },
    });
    // Date.now() has not moved with the sandbox clock, so this measures from when the likes were
    // set: 12 hours, of which one is already gone. Two decimals of an hour allow a drift of 18
    // seconds.
    expect((Date.parse(refusal.body.limit_reset_at) - Date.now()) / 1000 / HOUR).toBeCloseTo(12);
    expect((await swipe('jiwoo', 'left')).status).toBe(200);

    // 1 hour + 11 hours - 60 seconds is one minute short of the reset; the next step lands on it.
    // The like on noor then succeeds, so the refused attempt did not use up the card.
    await moveClock(11 * HOUR - 60);
    expect(await canSwipe()).toBe(false);
    await moveClock(60);
    expect((await swipe('noor')).status).toBe(200);
  });

  test('are topped up for gems, once', async () => {
    const refill = () => asSam('POST', '/api/explore/refill', { payment_method: 'gems' });
    await setDeck({ likes: 0 });
    await setGems(99);
    expect((await refill()).body).toMatchObject({ error: 'INSUFFICIENT_GEMS' });
    expect(await canSwipe()).toBe(false);

    // 250 - 100 = 150 after the first refill. The second reply shows the same balance, so
    // repeating the request costs nothing.
    await setGems(250);
    await refill();
    expect((await refill()).body).toEqual({ can_swipe: true, gem_balance: 150 });
    expect(await canSwipe()).toBe(true);
  });

  test('a super like needs gems, and neither likes nor luck', async () => {
    const persona_id = (await signIn(SAM)).active_persona_id;
    const superLike = () => asSam('POST', '/api/characters/noor/super-like', { persona_id });
    // Both settings would spoil an ordinary like, so the match below shows that a super like heeds
    // neither.
    await setDeck({ likes: 0, next_like: 'no_match' });
    await setGems(69);
    expect(await superLike()).toMatchObject({ status: 400, body: { title: 'Insufficient Gems' } });

    // The price is 70: 69 gems were too few, and 150 - 70 leaves 80. A repeat is a conflict.
    await setGems(150);
    expect((await superLike()).body).toMatchObject({ matched: true, gem_balance: 80 });
    expect((await superLike()).status).toBe(409);
  });
});

describe('a gallery', () => {
  const unlock = (character: string, id: string) =>
    asSam('POST', `/api/characters/${character}/images/${id}/unlock`);

  async function galleryOf(character: string, query = '') {
    const { path } = await chatWith(character);
    return (await asSam<GalleryPage>('GET', `${path}/gallery?${query}`)).body;
  }
  const unlocked = async (character: string) =>
    (await galleryOf(character)).images.filter((one) => one.is_unlocked).map((one) => one.image_id);

  test('opens by level and for gems, and pays for nothing twice', async () => {
    // Each refusal has its own status: 403 for a photo that only a level opens, 404 without a
    // match, 402 for too few gems.
    expect(await unlocked('theo')).toEqual(['album_1', 'album_2']);
    expect((await unlock('theo', 'album_4')).status).toBe(403);
    expect((await unlock('noor', 'album_3')).status).toBe(404);
    await setGems(19);
    expect((await unlock('theo', 'album_3')).status).toBe(402);

    await setGems(50);
    // 50 - 20 = 30, and the balance is still 30 after the second request. The purchase counts for
    // this match alone: album_3 stays locked with mara.
    expect((await unlock('theo', 'album_3')).body).toMatchObject({ gems_spent: 20 });
    expect((await unlock('theo', 'album_3')).body).toMatchObject({ gem_balance: 30 });
    expect(await unlocked('theo')).toEqual(['album_1', 'album_2', 'album_3']);
    expect(await unlocked('mara')).toEqual(['album_1', 'album_2', 'album_4']);
  });

  test('does not give a locked photo away by its address', async () => {
    // Index 2 is album_3, as long as the chat holds no photos, which would come first. The address
    // is fetched anew on each call because it changes once the photo is unlocked.
    const address = async () => (await galleryOf('theo')).images[2]!.url;
    const veiled = await address();
    expect((await fetch(veiled.replace('veiled', 'characters'))).status).toBe(403);
    // Gems are not set here, so the starting balance has to cover the price of 20.
    await unlock('theo', 'album_3');
    const read = async (url: string) => (await fetch(url)).text();
    expect(await read(veiled)).toMatch(/^<svg(?!.*<path)/);
    expect(await read(await address())).toContain('<path');
  });

  test('is paged without a gap, even when the last photo of a page is deleted', async () => {
    const theo = await chatWith('theo');
    await theo.set({ photos: 3 });
    await theo.write({ kind: 'photo' });
    // This page holds msg_6 and msg_5, so the cursor is msg_5, the very photo deleted next. The
    // second page must still go on with msg_4.
    const first = await galleryOf('theo', 'limit=2');
    await asSam('DELETE', `${theo.path}/gallery/5`);
    const second = await galleryOf('theo', `limit=9&cursor=${first.next_cursor}`);
    expect([...first.images, ...second.images].slice(0, 4).map((one) => one.image_id)).toEqual([
      'msg_6',
      'msg_5',
      'msg_4',
      'album_1',
    ]);
    expect([first.has_more, second.has_more, second.next_cursor]).toEqual([true, false, null]);
  });
});

test('facts grow with the level and with what the two have shared', async () => {
  const theo = await chatWith('theo');
  const facts = async () => (await asSam<RelationshipFacts>('GET', `${theo.path}/facts`)).body;
  // toMatchObject also compares the length of arrays, so there is exactly one secret of each kind
  // at the start.
  expect(await facts()).toMatchObject({
    secrets: [{ content: expect.stringContaining('I will take the flour') }],
    lorebook_secrets: [{ content: expect.stringContaining('Doughlores') }],
  });

  await theo.set({ xp: 120, photos: 2 });
  const { secrets, lorebook_secrets } = await facts();
  expect([secrets?.length, lorebook_secrets?.length]).toEqual([2, 2]);
});
