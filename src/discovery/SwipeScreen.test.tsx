/*
 * Drives the swipe screen with fake API replies, simulated gestures and a clock moved by hand,
 * then checks what a player would notice: the card on top, its offset, toasts, modals and spoken
 * names, along with the requests that went out. A test opens the deck with chosen routes, acts,
 * lets time pass and looks. `api.answer` swaps the reply for later requests, and `lateReply` holds
 * one back until `send`, so a test decides which of two events comes first. The order of these
 * calls is therefore part of each scenario.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { Dimensions } from 'react-native';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { getAnimatedStyle } from 'react-native-reanimated';

import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { navigationRef, navigationService } from '@/core/navigation';
import { translator } from '@/i18n/translator';
import { PersonaEventEmitter } from '@/personas/personaEvents';
import { device } from '@/platform/device';
import { pass } from '@/testing/clock';
import { lateReply, refusal } from '@/testing/fakeApi';
import { silence, unreachable } from '@/testing/fakeNetwork';

import {
  character,
  DECK,
  deckOf,
  matched,
  onTop,
  openDeck,
  outOfLikes,
  STATUS,
  SWIPE,
  toast,
} from './deck/fakeDeck';
import { press } from './fakeScreens';

/**
 * Sets the window that layout and swipe distances are measured against. A test that wants another
 * shape calls it again, before or after the deck opens.
 */
const resize = (width: number, height: number) =>
  Dimensions.set({ window: { width, height, scale: 1, fontScale: 1 } });

// `Dimensions` outlives a test, so each one starts again from an upright phone, whatever size the
// one before it left behind.
beforeEach(() => resize(390, 844));

/** The gesture's own distance is short by the slop, as on a phone. */
async function drag(dx: number, end: State = State.END) {
  // For a `dx` of 98 the finger goes from 200 to 298, while `translationX` says 93. A quarter of
  // the 390 wide window is 97.5, so a swipe at 98 shows that the finger's own path is measured: 93
  // would fall short.
  const there = { absoluteX: 200 + dx, translationX: dx - Math.sign(dx) * 5 };
  await act(() =>
    fireGestureHandler(getByGestureTestId('swipe-drag'), [
      { state: State.BEGAN, absoluteX: 200 },
      { state: State.ACTIVE, ...there },
      there,
      { state: end, ...there },
    ]),
  );
}

/**
 * How far the top card stands from the middle, read from its animated style. It takes the first
 * entry of `transform`, so the translation has to stay first there.
 */
function offset(): number {
  const { transform } = getAnimatedStyle(screen.getByTestId(`swipe-card-${onTop()}`));
  return (transform as [{ translateX: number }])[0].translateX;
}

