/*
 * Tests which buttons, badges and warnings the persona card and the list item show, how both ask
 * before deleting, and what the insight card draws while loading and after a failure. The card and
 * the list item get their callbacks from one shared object, in which only onDelete is a mock, so
 * deletion is the only callback these tests can observe.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { press } from '@/discovery/fakeScreens';
import { pass } from '@/testing/clock';
import { fakeApi } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';

import { PersonaCard } from './PersonaCard';
import { PersonaInsightCard } from './PersonaInsightCard';
import { PersonaListItem } from './PersonaListItem';
import { SAM } from './samples';

const onDelete = jest.fn();
const actions = { onDelete, onEdit() {}, onSwitch() {}, onActivate() {}, onMakeDefault() {} };
const card = (isActive: boolean, isDefault: boolean) => (
  <PersonaCard persona={SAM} isActive={isActive} isDefault={isDefault} {...actions} />
);

beforeEach(() => jest.useFakeTimers());

// The first row has both flags set: being active wins, so there is one badge and no second one for
// the default.
test.each([
  [true, true, ['ACTIVE', 'Edit']],
  [false, true, ['DEFAULT', 'Switch To', 'Edit']],
  [false, false, ['Switch To', 'Edit', 'Set Default', 'Delete']],
])('a card that is active: %s, default: %s', async (isActive, isDefault, shown) => {
  await render(card(isActive, isDefault), providers());
  // The pattern is anchored at both ends, so it matches whole texts only. The matches come in
  // drawing order, so the comparison below checks the order as well as the presence of each text.
  const texts = screen.getAllByText(/^(ACTIVE|DEFAULT|Switch To|Edit|Set Default|Delete)$/);
  expect(texts.map(({ children }) => children[0])).toEqual(shown);
});

test.each([
  ['card', card(false, false)],
  ['list item', <PersonaListItem key="item" persona={SAM} {...actions} />],
])('a %s deletes only after a yes', async (_, element) => {
  const alert = jest.spyOn(Alert, 'alert');
  // The mock is shared by both rows, so calls from the row before must go first.
  onDelete.mockClear();
  await render(element, providers());
  // Cancel comes first on purpose: the check at the top of the loop runs once before any answer
  // and once more after Cancel, so only the last answer can account for the call.
  for (const answer of ['Cancel', 'Delete']) {
    expect(onDelete).not.toHaveBeenCalled();
    await press('Delete Sam persona');
    // The third argument of Alert.alert is its list of buttons, and the answer is given by running
    // the handler of the button with that text.
    await act(() => alert.mock.lastCall?.[2]?.find(({ text }) => text === answer)?.onPress?.());
  }
  expect(onDelete.mock.calls).toEqual([[SAM]]);
});

// An unchanged Sam has no warning; losing either the bio or the gender is enough for one.
test.each([
  [{}, 0],
  [{ bio: '' }, 1],
  [{ gender: undefined }, 1],
])('a list item with %j has %i warnings', async (fields, count) => {
  await render(<PersonaListItem persona={{ ...SAM, ...fields }} {...actions} />, providers());
  expect(screen.queryAllByText(/Profile incomplete/)).toHaveLength(count);
});

test("an insight gives way to the next persona's, and a failed one to nothing", async () => {
  // Only persona 1 has a route, so the request for persona 2 is the one that fails.
  fakeApi({ 'GET /api/personas/1/insight': { icon: '🌊', title: 'Deep', content: 'You listen.' } });
  await render(<PersonaInsightCard personaId={1} />, providers());
  await pass(100);
  expect(screen.getByText('You listen.')).toBeOnTheScreen();

  // A rerender keeps the component mounted and changes only its id, so the old insight would still
  // show if it were not tied to the persona.
  await screen.rerender(<PersonaInsightCard personaId={2} />);
  expect(screen.getByTestId('persona-insight-skeleton')).toBeOnTheScreen();
  await pass(100);
  expect(screen.queryByTestId('persona-insight-skeleton')).toBeNull();
  expect(screen.queryByText('You listen.')).toBeNull();
});
