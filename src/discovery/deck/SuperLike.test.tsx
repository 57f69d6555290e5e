import { act, screen, within } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { StorageService } from '@/api/storage';
import { navigationRef } from '@/core/navigation';
import { secretMatches } from '@/notifications/secretMatches';
import { pass } from '@/testing/clock';
import { lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { silence, unreachable } from '@/testing/fakeNetwork';
import { TestWallet } from '@/testing/TestWallet';

import { press, topRoute } from '../fakeScreens';

import { gems, matched, onTop, openDeck, STATUS, SWIPE, toast, WALLET } from './fakeDeck';

const SUPER_LIKE = 'POST /api/characters/mara/super-like';
const isProcessing = () => screen.queryByText('Processing Super Like...') !== null;

async function superLike(routes: Parameters<FakeApi['answer']>[0], personaId: number | null = 7) {
  jest.spyOn(StorageService, 'getActivePersonaId').mockResolvedValue(personaId);
  const wallet = new TestWallet({ gemBalance: 70 });
  const api = await openDeck({ wallet, routes: { [STATUS]: { can_swipe: false }, ...routes } });
  await press('Super Like');
  await press('Confirm');
  return { api, wallet };
}

test.each([
  [{ gemBalance: 70 }, 'Super Like Mara?'],
  [{ gemBalance: 0, hasLoaded: false }, 'Super Like Mara?'],
  [{ gemBalance: 69 }, 'You need 70 gems to Super Like. You have 69.'],
])('with %j the player reads "%s", and may think better of it', async (state, text) => {
  await openDeck({ wallet: new TestWallet(state) });
  await press('Super Like');
  expect(screen.getByText(text)).toBeOnTheScreen();
  await press('Cancel');
  await pass(2000);
  await press('Pass');
  expect([screen.queryByText(text), onTop()]).toEqual([null, 'theo']);
});

test.each([
  ['Chat now', { name: 'ChatDetail', params: { matchId: 'match-Mara', characterId: 'mara' } }],
  ['Keep swiping', { name: 'Swipe' }],
])('it needs no likes, is celebrated at once and once, and "%s" moves on', async (way, route) => {
  AppState.currentState = 'active';
  const late = lateReply();
  const { api, wallet } = await superLike({ [SUPER_LIKE]: late.reply });
  expect(isProcessing()).toBe(true);
  late.send({ ...matched('Mara'), gem_balance: 0 });
  await pass(100);
  expect(api.askedFor(SUPER_LIKE).map(({ body }) => body)).toEqual([{ persona_id: 7 }]);
  expect([isProcessing(), wallet.get().gemBalance]).toEqual([false, 0]);

  const looks = api.askedFor('GET /api/matches').length;
  await press(way);
  expect(topRoute()).toMatchObject(route);
  expect(api.askedFor('GET /api/matches').length).toBeGreaterThan(looks);
  await pass(31_000);
  expect(screen.queryByText("It's a MATCH!")).toBeNull();
  expect(screen.queryByTestId('swipe-card-mara', { includeHiddenElements: true })).toBeNull();
});

test.each([
  ['no match', () => ({ matched: false, gem_balance: 3 }), null, 3],
  ['no word of the balance', () => ({ matched: false, gem_balance: null }), null, 70],
  ['a 409', () => refusal(409), 'Already matched: You already have a match with Mara', 5],
  ['too few gems', () => refusal(400, { title: 'Insufficient Gems' }), null, 5],
  ['another 400', () => refusal(400), 'Something went wrong: Please try again', 70],
  ['a 500', () => refusal(500), 'Something went wrong: Please try again', 5],
  ['no network', unreachable, 'Network error: Please check your connection', 5],
])('after %s the card stays, with a balance that can be trusted', async (_, answer, text, left) => {
  expectConsoleError(/Super Like failed/);
  const { wallet } = await superLike({ [SUPER_LIKE]: answer, [WALLET]: gems(5) });
  expect([toast(), wallet.get().gemBalance]).toEqual([text, left]);
  expect([onTop(), isProcessing()]).toEqual(['mara', false]);
});

test.each([
  ['is lost', unreachable],
  ['is the refusal of a repeat', () => refusal(409)],
])('a match that was paid for is celebrated though its reply %s', async (_, answer) => {
  const chats = [{ ...matched('Mara').match, is_new: true }];
  const routes = { [SUPER_LIKE]: answer, [WALLET]: gems(0), 'GET /api/matches': { chats } };
  const { wallet } = await superLike(routes);
  expect([toast(), wallet.get().gemBalance]).toEqual([null, 0]);
  expect(screen.getByText("It's a MATCH!")).toBeOnTheScreen();
});

test('an earlier match waits for its reveal until the one of a super like has been left', async () => {
  const late = lateReply();
  jest.spyOn(StorageService, 'getActivePersonaId').mockResolvedValue(7);
  await openDeck({
    wallet: new TestWallet({ gemBalance: 70 }),
    routes: { [SWIPE]: matched('Mara'), 'POST /api/characters/theo/super-like': late.reply },
  });
  await press('Like');
  await press('Super Like');
  await press('Confirm');
  await pass(8000);
  expect(screen.queryByText("It's a MATCH!")).toBeNull();

  late.send({ ...matched('Theo'), gem_balance: 0 });
  await pass(2000);
  expect(screen.getAllByText("It's a MATCH!")).toHaveLength(1);
  await press('Keep swiping');
  await press('Maybe later, skip enabling notifications');
  await pass(2000);
  expect(within(screen.getByTestId('match-modal')).getByText('Mara')).toBeOnTheScreen();
});

test('a match made while another tab is open is news to nobody before its celebration', async () => {
  const late = lateReply();
  await superLike({ [SUPER_LIKE]: late.reply });
  await act(() => navigationRef.navigate('MainTabs'));
  late.send({ ...matched('Mara'), gem_balance: 0 });
  await pass(10_000);
  expect(secretMatches().isConcealed('mara')).toBe(true);
  await act(() => navigationRef.goBack());
  await press('Keep swiping');
  await pass(1000);
  expect(secretMatches().isConcealed('mara')).toBe(false);
});

test('without a persona nothing is bought', async () => {
  const { api } = await superLike({ [SUPER_LIKE]: silence }, null);
  expect(toast()).toBe('Something went wrong: No active persona found');
  expect([api.askedFor(SUPER_LIKE), isProcessing()]).toEqual([[], false]);
});