describe('a drag', () => {
  // 98 and 97 lie on either side of a quarter of the width, 97.5, in both directions. The last row
  // goes far enough but is cancelled instead of ended, and must swipe nobody.
  test.each([
    { dx: 98, end: State.END, swipes: ['right'], top: 'theo' },
    { dx: 97, end: State.END, swipes: [], top: 'mara' },
    { dx: -98, end: State.END, swipes: ['left'], top: 'theo' },
    { dx: -97, end: State.END, swipes: [], top: 'mara' },
    { dx: 150, end: State.CANCELLED, swipes: [], top: 'mara' },
  ])('of $dx that ends in state $end leaves $top in the middle', async (row) => {
    const api = await openDeck();
    await drag(row.dx, row.end);
    await pass(2000);
    expect(api.askedFor(SWIPE).map(({ body }) => body?.action)).toEqual(row.swipes);
    // The offset counts as much as the name: a card that falls short must glide back to 0, and the
    // next card must not inherit the flight of the one before.
    expect([onTop(), offset()]).toEqual([row.top, 0]);
  });

  test.each([120, -120])(
    'of %i that is refused for the limit flies out, comes back, and opens the modal',
    async (dx) => {
      const late = lateReply();
      await openDeck({ routes: { [SWIPE]: late.reply } });
      await drag(dx);
      await pass(1000);
      // The reply is still out, so the card waits at 490, beyond the edge of the 390 wide window,
      // and doesn't return before the refusal is known.
      expect(offset()).toBe(Math.sign(dx) * 490);

      late.send(outOfLikes());
      await pass(500);
      expect(screen.getByText("You've run out of likes!")).toBeOnTheScreen();
      await press('Close');
      expect([onTop(), offset()]).toEqual(['mara', 0]);
      // The second drag goes the other way, so each row tries both directions and shows that the
      // limit still holds after the modal was closed.
      await drag(-dx);
      await pass(1000);
      expect(screen.getByText("You've run out of likes!")).toBeOnTheScreen();
    },
  );

  // A quarter of 844 is 211 and a quarter of 390 is 97.5. The drag of 98 swipes only if the width
  // is the one after the turn, not the one from when the screen was mounted.
  test('takes no more than a quarter of an upright phone that lay on its side at the start', async () => {
    resize(844, 390);
    await openDeck();
    await act(() => resize(390, 844));
    await drag(98);
    await pass(2000);
    expect(onTop()).toBe('theo');
  });

  // The drag has already decided on Mara when the button is pressed during her flight. One request
  // for her must go out. If the end of the flight swiped whoever is on top by then, Theo would be
  // asked for as well.
  test('never swipes the next card when a button has been quicker than the flight', async () => {
    const api = await openDeck();
    await drag(120);
    await press('Pass');
    await pass(1000);
    expect(api.askedFor(SWIPE).map(({ call }) => call)).toEqual([
      'POST /api/characters/mara/match',
    ]);
    expect(onTop()).toBe('theo');
  });
});

// Each row gives the server's answer, the card on top afterwards and the toast. Refusals that mean
// the swipe is already settled let the card go in silence, and "already swiped" is recognised in
// any case and inside a longer sentence. The other failures keep Mara, so that the player can try
// again.
test.each([
  ['a reply', () => ({ matched: false }), 'theo', null],
  ['a match without its record', () => ({ matched: true }), 'theo', null],
  ['"rejected"', () => ({ matched: false, result: 'rejected' }), 'theo', null],
  ['"already swiped"', () => refusal(400, { detail: 'ALREADY SWIPED on her' }), 'theo', null],
  ['another 400', () => refusal(400), 'mara', 'Something went wrong: Please try again'],
  ['another 429', () => refusal(429), 'mara', 'Something went wrong: Please try again'],
  ['a 503', () => refusal(503), 'mara', 'Server error: Please try again'],
  ['no network', unreachable, 'mara', 'Network error: Please check your connection'],
])('a like that meets %s', async (_, answer, top, text) => {
  // Rows with a toast are the ones that log an error as well, so it is announced before the deck
  // opens.
  if (text) expectConsoleError(/Swipe failed/);
  await openDeck({ routes: { [SWIPE]: answer } });
  await press('Like');
  expect([onTop(), toast()]).toEqual([top, text]);
});

// Unlike the failures above, a 403 or 404 takes the card away although the toast appears: another
// try could not succeed.
test.each([
  ['Pass', 404],
  ['Like', 404],
  ['Like', 403],
])('whom nobody may meet any more leaves the deck at a %s (%i)', async (button, status) => {
  expectConsoleError(/Swipe failed/);
  const api = await openDeck({ routes: { [SWIPE]: refusal(status) } });
  // Replaced once the deck is open, so that Mara is in the first deal but not in a later one.
  api.answer({ [DECK]: deckOf('Theo') });
  await press(button);
  expect([onTop(), toast()]).toEqual(['theo', 'Something went wrong: Please try again']);
});

test('what a sign-out cuts short is no failure', async () => {
  // Spied on before the deck opens, so that an error logged while it opens would count too.
  const logged = jest.spyOn(logger, 'error');
  await openDeck({ routes: { [DECK]: silence, [STATUS]: silence, 'GET /api/matches': silence } });
  await act(() => StorageService.clearAuth('logout'));
  await pass(100);
  expect(logged).not.toHaveBeenCalled();
});

