/*
 * Plays through the swipe deck: drags and buttons, the limit on likes, matches and their reveal,
 * and the decks of the categories. The sandbox tells which characters lie in the deck and decides
 * how the next like ends, so the tests know which card must be on top and when a match is due. The
 * steps of the first test share one deck and one purse, and each begins at the card and the gems
 * where the last one stopped.
 */
import { acceptFiction, expect, openTab, signIn, test } from './journey';
import { deckOn } from './swipe';

const SAM = 'sam@example.com';
/** The longest that a match waits for its reveal, and time for a busy machine. */
const UNTIL_REVEAL = { timeout: 50_000 };

test('swiping until the likes are gone, a refill, a super like, and a match that opens its chat', async ({
  page,
  sandbox,
  complaints,
}) => {
  const { card, button, like, expectOnTop, nameOf, limit, reveal, pull } = deckOn(page);
  const { deck } = await sandbox.changeDeck(SAM, { likes: 2, next_like: 'no_match' });
  // Counts from 0 in the deck as it was at the start. The positions stay fixed while cards leave,
  // so nth(3) is the fourth character throughout.
  const nth = (position: number) => deck[position]!;
  // The space after the path marks its end, where the status follows. Super likes have another
  // path and aren't counted.
  const swipes = async () => (await sandbox.calls()).filter((call) => call.includes('/match '));
  const expectGems = async (gems: number) => {
    expect(await sandbox.player(SAM)).toMatchObject({ gems });
    await expect(button(`${gems} gems. Tap to open store.`)).toBeVisible();
  };

  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);

  await test.step('a quarter of the width decides, and two cards are drawn', async () => {
    await expect(page.getByTestId(/^swipe-card-/)).toHaveCount(2);
    // A drag of 97 pixels falls short and one of 98 is enough, so the border lies between them.
    // The stamp is already in full colour at 97, yet letting go must neither move the deck nor
    // call the server.
    await pull(97);
    await expect(page.getByTestId('swipe-stamp-right')).toHaveCSS('opacity', '1');
    await page.mouse.up();
    // The matrix of an element that is neither moved, turned nor scaled: the card lies in its
    // place again.
    await expect(card(nth(0))).toHaveCSS('transform', 'matrix(1, 0, 0, 1, 0, 0)');
    expect(await swipes()).toEqual([]);

    await pull(98);
    await page.mouse.up();
    await expectOnTop(nth(1));
    await pull(-98);
    await page.mouse.up();
    await expectOnTop(nth(2));
  });

  await test.step('a like beyond the last brings the card back, and a refill lets it go', async () => {
    complaints.expect(/status of 429/);
    await sandbox.changeDeck(SAM, { next_like: 'no_match' });
    await like.click();
    await expectOnTop(nth(3));
    // The two likes went to nth(0) and nth(2), while nth(1) was dragged to the left. This is the
    // third like, so it is refused and the card has to come back.
    await pull(150);
    await page.mouse.up();
    await expect(limit).toBeVisible();
    await expect(card(nth(3))).toHaveCSS('transform', 'matrix(1, 0, 0, 1, 0, 0)');

    await button('Top up likes for 100 gems').click();
    await expect(limit).toBeHidden();
    // The refill costs 100, so the purse held 420 before.
    await expectGems(320);
    await sandbox.changeDeck(SAM, { next_like: 'no_match' });
    await like.click();
    await expectOnTop(nth(4));
  });

  await test.step('a super like is a match at once', async () => {
    const name = await nameOf(nth(4));
    await button('Super Like').click();
    await button('Confirm').click();
    await expect(reveal).toContainText(name);
    const upright = page.viewportSize()!;
    // A low, wide window, where the face could be squeezed away. It has to keep more than 200 of
    // the 360 pixels. The old size is put back for the steps that follow.
    await page.setViewportSize({ width: 800, height: 360 });
    const face = reveal.getByRole('img', { name: `${name} avatar` });
    await expect.poll(async () => (await face.boundingBox())?.height).toBeGreaterThan(200);
    await page.setViewportSize(upright);
    await button('Keep swiping').click();
    await expectOnTop(nth(5));
    // The super like costs 70: 320 - 70 = 250.
    await expectGems(250);
  });

  await test.step('a match finds the player on another tab, and leads into its chat', async () => {
    const name = await nameOf(nth(5));
    await sandbox.changeDeck(SAM, { next_like: 'match' });
    await like.click();
    await expectOnTop(nth(6));
    // The player leaves before the reveal is due, so it has to appear over another tab.
    await openTab(page, 'Profile');
    // Meanwhile the last match writes. A busy machine may miss it: a toast doesn't wait.
    await expect(async () => {
      await sandbox.letWrite(SAM, nth(4), 'Still swiping?');
      await expect(page.getByText('Sent you a message')).toBeVisible({ timeout: 8000 });
    }).toPass();
    await expect(reveal).toContainText(name, UNTIL_REVEAL);
    await button('Chat now').click();
    await expect(page.getByTestId(/^chat-message-\d+$/).first()).toBeVisible(UNTIL_REVEAL);
    await button('Go back').click();
  });

  await test.step('the list of chats hurries two more, which take turns', async () => {
    await openTab(page, 'Swipe');
    // Neither is due while the player is still swiping.
    await page.evaluate(() => void (Math.random = () => 0.999));
    const names: string[] = [];
    for (const position of [6, 7]) {
      // Read before the like, while the card is still there to be asked.
      names.push(await nameOf(nth(position)));
      await sandbox.changeDeck(SAM, { next_like: 'match' });
      await like.click();
      await expectOnTop(nth(position + 1));
    }
    await openTab(page, 'Matches');
    // The reveals come in the order of the likes, the second after the first is closed. They get
    // the usual short timeout instead of UNTIL_REVEAL, because opening the list is meant to bring
    // them at once.
    for (const name of names) {
      await expect(reveal).toContainText(name);
      await button('Keep swiping').click();
    }
    await expect(reveal).toBeHidden();
  });
});

