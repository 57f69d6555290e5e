/*
 * Drives the profile screen against a fake server that knows two matches, and checks which
 * sections appear, which requests go out and how late, failed or outdated replies are handled. The
 * helpers read the screen through labels and test ids, and server gives full answers that a test
 * then replaces route by route. The clock is faked, so photo turns and slow replies happen when a
 * test lets time pass. The last tests check the small-photo layout and the photo preview apart
 * from the profile screen.
 */
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { GalleryEventEmitter } from '@/chat/photoDeleted';
import { foregroundCoordinator } from '@/core/foreground';
import { navigationRef } from '@/core/navigation';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';

import { CharacterProfileScreen } from './CharacterProfileScreen';
import { fakePhoto, goBack, hold, layOut, openScreen, press, topRoute } from './fakeScreens';
import { PhotoGridPreview } from './PhotoGridPreview';
import { photoTileLayout } from './WidePanels';

/**
 * The star covers both m0 and m1, so a test can see from the recorded call which match the switch
 * wrote to.
 */
const NARRATION = 'PATCH /api/matches/*/narration';
/**
 * Numbered from 1, while shownPhoto gives the index from 0: the third avatar is index 2.
 */
const avatars = [1, 2, 3, 4, 5].map((number) => `https://images.example/${number}`);
/**
 * The name differs from the server's Mara on purpose, so a title tells whether it came from the
 * params or from the loaded character.
 */
const PARAMS = { characterId: 'mara', characterName: 'M.', characterAvatar: avatars[0] };
const MATCH = { match_id: 'm1', relationship_level: 4, relationship_xp: 260 };

/**
 * Theo's match comes first, so taking the first chat instead of the one with the right character
 * would show. Both facts have the id 1, so the two kinds must not be merged by id, and one has
 * blanks around its text to be trimmed.
 */
const server = () =>
  fakeApi({
    'GET /api/matches': {
      chats: [
        { character_id: 'theo', match_id: 'm0' },
        { character_id: 'mara', match_id: 'm1' },
      ],
    },
    'GET /api/characters/mara': {
      name: 'Mara',
      description: 'Mends lamps.',
      avatars,
      is_user_created: true,
      creator_username: 'inkwell',
    },
    'GET /api/matches/m1/state': { ...MATCH, active_date: { title: 'Picnic', current_turn: 2 } },
    'GET /api/matches/m1/gallery': { images: [fakePhoto('a1'), fakePhoto('msg_7')] },
    'GET /api/matches/m1/facts': {
      secrets: [{ fact_id: 1, content: 'We met.' }],
      lorebook_secrets: [{ fact_id: 1, content: '\n I sing. ' }],
    },
  });

const openProfile = () => openScreen(CharacterProfileScreen, PARAMS);
const titles = () => screen.getAllByRole('header').map((title) => title.children[0]);
const narration = () => screen.getByLabelText('Always narrate');
const photo = () => screen.getByTestId('cycling-photo');
/**
 * The result is -1 when the shown address is not among the avatars.
 */
const shownPhoto = () => avatars.indexOf(photo().props.source[0].uri);
/**
 * The carousel's photo never loads by itself under test, so its load event has to be sent by hand.
 */
const loadPhoto = () => fireEvent(photo(), 'load', { nativeEvent: {} });

beforeEach(async () => {
  jest.useFakeTimers();
  drawFewFrames();
  // One test turns the device to wide, so the upright position is set again before each test.
  await hold('upright');
});

test('shows what the two have shared, and leads to the gallery and the creator', async () => {
  server();
  await openProfile();
  expect(titles()).toEqual([
    'Mara',
    'Secrets Unlocked',
    'Moments Shared',
    'Photos',
    'Active Date',
    'Narration',
  ]);
  for (const label of ['I sing.', 'We met.', 'Level 4, 260 XP', 'Active date: Picnic, Turn 2']) {
    expect(screen.getByLabelText(label)).toBeOnTheScreen();
  }
  // Of a1 and msg_7 only the photo sent in the chat is previewed: once message 7 is deleted below,
  // the section says that no photo was sent.
  expect(screen.getAllByLabelText(/^View photo/)).toHaveLength(1);

  // The label uses M., the name the chat passed along, and the gallery gets the same params plus
  // the match id the profile has found.
  await press('View photo 1 of M.');
  expect(topRoute()).toMatchObject({
    name: 'CharacterGallery',
    params: { ...PARAMS, matchId: 'm1' },
  });
  await goBack();
  await press('Created by @inkwell');
  expect(topRoute()).toMatchObject({ name: 'CreatorProfile', params: { username: 'inkwell' } });
  await goBack();

  await act(() => GalleryEventEmitter.emitPhotoDeleted('m1', 7));
  expect(screen.getByText('M. has not sent you any photos yet')).toBeOnTheScreen();
});

