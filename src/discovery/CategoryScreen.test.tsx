/*
 * Runs the category screen against a fake api and checks what the grid shows after a load, a
 * failure, a change of persona or language, and a reply that comes too late. The clock is faked,
 * so a test sets the next answer, causes an event and then lets time pass for the reply.
 */
import { act, screen } from '@testing-library/react-native';

import { translator } from '@/i18n/translator';
import { PersonaEventEmitter } from '@/personas/personaEvents';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';

import { CategoryScreen } from './CategoryScreen';
import { openScreen, press, topRoute, watchAlerts } from './fakeScreens';

const LIST = 'GET /api/characters';

/**
 * Each name doubles as the id, and the fixed tagline makes the card's label predictable, as in
 * "Theo, Here".
 */
const listOf = (...names: string[]) => ({
  characters: names.map((name) => ({ character_id: name, name, tagline: 'Here' })),
});

async function openCategory(reply: object) {
  const api = fakeApi({ [LIST]: reply });
  const alerts = watchAlerts();
  await openScreen(CategoryScreen, { categoryKey: 'flirt', categoryLabel: 'Flirt' });
  return { api, alerts };
}

/**
 * Gives an empty list when no grid is shown, so a test can compare it without a check first.
 */
const cards = () =>
  screen.queryAllByTestId(/^category-character-\d/).map((card) => card.props.accessibilityLabel);

/**
 * The event runs inside act so that its state updates are applied before the clock moves on.
 */
async function happen(event: () => unknown) {
  await act(event);
  await pass(100);
}

beforeEach(() => jest.useFakeTimers());

test("a card opens its character's detail", async () => {
  const { api } = await openCategory(listOf('Mara', 'Theo'));
  expect(api.asked[0]?.query).toEqual({ categories: 'flirt', limit: '100' });
  await press('Theo, Here');
  expect(topRoute()).toMatchObject({
    name: 'CharacterDetail',
    params: { character: listOf('Theo').characters[0] },
  });
});

test('a failure offers a retry, and later ones leave the grid', async () => {
  const failure = refusal(400, { detail: 'Not now' });
  const { api, alerts } = await openCategory(failure);
  expect(screen.getByText('Not now')).toBeOnTheScreen();

  // Set before the press, because the retry asks at once.
  api.answer({ [LIST]: listOf('Mara') });
  await press('Retry loading characters');
  api.answer({ [LIST]: failure });
  await happen(PersonaEventEmitter.emitPreferencesChanged);
  expect(cards()).toEqual(['Mara, Here']);
  // Both failures raise an alert, though only the first had an empty screen to fill with its
  // notice.
  expect(alerts.shown()).toEqual(['Error: Not now', 'Error: Not now']);
});

test('another persona or language loads anew, and an overtaken reply is dropped', async () => {
  const late = lateReply();
  // This first request is held open, so that Mara's list arrives after Theo's, which was asked for
  // later.
  const { api } = await openCategory(late.reply);
  api.answer({ [LIST]: listOf('Theo') });
  await happen(() => PersonaEventEmitter.emitPersonaChanged(2));
  await happen(() => late.send(listOf('Mara')));
  expect(cards()).toEqual(['Theo, Here']);

  api.answer({ [LIST]: listOf('Théo') });
  // The void hides the promise from act, which therefore does not wait for the language change;
  // the extra pass below gives it time.
  await happen(() => void translator.changeLanguage('fr'));
  await pass(100);
  expect(cards()).toEqual(['Théo, Here']);
  // The translator is shared by the whole file, so the language is put back.
  await happen(() => translator.changeLanguage('en'));
});
