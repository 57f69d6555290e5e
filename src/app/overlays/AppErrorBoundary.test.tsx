/*
 * Breaks a screen on purpose, checks what reaches the reporter, then mends it and tries again.
 */
import { render, screen, userEvent } from '@testing-library/react-native';

import { setErrorReporter } from '@/core/diagnostics';
import { Text } from '@/ui/Text';

import { AppErrorBoundary } from './AppErrorBoundary';

test('a broken screen is reported without secrets, and the app can be tried again', async () => {
  expectConsoleError(/./);
  const report = jest.fn();
  setErrorReporter(report);
  // Lives outside Screen, so the test can mend the component between the crash and the retry.
  let isBroken = true;
  const Screen = () => {
    if (isBroken) throw new Error('No picture at https://cdn.example/a.jpg?token=secret');
    return <Text>Hello</Text>;
  };

  await render(
    <AppErrorBoundary>
      <Screen />
    </AppErrorBoundary>,
  );
  expect(report).toHaveBeenCalledWith(
    'frontend_error_suppressed',
    expect.objectContaining({
      source: 'app_error_boundary',
      message: 'No picture at https://cdn.example/a.jpg',
    }),
  );
  // Searches the full arguments, because the stack can repeat the message with its address.
  expect(JSON.stringify(report.mock.calls)).not.toContain('secret');

  isBroken = false;
  await userEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(screen.getByText('Hello')).toBeTruthy();
  // The reporter is shared by the whole module, so it is taken out again.
  setErrorReporter(null);
});
