import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen, userEvent } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { navigationRef } from '@/core/navigation';
import { ThemeProvider } from '@/ui/ThemeProvider';

import { AppErrorBoundary } from '../overlays/AppErrorBoundary';

import { ThemedNavigationContainer } from './ThemedNavigationContainer';

const Stack = createNativeStackNavigator();
let isCreatorBroken = false;
function Creator() {
  if (isCreatorBroken) throw new Error('No such creator');
  return null;
}

/** What Android does for each new activity, also in a process that lives on. */
const startActivity = () =>
  render(
    <AppErrorBoundary>
      <ThemeProvider>
        <ThemedNavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="MainTabs">{() => null}</Stack.Screen>
            <Stack.Screen name="CreatorProfile" component={Creator} />
          </Stack.Navigator>
        </ThemedNavigationContainer>
      </ThemeProvider>
    </AppErrorBoundary>,
  );
const route = () => navigationRef.getCurrentRoute()?.name;

test('an activity that ends late leaves the next one its navigation', async () => {
  const old = await startActivity();
  await startActivity();
  await old.unmount();
  expect(navigationRef.isReady()).toBe(true);
});

test('each activity follows its launch link once, and not again after a crash', async () => {
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue('zavrin://u/luna');
  const first = await startActivity();
  expect(route()).toBe('CreatorProfile');
  await first.unmount();

  expectConsoleError(/./);
  isCreatorBroken = true;
  const second = await startActivity();
  await userEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(route()).toBe('MainTabs');
  await second.unmount();
});