test('a screen reader is told once who comes to the top, by a region that was there before', async () => {
  const late = lateReply();
  await openDeck({ routes: { [DECK]: late.reply } });
  const region = screen.getByTestId('spoken-news');
  // Reads the element that was found before any card came. A region mounted together with the name
  // would not show up here, and screen readers tend to miss those.
  const told = () => region.props.accessibilityLabel;
  expect(told()).toBeFalsy();
  late.send(deckOf('Mara', 'Theo'));
  await pass(100);
  expect(told()).toBe('Mara');
  await press('Like');
  expect(told()).toBe('Theo');
  await pass(1000);
  // The name is cleared after a while, so that someone who moves through the screen doesn't come
  // across it a second time.
  expect(told()).toBeFalsy();
});

describe('a match whose reply got lost', () => {
  const CHATS = 'GET /api/matches';
  const swipedBefore = () => refusal(400, { detail: 'Already swiped' });
  // The chat holds the same record that the lost reply would have carried. `is_new` is what tells
  // a fresh match from an old one.
  const chats = (is_new: boolean) => ({ chats: [{ ...matched('Mara').match, is_new }] });
  // The reveal comes with a delay, so six seconds pass before the look.
  async function isRevealed() {
    await pass(6000);
    return screen.queryByText("It's a MATCH!") !== null;
  }

  // After a broken connection a chat with Mara is proof enough, even if it isn't marked as new.
  // After "Already swiped" it has to be new, since that like may be from long ago.
  test.each([
    ['is found in the list of chats', unreachable, false, true],
    ['is found when the platform has repeated the like', swipedBefore, true, true],
    ['is not mistaken for one of long ago', swipedBefore, false, false],
  ])('%s', async (_, answer, isNew, revealed) => {
    const api = await openDeck({ routes: { [SWIPE]: answer } });
    api.answer({ [CHATS]: chats(isNew) });
    await press('Like');
    // The entries are evaluated from left to right, so the top card and the toast are read before
    // `isRevealed` moves the clock.
    expect([onTop(), toast(), await isRevealed()]).toEqual(['theo', null, revealed]);
  });

  // The first like fails, and so does the look at the chats, so Mara stays. The second meets
  // "Already swiped" and a chat that isn't new, which alone would reveal nothing, as in the last
  // row above. It counts here because a like of this session went missing before.
  test('is found by the next try, when the connection is back', async () => {
    expectConsoleError(/Swipe failed/);
    const api = await openDeck({ routes: { [SWIPE]: unreachable } });
    api.answer({ [CHATS]: unreachable });
    await press('Like');
    api.answer({ [SWIPE]: swipedBefore, [CHATS]: chats(false) });
    await press('Like');
    expect([onTop(), await isRevealed()]).toEqual(['theo', true]);
  });
});

test('only the first match is revealed soon, and its reveal leads into the chat', async () => {
  const api = await openDeck({ routes: { [SWIPE]: matched('Mara') } });
  // Fixes whatever is drawn by chance during the two likes, so that the times below hold on every
  // run. It is restored before the clock moves on.
  const luck = jest.spyOn(Math, 'random').mockReturnValue(0.99);
  await press('Like');
  api.answer({ [SWIPE]: matched('Theo') });
  await press('Like');
  luck.mockRestore();
  expect(onTop()).toBe('luna');

  await pass(6000);
  // The question about notifications stands between the reveal and the chat: it is absent until
  // "Chat now" is pressed, and declining it still leads to the chat.
  expect(screen.queryByText("Matched! Don't miss Mara")).toBeNull();
  await press('Chat now');
  expect(screen.getByText("Matched! Don't miss Mara")).toBeOnTheScreen();
  await press('Maybe later, skip enabling notifications');
  expect(navigationService.getCurrentParams()).toMatchObject({
    matchId: 'match-Mara',
    isNewMatch: true,
  });
  // Theo's match came right after Mara's but has to wait. After 6 and 20 seconds no reveal is up,
  // and 5 seconds later his is.
  await pass(20_000);
  expect(screen.queryByText("It's a MATCH!")).toBeNull();
  await pass(5000);
  expect(screen.getByText('Theo')).toBeOnTheScreen();
});