test('a category has a deck of its own, which ends with the way back', async ({
  page,
  sandbox,
}) => {
  const { button, expectOnTop } = deckOn(page);
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  // The top card of the main deck is remembered here. At the end it must be on top still, whatever
  // was passed in the category.
  const [first] = (await sandbox.changeDeck(SAM, {})).deck;
  await expectOnTop(first!);

  await openTab(page, 'Explore');
  const reply = page.waitForResponse(/deck\?.*category_id/);
  await button('Slow Burn category').click();
  const { characters } = (await (await reply).json()) as { characters: { character_id: string }[] };
  // With an empty reply the loop below would check nothing and the test would pass.
  expect(characters.length).toBeGreaterThan(0);
  for (const { character_id } of characters) {
    await expectOnTop(character_id);
    await button('Pass').click();
  }
  await expect(page.getByText('Check back later for new Slow Burn profiles')).toBeVisible();
  await button('Back to Explore').click();
  await expect(button('Slow Burn category')).toBeVisible();
  await openTab(page, 'Swipe');
  await expectOnTop(first!);
});

test('neither a lost reply nor leaving the deck loses a match', async ({
  page,
  sandbox,
  complaints,
}) => {
  const { button, like, reveal } = deckOn(page);
  // The request is carried out but its reply never arrives, so the app can't tell whether the like
  // counted.
  const loseReply = (path: string) => sandbox.plan({ path, status: 0, carried_out: true });
  async function celebrate() {
    await expect(reveal).toBeVisible(UNTIL_REVEAL);
    await button('Keep swiping').click();
  }
  // Besides the lost connections, a repeated request may be answered with 400 or 409, because the
  // first one has already taken effect.
  complaints.expect(/status of 40[09].*\/characters\//, /net::ERR_.*\/characters\//);
  await sandbox.changeDeck(SAM, { next_like: 'match' });
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);

  await loseReply('/api/characters/*/match');
  await like.click();
  await celebrate();

  await loseReply('/api/characters/*/super-like');
  await button('Super Like').click();
  await button('Confirm').click();
  await celebrate();

  await openTab(page, 'Explore');
  await button('Slow Burn category').click();
  let release = () => {};
  // A promise runs its function at once, so release() is the real one before the route can use it.
  const left = new Promise<void>((resolve) => (release = resolve));
  // Holds the super like on its way until the player has left the deck. The match then arrives
  // when the screen that asked for it is gone.
  await page.route('**/super-like', (route) => left.then(() => route.continue()));
  await expect(page.getByRole('heading', { name: 'Slow Burn' })).toBeVisible();
  await button('Super Like').click();
  await button('Confirm').click();
  await openTab(page, 'Explore');
  await expect(button('Slow Burn category')).toBeVisible();
  release();
  await celebrate();
  // Two super likes at 70 each: 420 - 140 = 280. A lost reply must not lead to a second payment.
  await expect(button('280 gems. Tap to open store.')).toBeVisible();
});
