import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';

import type { FeatureFlags } from '@/api/types';
import { navigationService } from '@/core/navigation';
import { keyValueStore } from '@/platform/keyValueStore';
import { pass } from '@/testing/clock';
import { refusal, type FakeApi } from '@/testing/fakeApi';
import { silence } from '@/testing/fakeNetwork';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { openDeck, SWIPE, toast } from '../deck/fakeDeck';
import { DiscoveryFeedbackEventEmitter } from '../discoveryFeedbackEvents';
import { press } from '../fakeScreens';

import { useDiscoveryFeedback } from './useDiscoveryFeedback';

const SHOWN = 'discovery_feedback_shown';
const VISITED = 'explore_tab_visited';
const FEEDBACK = 'POST /api/feedback';
const TWO: FeatureFlags = { DISCOVERY_FEEDBACK_THRESHOLD: 2 };
const isAsked = () => screen.queryByText("Haven't found your type yet?") !== null;

type Routes = Parameters<FakeApi['answer']>[0];

beforeEach(() => Promise.all([keyValueStore.remove(SHOWN), keyValueStore.remove(VISITED)]));

async function passTwice(routes?: Routes, flags = TWO) {
  const api = await openDeck({ player: new Player('anna', { flags }), routes });
  await press('Pass');
  expect(isAsked()).toBe(false);
  await press('Pass');
  return api;
}

async function send(text: string) {
  await fireEvent.changeText(screen.getByTestId('discovery-feedback-input'), text);
  await tap('submit');
}

async function tap(button: string) {
  await fireEvent.press(screen.getByTestId(`discovery-feedback-${button}`));
  await pass(100);
}

test.each<[string, Routes, FeatureFlags]>([
  ['has a match', { 'GET /api/matches': { chats: [{ match_id: 'm' }] } }, TWO],
  ['may have one', { 'GET /api/matches': refusal(403) }, TWO],
  ['is not known yet', { 'GET /api/matches': silence }, TWO],
  ['has no number for a threshold', {}, { DISCOVERY_FEEDBACK_THRESHOLD: true }],
])('a player who %s is not asked', async (_, routes, flags) => {
  expectConsoleError(/Failed to check existing matches/);
  await passTwice(routes, flags);
  expect(isAsked()).toBe(false);
});

test('a pass on somebody who was swiped before counts like any other', async () => {
  await passTwice({ [SWIPE]: { matched: false, result: 'rejected' } });
  expect(isAsked()).toBe(true);
});

test('a like ends it for good and on every deck, until a developer resets it', async () => {
  const { result } = await renderHook(
    () => [
      useDiscoveryFeedback({ hasExistingMatches: false }),
      useDiscoveryFeedback({ hasExistingMatches: false }),
    ],
    providers({ player: new Player('anna', { flags: TWO }) }),
  );
  const isAskedAfterTwoPasses = async () => {
    await act(() => [1, 2].forEach(() => result.current[0]?.recordLeftSwipe()));
    return result.current[0]?.shouldShowModal;
  };
  const reset = () => act(async () => DiscoveryFeedbackEventEmitter.emitReset());

  await act(() => result.current[1]?.markFeedbackNotNeeded());
  expect(await isAskedAfterTwoPasses()).toBe(false);
  await reset();
  expect(await isAskedAfterTwoPasses()).toBe(false);
  await keyValueStore.remove(SHOWN);
  await reset();
  expect(await isAskedAfterTwoPasses()).toBe(true);
});

test('who knows Explore is thanked for an answer, which outlasts a failure', async () => {
  expectConsoleError(/Discovery feedback submission failed/);
  await keyValueStore.set(VISITED, 'true');
  const api = await passTwice({ [FEEDBACK]: refusal(422) });
  await send('   ');
  expect(api.askedFor(FEEDBACK)).toEqual([]);
  await send('  A tall pirate ');
  expect(toast()).toMatch('Something went wrong. Please try again.');

  api.answer({ [FEEDBACK]: {} });
  await tap('submit');
  expect(api.askedFor(FEEDBACK).at(-1)?.form).toEqual({
    category: 'discovery',
    body: 'A tall pirate',
  });
  await pass(2300);
  expect(screen.getByText(/^Thanks!/)).toBeOnTheScreen();
  await pass(300);
  expect(screen.queryByText(/^Thanks!/)).toBeNull();
  expect(await keyValueStore.get(SHOWN)).toBe('true');
  await press('Pass');
  expect(isAsked()).toBe(false);
});

test.each([
  ['an answer', () => send('A pirate'), 'While we work on that…'],
  ['none', () => tap('dismiss'), 'Try the Explore tab'],
])('who has never opened Explore is led there after %s', async (_, answer, title) => {
  await passTwice({ [FEEDBACK]: {} });
  await answer();
  expect(screen.getByText(title)).toBeOnTheScreen();
  await tap('open-explore');
  expect(screen.queryByText(title)).toBeNull();
  expect(navigationService.getCurrentParams()).toMatchObject({ screen: 'Explore' });
});