describe('the deck', () => {
  const fantasy = { categoryId: 4, categoryName: 'Fantasy', categoryKey: 'fantasy' };
  const popular = { categoryId: -1, categoryName: 'Top', categoryKey: '__popular_customs__' };

  // Each row has the props, the query they lead to and the text at the end. The popular category
  // is asked for by its own flag and its id of -1 is never sent, which `toEqual` checks as it
  // allows no further keys.
  test.each([
    [{}, {}, 'No more characters to swipe'],
    [fantasy, { category_id: '4' }, 'Check back later for new Fantasy profiles'],
    [popular, { popular_customs: 'true' }, 'Check back later for new Top profiles'],
  ])('for %j is dealt again after its last card, until it is empty', async (props, query, end) => {
    const characters = [character('Mara', { creator_username: 'ada' })];
    const api = await openDeck({ props, routes: { [DECK]: { characters } } });
    expect(screen.queryByText('by @ada') !== null).toBe(props === popular);
    api.answer({ [DECK]: deckOf() });
    await press('Pass');
    const asked = { limit: '10', ...query };
    // Two requests with the same query: one at the opening, and one when the only card was passed.
    expect(api.askedFor(DECK).map((request) => request.query)).toEqual([asked, asked]);
    expect(screen.getByText(end)).toBeOnTheScreen();
  });

  // Without a card, a failure shows the error view. With one, as when the deal after Mara fails,
  // she stays on top. Once the preferences have changed she may no longer fit, so the next failure
  // drops her too.
  test('that fails to come offers a retry, or keeps the card that it had while that still fits', async () => {
    expectConsoleError(/Failed to load swipe deck/);
    const api = await openDeck({ routes: { [DECK]: refusal(403) } });
    expect(screen.getByText('Failed to load profiles')).toBeOnTheScreen();
    api.answer({ [DECK]: deckOf('Mara') });
    await press('Retry');
    api.answer({ [DECK]: refusal(403) });
    await press('Pass');
    expect(onTop()).toBe('mara');
    await act(() => PersonaEventEmitter.emitPreferencesChanged());
    await pass(100);
    expect(screen.getByText('Failed to load profiles')).toBeOnTheScreen();
  });

  // The second refresh comes while the reply to the first is still out, and the third after it has
  // arrived. Neither may ask again, so the total is 2: the failed deal and its one repeat.
  test('that failed to come is dealt by itself once the server answers, and only once', async () => {
    expectConsoleError(/Failed to load swipe deck/);
    const api = await openDeck({ routes: { [DECK]: refusal(500) } });
    const late = lateReply();
    api.answer({ [DECK]: late.reply });
    for (let times = 0; times < 2; times++) {
      await act(() => foregroundCoordinator.triggerRefresh());
      await pass(100);
    }
    late.send(deckOf('Mara'));
    await pass(100);
    await act(() => foregroundCoordinator.triggerRefresh());
    await pass(100);
    expect([onTop(), api.askedFor(DECK).length]).toEqual(['mara', 2]);
  });

  // A swipe and a deck are both still out when the persona changes. Their replies then arrive
  // last: adopting the deck would put "Stale" on top, and counting the swipe against the new deck
  // would bring up Elias.
  test('is that of the last persona, however late the replies come', async () => {
    const [swipe, slowDeck] = [lateReply(), lateReply()];
    const api = await openDeck({ routes: { [SWIPE]: swipe.reply } });
    await press('Pass');
    api.answer({ [DECK]: slowDeck.reply });
    await act(() => PersonaEventEmitter.emitPreferencesChanged());
    await pass(100);
    api.answer({ [DECK]: deckOf('Idris', 'Elias') });
    await act(() => PersonaEventEmitter.emitPersonaChanged(2));
    await pass(100);
    slowDeck.send(deckOf('Stale'));
    swipe.send({ matched: false });
    await pass(100);
    expect(onTop()).toBe('idris');
  });

  test('is dealt anew on a return only when the language has changed', async () => {
    const api = await openDeck();
    const counts = () => [api.askedFor(DECK).length, api.askedFor(STATUS).length];
    // Leaves for another tab, runs the errand while the deck is out of sight, and comes back.
    const leaveFor = async (errand?: () => Promise<unknown>) => {
      await act(() => navigationService.navigateToTab('Store'));
      await act(async () => void (await errand?.()));
      await act(() => navigationRef.goBack());
      await pass(100);
    };
    await leaveFor();
    // The return asks for the status again but leaves the deck at its one request. After the
    // change of language, both counts go up by one.
    expect(counts()).toEqual([1, 2]);
    await leaveFor(() => translator.changeLanguage('de'));
    expect(counts()).toEqual([2, 3]);
    // The translator is shared by all tests, so English has to come back. The screen goes first,
    // so that it doesn't react to that change.
    await screen.unmount();
    await translator.changeLanguage('en');
  });
});