// Requests run in three steps: character and matches, then the match's state, then facts and
// gallery. A failure in the first step stops at 2 calls, one in the second at 3. With all 5 sent
// the core of the profile is there, so a failed list costs only its own sections.
test.each([
  ['GET /api/characters/mara', refusal(400), ['M.'], 2],
  ['GET /api/matches', refusal(400), ['M.'], 2],
  ['GET /api/matches/m1/state', refusal(400), ['Mara'], 3],
  ['GET /api/matches/m1/facts', refusal(400), ['Mara', 'Photos', 'Active Date', 'Narration'], 5],
  ['GET /api/matches/m1/gallery', refusal(400), expect.arrayContaining(['Moments Shared']), 5],
])('shows what it can when %s brings nothing', async (route, reply, shown, requests) => {
  const api = server();
  api.answer({ [route]: reply });
  await openProfile();
  expect(titles()).toEqual(shown);
  expect(api.calls()).toHaveLength(requests);
  // Fewer than five requests means the core failed, so the same number decides whether the error
  // shows and whether the presence is missing.
  expect(screen.queryByTestId('character-profile-error') !== null).toBe(requests < 5);
  expect(screen.queryByText('Online now') === null).toBe(requests < 5);
});

// No match is an answer and not a failure: there is no error, and a refresh does not read again,
// which leaves the two calls of the first step.
test('shows whom the player has not matched without what the two would share', async () => {
  const api = server();
  api.answer({ 'GET /api/matches': { chats: [{ character_id: 'theo', match_id: 'm0' }] } });
  await openProfile();
  expect(titles()).toEqual(['Mara']);
  expect(screen.getByText('Mends lamps.')).toBeOnTheScreen();
  expect(screen.getByLabelText('Created by @inkwell')).toBeOnTheScreen();
  expect(screen.queryByTestId('character-profile-error')).toBeNull();
  await act(() => foregroundCoordinator.triggerRefresh());
  expect(api.calls()).toHaveLength(2);
});

// Two refreshes but only two readings of the state: the one that failed and the one that worked.
// After that the second refresh has nothing to repair.
test('a profile that failed to come is read again once the server is back, and then stays as it is', async () => {
  const api = server();
  const state = 'GET /api/matches/m1/state';
  api.answer({ [state]: refusal(400) });
  await openProfile();
  api.answer({ [state]: MATCH });
  for (let n = 0; n < 2; n++) {
    await act(() => foregroundCoordinator.triggerRefresh());
    await pass(100);
  }
  expect(titles()).toContain('Moments Shared');
  expect(api.askedFor(state)).toHaveLength(2);
});

// The gallery's reply is held back while facts and state arrive, so the rest must show without it
// and without the Photos title.
test('one slow list holds up neither the profile nor the other, and brings no deleted photo back', async () => {
  const late = lateReply();
  server().answer({ 'GET /api/matches/m1/gallery': late.reply });
  await openProfile();
  await pass(3000);
  const others = ['Mara', 'Secrets Unlocked', 'Moments Shared', 'Active Date', 'Narration'];
  expect(titles()).toEqual(others);
  // The deletion is heard before the list has come. The late list still holds msg_7, which has to
  // be filtered out, so only msg_8 is left.
  await act(() => GalleryEventEmitter.emitPhotoDeleted('m1', 7));
  late.send({ images: [fakePhoto('msg_7'), fakePhoto('msg_8')] });
  await pass(100);
  expect(titles()).toContain('Photos');
  expect(screen.getAllByLabelText(/^View photo/)).toHaveLength(1);
});

// The switch shows the wish at once and is locked until the reply. Then the server's value counts:
// true stays on, while false or a refusal puts it back to off. The single recorded body shows that
// going back sends nothing.
test.each([
  ['agrees', { always_narrate: true }, true],
  ['keeps it off', { always_narrate: false }, false],
  ['fails', refusal(400), false],
])('the switch moves at once, and ends right when the server %s', async (_, reply, end) => {
  const api = server();
  const late = lateReply();
  api.answer({ [NARRATION]: late.reply });
  await openProfile();
  await fireEvent(narration(), 'valueChange', true);
  await pass(100);
  expect(narration().props).toMatchObject({ on: true, enabled: false });
  late.send(reply);
  await pass(100);
  expect(narration().props).toMatchObject({ on: end, enabled: true });
  expect(api.askedFor(NARRATION).map(({ body }) => body)).toEqual([{ always_narrate: true }]);
});

