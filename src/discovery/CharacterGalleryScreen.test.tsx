/*
 * Drives the gallery screen against a fake server, wallet and clock, and checks paging, purchases,
 * deletions and the viewer by what the player sees and what was requested. A test opens the
 * gallery with a first page, then swaps the answer of a route with api.answer to play the next
 * reply. Late replies are held back and sent by hand, which lets a test put a purchase, a refresh
 * or a departure in between. Alerts are collected by a watcher and stay until a test dismisses
 * them.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { GalleryEventEmitter } from '@/chat/photoDeleted';
import { foregroundCoordinator } from '@/core/foreground';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { TestWallet } from '@/testing/TestWallet';

import { CharacterGalleryScreen } from './CharacterGalleryScreen';
import { gems, WALLET } from './deck/fakeDeck';
import { fakePhoto, goBack, openScreen, press, topRoute, watchAlerts } from './fakeScreens';
import { geometryOf } from './gallery/geometry';
import type { GalleryImage } from './types';

const PAGE = 'GET /api/matches/m1/gallery';
const UNLOCK = 'POST /api/characters/mara/images/a2/unlock';
const MARA = { characterId: 'mara', characterName: 'Mara', matchId: 'm1' };

/**
 * Locked and for sale at 50 gems, with the same id, a2, that the unlock route names.
 */
const FOR_SALE = fakePhoto('a2', { is_unlocked: false, requires_gem_unlock: true, gem_cost: 50 });
/**
 * The balance of 7 is deliberately not 100 - 50 = 50, so a balance worked out on the device could
 * not pass for the one the server sent.
 */
const BOUGHT = { success: true, gem_balance: 7, gems_spent: 50 };

/**
 * By default a page says there is more but names no cursor. Tests that page on pass a cursor such
 * as c1, and the last page is marked by has_more false.
 */
const page = (images: GalleryImage[], next_cursor: string | null = null, has_more = true) => ({
  images,
  next_cursor,
  has_more,
});

/**
 * The default wallet of 100 gems can pay for the photo at 50. The first argument answers the
 * opening request and may also be a refusal.
 */
async function openGallery(first: object, wallet = new TestWallet({ gemBalance: 100 })) {
  const api = fakeApi({ [PAGE]: first });
  const alerts = watchAlerts();
  await openScreen(CharacterGalleryScreen, MARA, { wallet });
  return { api, alerts, wallet };
}

/**
 * The digit in the pattern keeps the list itself, gallery-image-list, out of the cells.
 */
const cells = () =>
  screen.queryAllByTestId(/^gallery-image-\d/).map((cell) => cell.props.accessibilityLabel);

async function reachEnd() {
  await fireEvent(screen.getByTestId('gallery-image-list'), 'endReached');
  await pass(100);
}

/**
 * The viewer opens on the first photo and moves on to the second, so the photo for sale must stand
 * second in the list. Dismissing or awaiting what follows is left to the test.
 */
async function buy() {
  await press('Photo 1 of Mara');
  await press('Next image');
  await press(/^Unlock image/);
}

const isViewing = () => screen.queryByLabelText('Close image viewer') !== null;

beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
});

// Each side of a photo has a gap of 2, one more gap than there are columns. For 1000 in 8 columns
// that is 18 of gaps and a side of 982 / 8 = 122.75. The sum must give the width back, or the grid
// would overflow or leave a strip.
test.each([
  [1000, true, 8],
  [450, true, 4],
  [250, true, 3],
  [1000, false, 3],
])('a width of %i, wide: %s, is filled by %i columns', (width, isWide, count) => {
  const { columns, side } = geometryOf(width, isWide);
  expect(columns).toBe(count);
  expect(columns * side + 2 * (columns + 1)).toBeCloseTo(width);
});

