import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { ModalId } from '@/core/modalIds';
import { navigationRef, navigationService } from '@/core/navigation';
import type { ChatDetailParams } from '@/core/navigation.types';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { pass } from '@/testing/clock';
import { PromptModal } from '@/ui/PromptModal';
import { TextInput } from '@/ui/TextInput';
import { ThemeProvider } from '@/ui/ThemeProvider';

import { RootStack } from './RootStack';
import { SCREENS } from './screens';

/**
 * The draft lives only in this component's state, so it survives just as long as its screen stays
 * mounted.
 */
function Composer() {
  const [draft, setDraft] = useState('');
  return <TextInput accessibilityLabel="Message" value={draft} onChangeText={setDraft} />;
}

const luna = { matchId: 'luna-match', characterId: 'luna' };
const openLuna = () =>
  render(
    <NavigationContainer
      ref={navigationRef}
      initialState={{ routes: [{ name: 'ChatDetail', params: luna }] }}
    >
      <RootStack stage="main" />
    </NavigationContainer>,
    { wrapper: ThemeProvider },
  );

// The second case gives no character, so the chats must also be told apart by the match alone.
test.each([
  ['the character', { characterId: 'theo' }],
  ['only the match', { matchId: 'theo-match' }],
])('what was typed stays in its chat when a push names %s of another', async (_, push) => {
  jest.spyOn(SCREENS, 'ChatDetail').mockReturnValue(Composer);
  await openLuna();
  const composer = () => screen.getByLabelText('Message');
  await fireEvent.changeText(composer(), 'Only for Luna');

  await act(() => navigationService.navigateToChat(push));
  expect(composer()).toHaveDisplayValue('');
  await act(() => navigationRef.goBack());
  expect(composer()).toHaveDisplayValue('Only for Luna');

  await act(() => navigationService.navigateToChat(push));
  // Luna's route holds a match and a character, and is found again by the character alone. That
  // nothing is left to go back to shows that her old screen was used and Theo's taken off, not a
  // third one put on top.
  await act(() => navigationService.navigateToChat({ characterId: 'luna' }));
  expect(composer()).toHaveDisplayValue('Only for Luna');
  expect(navigationRef.canGoBack()).toBe(false);
});

test('what lies open over a chat leaves the screen to the one that a push names, until the player is back', async () => {
  // The photo is shown by its own flag, while the energy prompt has to wait for its turn. Both
  // kinds must give way to another chat.
  function Chat({ route }: { route?: { params: ChatDetailParams } }) {
    const characterId = route?.params.characterId;
    const inTurn = useCoordinatedModal(ModalId.Energy, true);
    return (
      <>
        <PromptModal visible={characterId === 'luna'} testID="luna-photo">
          {null}
        </PromptModal>
        <PromptModal coordinated={inTurn} testID={`${characterId}-energy`}>
          {null}
        </PromptModal>
      </>
    );
  }
  // `nextTick` stays real, so that what waits on it goes on without the clock being moved.
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
  jest.spyOn(SCREENS, 'ChatDetail').mockReturnValue(Chat);
  const open = () =>
    // A modal stands above all screens, though its own may be hidden.
    ['luna-photo', 'luna-energy', 'theo-energy'].filter((id) =>
      screen.queryByTestId(id, { includeHiddenElements: true }),
    );
  await openLuna();
  expect(open()).toEqual(['luna-photo', 'luna-energy']);

  await act(() => navigationService.navigateToChat({ characterId: 'theo' }));
  // Leaves the modals time to hand over their turn.
  await pass(2000);
  expect(open()).toEqual(['theo-energy']);
  await act(() => navigationRef.goBack());
  await pass(2000);
  // Luna's screen stayed mounted and still wants both, so they return without being asked for
  // again.
  expect(open()).toEqual(['luna-photo', 'luna-energy']);
  jest.useRealTimers();
});
