import { act, screen, within } from '@testing-library/react-native';

import { analyticsLog } from '@/analytics/analyticsLog';
import { APIService } from '@/api/apiService';
import { STORAGE_KEYS, StorageService } from '@/api/storage';
import { PersonaEventEmitter } from '@/personas/personaEvents';
import { keyValueStore } from '@/platform/keyValueStore';
import { pass } from '@/testing/clock';
import { fakeApi, refusal } from '@/testing/fakeApi';
import { TestWallet } from '@/testing/TestWallet';

import { gridOf, tileSizeOf } from './explore/grid';
import { ExploreScreen } from './ExploreScreen';
import { goBack, hold, layOut, openScreen, press, topRoute } from './fakeScreens';

const CATEGORIES = 'GET /api/categories';
const DRAFT = 'GET /api/v1/character-creation/drafts/active';
const STORED = STORAGE_KEYS.EXPLORE_LAST_SEGMENT;

const listOf = (...keys: string[]) => ({
  categories: keys.map((key, at) => ({ id: at + 1, key, label: `The ${key}` })),
});

function server(keys = ['flirt', 'rebel', 'pirate']) {
  return fakeApi({
    [CATEGORIES]: listOf(...keys),
    'GET /api/personas/1': { interested_genders: ['male'] },
    'GET /api/personas/2': { interested_genders: ['female'] },
  });
}

async function explore(params?: object, wallet?: TestWallet) {
  await openScreen(ExploreScreen, params, { wallet });
  await layOut('explore-screen', 390);
}

const tiles = () =>
  screen.queryAllByLabelText(/ (category|tile)$/).map((tile) => tile.props.accessibilityLabel);

beforeEach(async () => {
  jest.useFakeTimers();
  localStorage.clear();
  await StorageService.remove(STORED);
  jest.spyOn(StorageService, 'getActivePersonaId').mockResolvedValue(1);
  await hold('upright');
});

afterEach(() => jest.restoreAllMocks());

test.each([
  [390, false, 2, 173, 80, 160],
  [1000, false, 2, 478, 120, 287],
  [446, false, 2, 201, 70, 160],
  [600, true, 2, 278, 97, 167],
  [1500, true, 4, 358, 120, 215],
  [0, true, 2, 0, 80, 160],
])('the grid of a width of %i, wide: %s', (width, isWide, columns, tileWidth, iconSize, height) => {
  expect(gridOf(width, isWide)).toEqual({ columns, tileWidth });
  expect(tileSizeOf(tileWidth)).toEqual({ iconSize, height });
});

test('a tile opens its deck under the name that the player saw', async () => {
  const tapped = jest.spyOn(analyticsLog, 'trackExploreTileTap');
  server();
  await explore();
  expect(tiles()).toEqual(['Flirt category', 'The pirate category']);
  expect(await keyValueStore.get('explore_tab_visited')).toBe('true');

  await press('Genres segment');
  await press('Bad Boy category');
  expect(topRoute()).toMatchObject({
    name: 'CategorySwipe',
    params: { categoryId: 2, categoryName: 'Bad Boy', categoryKey: 'rebel' },
  });
  expect(tapped).toHaveBeenCalledWith('genres', 'rebel', 2);
});

test('another persona brings its own categories and its own rebel', async () => {
  const api = server();
  await explore({ initialSegment: 'genres' });
  api.answer({ [CATEGORIES]: listOf('rebel', 'athlete') });
  await act(() => PersonaEventEmitter.emitPersonaChanged(2));
  await pass(100);
  expect(tiles()).toEqual(['Bad Girl category', 'Athlete category']);
});

test.each([
  ['genres', undefined, 'Genres', 'genres'],
  ['nonsense', undefined, 'Tropes', 'nonsense'],
  ['genres', 'customs', 'Community', 'customs'],
])('with "%s" stored and %s asked for it shows %s', async (stored, initialSegment, name, kept) => {
  await StorageService.set(STORED, stored);
  server();
  await explore({ initialSegment });
  expect(screen.getByLabelText(`${name} segment`)).toBeSelected();
  expect(await StorageService.get(STORED)).toBe(kept);
  expect(topRoute()?.params).toEqual({ initialSegment: undefined });
});

test('a wide tablet stacks the groups that have tiles, and keeps no segment', async () => {
  await StorageService.set(STORED, 'genres');
  await hold('wide');
  server(['flirt']);
  await explore({ initialSegment: 'customs' });
  const scroll = within(screen.getByTestId('explore-wide-scroll'));
  expect(scroll.getAllByRole('header').map((title) => title.children[0])).toEqual([
    'Tropes',
    'Community',
  ]);

  await hold('upright');
  await pass(100);
  expect(screen.getByTestId('explore-genres-empty')).toHaveTextContent(/explored everyone/);
});

test('without categories there is nothing to choose', async () => {
  server([]);
  await explore();
  expect(screen.getByText(/explored everyone/)).toBeOnTheScreen();
  expect(screen.queryByTestId('explore-segment')).toBeNull();
});

test("a failure shows the app's own text, never an exception's, and can be retried", async () => {
  server();
  jest.spyOn(APIService, 'getCategories').mockRejectedValueOnce(new Error('No refresh token'));
  await explore();
  expect(screen.getByText('Failed to load categories')).toBeOnTheScreen();
  await press('Retry loading categories');
  expect(tiles()).toContain('Flirt category');
});

test('the community leads on, and its last tile follows the draft at each return', async () => {
  const api = server();
  await explore({ initialSegment: 'customs' });
  const steps = [
    ['Your Characters', 'CustomsGrid', refusal(404)],
    ['+ Create New', 'CharacterCreation', { draft_id: 'd', name: '  ' }],
    ['Resume your character', 'CharacterCreation', { draft_id: 'd', name: 'Ada' }],
    ['Resume Ada', 'CharacterCreation', refusal(400)],
    ['Resume Ada', 'CharacterCreation', refusal(404)],
  ] as const;
  for (const [label, route, draft] of steps) {
    await press(`${label} tile`);
    expect(topRoute()).toMatchObject({ name: route, params: undefined });
    api.answer({ [DRAFT]: draft });
    await goBack();
  }
  expect(tiles()).toContain('+ Create New tile');

  await press('Most Popular tile');
  expect(topRoute()?.params).toEqual({
    categoryId: -1,
    categoryName: 'Most Popular Community',
    categoryKey: '__popular_customs__',
  });
});

test('a free creation marks the segment until it is seen, and the tile until it is used', async () => {
  const marker = () =>
    screen.queryByTestId('explore-customs-tile-create-new-2-alert', {
      includeHiddenElements: true,
    });
  const featureCredits = [{ feature_type: 'character_creation', balance: 1, next_grant_at: null }];
  const wallet = new TestWallet({ featureCredits });
  server();
  await explore(undefined, wallet);
  expect(screen.getByTestId('explore-segment-customs-alert-label')).toBeOnTheScreen();

  await press('Community segment');
  await press('Tropes segment');
  expect(screen.queryByTestId('explore-segment-customs-alert-label')).toBeNull();

  await press('Community segment');
  expect(marker()).not.toBeNull();
  await wallet.become({ featureCredits: [] });
  expect(marker()).toBeNull();
});
