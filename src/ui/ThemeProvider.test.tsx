/*
 * Checks which theme `ThemeProvider` hands out, by the device's setting, the user's choice and the
 * stored word. `Page` writes preference and theme as one text, such as "system: dark", and its
 * buttons make the choice.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import { Pressable, useColorScheme } from 'react-native';

import { keyValueStore } from '@/platform/keyValueStore';

import { DARK_COLORS, LIGHT_COLORS } from './colors';
import { Text } from './Text';
import { ThemeProvider, useTheme, type ThemePreference } from './ThemeProvider';

/**
 * The text also takes its colour from the theme, so a test can see that the palette changed along
 * with the name.
 */
function Page() {
  const { theme, preference, colors, setPreference } = useTheme();
  const choose = (next: ThemePreference) => () => setPreference(next);
  return (
    <>
      <Text style={{ color: colors.text.primary }}>{`${preference}: ${theme}`}</Text>
      <Pressable onPress={choose('light')} accessibilityLabel="light" role="button" />
      <Pressable onPress={choose('system')} accessibilityLabel="system" role="button" />
    </>
  );
}

// The runner's own double for the device's setting.
const setDevice = (scheme: 'light' | 'dark') => jest.mocked(useColorScheme).mockReturnValue(scheme);
const app = () => (
  <ThemeProvider>
    <Page />
  </ThemeProvider>
);
const press = (name: string) => userEvent.press(screen.getByRole('button', { name }));

// The store outlives a test, so an earlier choice would carry over. A dark device tells a chosen
// light from one that merely follows.
beforeEach(async () => {
  await keyValueStore.remove('@theme_preference');
  setDevice('dark');
});

test('the app follows the device until the user chooses, and keeps the choice', async () => {
  await render(app());
  expect(screen.getByText('system: dark')).toHaveStyle({ color: DARK_COLORS.text.primary });

  await press('light');
  expect(screen.getByText('light: light')).toHaveStyle({ color: LIGHT_COLORS.text.primary });
  // A new provider has no state of the old one: "light" can only come from the store.
  await screen.unmount();
  await render(app());
  expect(screen.getByText('light: light')).toBeOnTheScreen();

  await press('system');
  setDevice('light');
  // The mocked hook tells nobody of its new value; the rerender makes the provider ask again.
  await screen.rerender(app());
  expect(screen.getByText('system: light')).toBeOnTheScreen();
});

test('a stored word that is no preference counts for nothing', async () => {
  // The capital letter is enough for it to be refused, which leaves "system" and the dark device.
  await keyValueStore.set('@theme_preference', 'Light');
  await render(app());
  expect(screen.getByText('system: dark')).toBeOnTheScreen();
});

test('outside the provider the theme fails with a name to look for', async () => {
  expectConsoleError(/ThemeProvider/, /useTheme/);
  await expect(render(<Page />)).rejects.toThrow('useTheme must be used within ThemeProvider');
});
