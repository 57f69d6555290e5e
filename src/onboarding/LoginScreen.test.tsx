import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { StorageService } from '@/api/storage';
import { webBrowser } from '@/platform/webBrowser';
import { pass } from '@/testing/clock';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { LoginScreen } from './LoginScreen';

const login = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  login.mockReset();
  jest.spyOn(Alert, 'alert').mockImplementation(() => {});
});
afterEach(() => jest.restoreAllMocks());

async function openLogin() {
  await render(<LoginScreen />, providers({ player: new Player(null, { login }) }));
  await pass(100);
}

test('two quick taps sign in once, and note when the terms were accepted', async () => {
  jest.setSystemTime(new Date('2026-05-17T10:00:00Z'));
  let succeed = () => {};
  login.mockReturnValue(new Promise<void>((resolve) => (succeed = resolve)));
  await openLogin();
  const button = screen.getByRole('button', { name: 'Continue with Google' });
  await fireEvent.press(button);
  await fireEvent.press(button);
  expect(login).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Continue with Google')).toBeNull();
  expect(await StorageService.get('@tamberlyne/tos_accepted_at')).toMatch(/^2026-05-17T10:00:00/);
  await act(async () => succeed());
  expect(screen.getByText('Continue with Google')).toBeVisible();
  expect(Alert.alert).not.toHaveBeenCalled();
});

test.each([
  ['Google Sign-In was cancelled', null],
  ['canceled', null],
  ['getTokens requires a user to be signed in', null],
  ['Google Play Services not available', 'Google Play Services not available'],
  ['', 'Failed to login with Google'],
])('a sign-in that fails with "%s" tells the user: %s', async (message, told) => {
  login.mockRejectedValue(new Error(message));
  await openLogin();
  await fireEvent.press(screen.getByText('Continue with Google'));
  expect(jest.mocked(Alert.alert).mock.calls.map(([title, body]) => [title, body])).toEqual(
    told === null ? [] : [['Login Failed', told]],
  );
  expect(screen.getByText('Continue with Google')).toBeVisible();
});

test('the terms open in the app', async () => {
  const open = jest.spyOn(webBrowser, 'open').mockRejectedValue(new Error('No browser'));
  await openLogin();
  await fireEvent.press(screen.getByRole('link', { name: 'Terms of Service' }));
  await fireEvent.press(screen.getByRole('link', { name: 'Privacy Policy' }));
  expect(open.mock.calls.map(([url]) => url)).toEqual(['/terms', '/privacy']);
});