// The first photo carries an unlock level too, but is already unlocked, so its level must not
// show. The other two show their price and their level.
test('a locked photo says what opens it', async () => {
  const byLevel = fakePhoto('a3', { is_unlocked: false, unlock_level: 5 });
  await openGallery(page([fakePhoto('a1', { unlock_level: 2 }), FOR_SALE, byLevel]));
  expect(cells()).toEqual([
    'Photo 1 of Mara',
    'Photo 2 of Mara - locked',
    'Photo 3 of Mara - locked',
  ]);
  expect(screen.getByTestId('gallery-image-0')).not.toHaveTextContent(/Lvl/);
  expect(screen.getByTestId('gallery-image-1')).toHaveTextContent(/50/);
  expect(screen.getByTestId('gallery-image-2')).toHaveTextContent(/Lvl 5/);
});

test('pages come one at a time, a failed one again, and none after the last', async () => {
  const { api, alerts } = await openGallery(page([fakePhoto('a1')], 'c1'));
  // The end is reached twice during the failure, yet one alert appears and one request goes out.
  // The loading row stays while the alert is open, and only after it is dismissed does the end ask
  // for c1 again.
  api.answer({ [PAGE]: refusal(400, { detail: 'Not now' }) });
  await reachEnd();
  await reachEnd();
  expect(alerts.shown()).toEqual(['Error: Not now']);
  expect(screen.getByTestId('gallery-loading-more')).toBeOnTheScreen();
  await alerts.dismiss();

  // This page still names a cursor, c2, but has_more is false and that decides: the second
  // reachEnd sends nothing, which leaves three requests in all.
  api.answer({ [PAGE]: page([fakePhoto('a2')], 'c2', false) });
  await reachEnd();
  await reachEnd();
  expect(cells()).toHaveLength(2);
  expect(api.asked.map(({ query }) => query)).toEqual([
    { limit: '24' },
    { limit: '24', cursor: 'c1' },
    { limit: '24', cursor: 'c1' },
  ]);
});

// An error without photos shows its text and a retry instead of the empty notice. Once the retry
// brings an empty page, the empty notice is right.
test('a first page that failed is not an empty gallery', async () => {
  const { api, alerts } = await openGallery(refusal(400, { detail: 'Not now' }));
  await alerts.dismiss();
  expect(screen.getByText('Not now')).toBeOnTheScreen();
  expect(screen.queryByText('No photos yet')).toBeNull();

  api.answer({ [PAGE]: page([]) });
  await press('Retry');
  expect(screen.getByText('No photos yet')).toBeOnTheScreen();
});

// The gallery route is built on the match id, so without one the screen settles on the empty
// notice and no call is made.
test('without a match nothing is asked for', async () => {
  const api = fakeApi();
  await openScreen(CharacterGalleryScreen, { ...MARA, matchId: undefined });
  expect(screen.getByText('No photos yet')).toBeOnTheScreen();
  expect(api.calls()).toEqual([]);
});

// Three things meet here: a next page still under way, the purchase, and a list read anew. The
// bought photo stands on the second page, so the new reading has to follow c1 to find it.
test("a purchase takes the server's balance, reads the list anew up to the photo and shows it", async () => {
  const { api, alerts, wallet } = await openGallery(page([fakePhoto('a1'), FOR_SALE], 'c1'));
  const late = lateReply();
  api.answer({ [PAGE]: late.reply });
  await reachEnd();

  api.answer({
    [UNLOCK]: BOUGHT,
    // The same route answers by cursor: without one it gives a1 and c1, with one it gives the
    // bought a2, now unlocked.
    [PAGE]: ({ query }: { query: { cursor?: string } }) =>
      query.cursor ? page([fakePhoto('a2')]) : page([fakePhoto('a1')], 'c1'),
  });
  await buy();
  expect(wallet.get().gemBalance).toBe(7);
  expect(alerts.shown()).toEqual(['Unlocked!: Image unlocked for 50 gems']);
  await alerts.dismiss();
  // This reply belongs to the list from before the purchase. Were it appended, a3 would show up as
  // a third cell; the old request must lose to the new reading.
  late.send(page([fakePhoto('a3')]));
  await pass(100);
  expect(cells()).toEqual(['Photo 1 of Mara', 'Photo 2 of Mara']);
  expect(screen.getByText('2 of 2')).toBeOnTheScreen();
  expect(screen.getByLabelText('Download image')).toBeOnTheScreen();
});