// Mara's facts are still under way when the route changes to Theo. Had the late secret been
// accepted, Secrets Unlocked would appear among Theo's titles.
test('another character gets nothing of the last one, not even a late reply', async () => {
  const api = server();
  const late = lateReply();
  api.answer({
    'GET /api/matches/m1/facts': late.reply,
    'GET /api/characters/theo': { name: 'Theo' },
    'GET /api/matches/m0/state': { ...MATCH, match_id: 'm0' },
    [NARRATION]: { always_narrate: true },
  });
  await openProfile();
  // Only characterId changes and the screen stays the same route, which is what the key on the
  // character id has to catch.
  await act(() => navigationRef.dispatch(CommonActions.setParams({ characterId: 'theo' })));
  await pass(100);
  late.send({ lorebook_secrets: [{ fact_id: 1, content: 'I sing.' }] });
  await pass(100);
  expect(titles()).toEqual(['Theo', 'Photos', 'Narration']);

  await fireEvent(narration(), 'valueChange', true);
  await pass(100);
  // The switch must write to Theo's match, m0, and not to the one loaded before.
  expect(api.askedFor(NARRATION)[0]?.call).toBe('PATCH /api/matches/m0/narration');
});

// The avatar from the params is loaded while it is the only photo known. When the full list
// arrives, no second load event comes for it, so the turning must rely on the earlier one.
test("the photos turn even though the chat's own had loaded before the others were known", async () => {
  const late = lateReply();
  server().answer({ 'GET /api/characters/mara': late.reply });
  await openProfile();
  await loadPhoto();
  late.send({ name: 'Mara', avatars });
  await pass(100);
  await pass(3000);
  expect(shownPhoto()).toBe(1);
  // The second photo has not reported a load, so ten seconds do not move it on. One press of the
  // next button therefore goes from index 1 to 2.
  await pass(10_000);
  await press('Next photo of Mara');
  expect(shownPhoto()).toBe(2);
});

// Collapsed text is cut at three lines, so three reported lines may hide more, while two show the
// bio is complete. Unfolding removes the limit and folding sets it back to 3.
test('the bio can be unfolded from three lines on', async () => {
  server();
  await openProfile();
  const bio = () => screen.getByTestId('character-profile-description');
  const layOutIn = (count: number) =>
    fireEvent(bio(), 'textLayout', { nativeEvent: { lines: Array(count).fill({}) } });
  await layOutIn(2);
  expect(screen.queryByText('Read more')).toBeNull();
  await layOutIn(3);
  await fireEvent.press(screen.getByText('Read more'));
  expect(bio().props.numberOfLines).toBeUndefined();
  await fireEvent.press(screen.getByText('Read less'));
  expect(bio().props.numberOfLines).toBe(3);
});

// At a width of 500 four of the five avatars fit as small photos. The match has no stamina, so the
// wide heading must not say online, and turning the device costs no request beyond the first five.
test('a turned tablet offers the photos in small, and claims no presence that it does not know', async () => {
  const api = server();
  await openProfile();
  await hold('wide');
  await layOut('character-profile-wide-panel', 500);
  expect(screen.getAllByLabelText(/^Show avatar/)).toHaveLength(4);
  await press('Show avatar 3');
  expect(shownPhoto()).toBe(2);
  expect(screen.getByLabelText('Show avatar 3')).toBeSelected();
  expect(screen.queryByText('Online now')).toBeNull();
  expect(api.calls()).toHaveLength(5);
});

// Four photos of 107 take 428 of 500, and two of 122 take 244 of 300; the rest is left for the
// space around them. A panel of 147 gets none, and a width of 0, as before layout, must not lead
// to a negative size.
test.each([
  [500, 4, 107],
  [300, 2, 122],
  [147, 0, 0],
  [0, 0, 0],
])('a panel of %i has %i small photos of %i', (width, count, size) => {
  expect(photoTileLayout(width)).toEqual({ count, tileSize: size });
});

// A price of 0 on a photo for sale is announced as 5 gems, while 35 stays 35. The fifth photo gets
// no tile: the fifth button is the one that opens them all.
test('the preview shows four photos, and what opens the locked ones', async () => {
  const forGems = { is_unlocked: false, requires_gem_unlock: true };
  const images = [
    fakePhoto('a', { ...forGems, gem_cost: 0 }),
    fakePhoto('b'),
    fakePhoto('c', { is_unlocked: false, unlock_level: 3 }),
    fakePhoto('d', { ...forGems, gem_cost: 35 }),
    fakePhoto('e'),
  ];
  await render(
    <PhotoGridPreview images={images} characterName="Mara" onViewAll={() => {}} />,
    providers(),
  );
  expect(screen.getAllByRole('button').map((tile) => tile.props.accessibilityLabel)).toEqual([
    'Locked photo, requires 5 gems to unlock',
    'View photo 2 of Mara',
    'Locked photo, unlock at level 3',
    'Locked photo, requires 35 gems to unlock',
    'View all photos of Mara',
  ]);
});