describe('the photos', () => {
  const avatars = (name: string) => [1, 2, 3].map((number) => `https://img.test/${name}${number}`);
  const characters = ['Mara', 'Theo', 'Luna'].map((name) =>
    character(name, { avatars: avatars(name), description: 'Long ago. '.repeat(10) }),
  );
  // Waiting cards are hidden from screen readers, and a plain query would pass over them.
  const photo = (name: string) =>
    screen.getByLabelText(`${name} avatar`, { includeHiddenElements: true });
  // The last character of the address is the photo's number, which works as long as there are
  // fewer than ten.
  const shownOf = (name: string) => photo(name).props.source[0].uri.slice(-1);

  // The first photos of the coming cards are fetched before the further ones of the top card.
  // Theo's photo loads while he waits under Mara, and the 5 seconds there must not count: his
  // second photo comes 3 seconds after he reaches the top.
  test('are fetched ahead, and cycle on a card that loaded while it waited', async () => {
    const prefetch = jest.spyOn(Image, 'prefetch');
    await openDeck({ routes: { [DECK]: { characters } } });
    expect(prefetch.mock.lastCall?.[0]).toEqual(
      ['Theo1', 'Luna1', 'Mara2', 'Mara3'].map((name) => `https://img.test/${name}`),
    );
    await fireEvent(photo('Theo'), 'load', { nativeEvent: {} });
    await pass(5000);
    await press('Pass');
    await pass(2800);
    expect(shownOf('Theo')).toBe('1');
    await pass(200);
    expect(shownOf('Theo')).toBe('2');
  });

  // The description has 100 characters, enough to be cut short with "...more". That link is gone
  // while the bio is open, so its return shows that the tap closed it.
  test('change at a tap, which closes the bio too', async () => {
    await openDeck({ routes: { [DECK]: { characters } } });
    await fireEvent.press(screen.getByText('...more'));
    expect(screen.queryByText('...more')).toBeNull();
    await press('Next photo');
    expect(shownOf('Mara')).toBe('2');
    expect(screen.getByText('...more')).toBeOnTheScreen();
  });

  test('stand beside the card on a wide tablet, as many as fit, and open large', async () => {
    const tablet = jest.replaceProperty(device, 'isTablet', true);
    resize(1180, 820);
    await openDeck({ routes: { [DECK]: { characters } } });
    // Nothing is laid out in a test, so the panel is told its width by hand. `queryAll` gives an
    // empty list instead of throwing when no tile fits.
    const tilesAt = async (width: number) => {
      const nativeEvent = { layout: { width } };
      await fireEvent(screen.getByTestId('swipe-details-panel'), 'layout', { nativeEvent });
      return screen.queryAllByLabelText(/^View photo/).length;
    };
    // The widths are sent one after the other, and the last one leaves three tiles for the press
    // below.
    expect([await tilesAt(140), await tilesAt(363), await tilesAt(400)]).toEqual([0, 2, 3]);
    await press('View photo 2 of Mara');
    expect(screen.getByText('2 / 3')).toBeOnTheScreen();
    await press('Close photo gallery');
    expect(screen.queryByText('2 / 3')).toBeNull();
    tablet.restore();
  });
});