// The payment succeeds but the list cannot be read, so the device knows the photo is paid without
// having the unlocked image. It must drop the price at once and offer no second unlock.
test('a photo that was bought is not for sale again, and opens once the server answers', async () => {
  const { api, alerts } = await openGallery(page([fakePhoto('a1'), FOR_SALE]));
  api.answer({ [UNLOCK]: BOUGHT, [PAGE]: unreachable });
  await buy();
  await alerts.dismiss();
  await alerts.dismiss();
  expect(isViewing()).toBe(false);
  expect(screen.getByTestId('gallery-image-1')).not.toHaveTextContent(/50/);
  await press(/^Photo 2 of Mara/);
  expect(screen.queryByLabelText(/^Unlock image/)).toBeNull();

  // The count of alerts is kept to show that the later refreshes, the failed one included,
  // announce nothing more.
  const told = alerts.shown().length;
  const refresh = async () => {
    await act(() => foregroundCoordinator.triggerRefresh());
    await pass(100);
  };
  // The server is still unreachable for this first refresh. The next one is held back to check
  // that both cells stay on screen while it runs.
  await refresh();
  const late = lateReply();
  api.answer({ [PAGE]: late.reply });
  await refresh();
  expect(cells()).toHaveLength(2);
  late.send(page([fakePhoto('a1'), fakePhoto('a2')]));
  await pass(100);
  expect([cells()[1], alerts.shown().length]).toEqual(['Photo 2 of Mara', told]);
  // With the bought photo in the list there is nothing left to fetch, so one more refresh must not
  // ask for the page again.
  const asked = api.askedFor(PAGE).length;
  await refresh();
  expect(api.askedFor(PAGE)).toHaveLength(asked);
});

// Leaving the screen does not undo the payment: the balance of 7 still reaches the wallet, but no
// alert may appear over whatever screen the player is on now.
test('a purchase that ends after the player has left is paid, and not announced', async () => {
  const { api, alerts, wallet } = await openGallery(page([fakePhoto('a1'), FOR_SALE]));
  const late = lateReply();
  api.answer({ [UNLOCK]: late.reply });
  await buy();
  await goBack();
  late.send(BOUGHT);
  await pass(100);
  expect(wallet.get().gemBalance).toBe(7);
  expect(alerts.shown()).toEqual([]);
});

// No reply to the unlock does not mean no payment. The list shows a2 unlocked, which proves the
// purchase, and the balance of 50 comes from reading the wallet again.
test('a purchase whose reply got lost is known by its photo', async () => {
  const { api, alerts, wallet } = await openGallery(page([fakePhoto('a1'), FOR_SALE]));
  api.answer({ [UNLOCK]: unreachable, [PAGE]: page([fakePhoto('a2')]), [WALLET]: gems(50) });
  await buy();
  expect(alerts.shown()).toEqual(['Unlocked!: Image unlocked for 50 gems']);
  expect(wallet.get().gemBalance).toBe(50);
});

// With the photo list unreachable as well, the outcome stays open after the first try. On the
// second, the list is back and shows a2 unlocked, so the purchase is announced without a second
// unlock request, even though the server would now accept one.
test('a purchase whose reply and whose photo got lost is not paid again', async () => {
  const { api, alerts } = await openGallery(page([fakePhoto('a1'), FOR_SALE]));
  api.answer({ [UNLOCK]: unreachable, [PAGE]: unreachable, [WALLET]: gems(50) });
  await buy();
  await alerts.dismiss();
  api.answer({ [UNLOCK]: BOUGHT, [PAGE]: page([fakePhoto('a2')]) });
  await buy();
  expect(api.askedFor(UNLOCK)).toHaveLength(1);
  expect(alerts.shown().at(-1)).toBe('Unlocked!: Image unlocked for 50 gems');
});

