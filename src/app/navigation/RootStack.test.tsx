import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { navigationRef, navigationService } from '@/core/navigation';
import { TextInput } from '@/ui/TextInput';
import { ThemeProvider } from '@/ui/ThemeProvider';

import { RootStack } from './RootStack';
import { SCREENS } from './screens';

function Composer() {
  const [draft, setDraft] = useState('');
  return <TextInput accessibilityLabel="Message" value={draft} onChangeText={setDraft} />;
}

test.each([
  ['the character', { characterId: 'theo' }],
  ['only the match', { matchId: 'theo-match' }],
])('what was typed stays in its chat when a push names %s of another', async (_, push) => {
  jest.spyOn(SCREENS, 'ChatDetail').mockReturnValue(Composer);
  const luna = { matchId: 'luna-match', characterId: 'luna' };
  await render(
    <NavigationContainer
      ref={navigationRef}
      initialState={{ routes: [{ name: 'ChatDetail', params: luna }] }}
    >
      <RootStack stage="main" />
    </NavigationContainer>,
    { wrapper: ThemeProvider },
  );
  const composer = () => screen.getByLabelText('Message');
  await fireEvent.changeText(composer(), 'Only for Luna');

  await act(() => navigationService.navigateToChat(push));
  expect(composer()).toHaveDisplayValue('');
  await act(() => navigationRef.goBack());
  expect(composer()).toHaveDisplayValue('Only for Luna');

  await act(() => navigationService.navigateToChat(push));
  await act(() => navigationService.navigateToChat({ characterId: 'luna' }));
  expect(composer()).toHaveDisplayValue('Only for Luna');
  expect(navigationRef.canGoBack()).toBe(false);
});