// Unmounting throws the first screen's Gallery away and the second mount builds another, so the
// running purchase has to be known beyond a single Gallery. One request and one alert must be left
// of two attempts.
test('who comes back while a purchase is under way does not pay again', async () => {
  const photos = page([fakePhoto('a1'), FOR_SALE]);
  const { api, alerts, wallet } = await openGallery(photos);
  const late = lateReply();
  api.answer({ [UNLOCK]: late.reply });
  await buy();
  await screen.unmount();
  await openScreen(CharacterGalleryScreen, MARA, { wallet });
  await buy();
  late.send(BOUGHT);
  await pass(100);
  expect(api.askedFor(UNLOCK)).toHaveLength(1);
  expect(alerts.shown()).toEqual(['Unlocked!: Image unlocked for 50 gems']);
});

// With no balance known the local gem check cannot turn the player away, so the request goes out.
// Whether refused with a 402 or answered with success false, the wallet ends on the 0 read from
// the server and the viewer is closed.
test.each([
  ['refuses', refusal(402, { detail: 'Too few gems' }), ['Error: Too few gems']],
  ['says no', { ...BOUGHT, success: false }, []],
])('before the wallet has loaded the server decides, and %s', async (_, reply, told) => {
  const unloaded = new TestWallet({ hasLoaded: false });
  const { api, alerts } = await openGallery(page([fakePhoto('a1'), FOR_SALE]), unloaded);
  api.answer({ [UNLOCK]: reply, [WALLET]: gems(0) });
  await buy();
  await alerts.dismiss();
  expect(api.askedFor(UNLOCK)).toHaveLength(1);
  expect(alerts.shown()).toEqual(told);
  expect(unloaded.get().gemBalance).toBe(0);
  expect(isViewing()).toBe(false);
});

// A loaded balance of 20 against a price of 50 stops the purchase on the device: the opening page
// stays the only call. The way to the store leads to the Store tab.
test('a player who is short of gems is shown the way to the store', async () => {
  const poor = new TestWallet({ gemBalance: 20 });
  const { api } = await openGallery(page([fakePhoto('a1'), FOR_SALE]), poor);
  await buy();
  expect(screen.getByText('You need 50 gems to unlock this photo. You have 20.')).toBeOnTheScreen();
  await press('Go to store to buy gems');
  expect(topRoute()).toMatchObject({ name: 'MainTabs', params: { screen: 'Store' } });
  expect(api.calls()).toEqual([PAGE]);
});

// The chat announces a deletion by match id and message number, and 1 stands for the photo msg_1.
// The same number under another match must leave the list alone.
test("a photo deleted here or in this match's chat goes, and the viewer with the last", async () => {
  const { api } = await openGallery(page([fakePhoto('msg_1'), fakePhoto('msg_2')]));
  await act(() => GalleryEventEmitter.emitPhotoDeleted('another', 1));
  expect(cells()).toHaveLength(2);
  await act(() => GalleryEventEmitter.emitPhotoDeleted('m1', 1));
  expect(cells()).toHaveLength(1);

  // After msg_1 is gone, msg_2 is the first photo, and the delete route takes its bare number.
  // Deleting the last photo leaves the viewer nothing to show, so it has to close.
  api.answer({ 'DELETE /api/matches/m1/gallery/2': {} });
  await press('Photo 1 of Mara');
  await press('Delete image');
  await pass(300);
  await press('Delete photo');
  expect(isViewing()).toBe(false);
  expect(screen.getByText('No photos yet')).toBeOnTheScreen();
});
