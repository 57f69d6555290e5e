/*
 * Presses one button in three states in turn, disabled, loading and plain, and counts the calls
 * that get through.
 */
import { render, screen, userEvent } from '@testing-library/react-native';

import { GradientButton } from './GradientButton';
import { ThemeProvider } from './ThemeProvider';

test('answers a press only when it is neither disabled nor loading', async () => {
  const onPress = jest.fn();
  const button = (state: { disabled?: boolean; loading?: boolean }) => (
    <ThemeProvider>
      <GradientButton title="Continue" onPress={onPress} {...state} />
    </ThemeProvider>
  );

  // The role queries check the state told to screen readers as well as finding the button.
  await render(button({ disabled: true }));
  await userEvent.press(screen.getByRole('button', { name: 'Continue', disabled: true }));
  await screen.rerender(button({ loading: true }));
  await userEvent.press(screen.getByRole('button', { name: 'Continue', busy: true }));
  expect(onPress).not.toHaveBeenCalled();

  // The same mock goes on counting, so one call in total also covers the two earlier presses.
  await screen.rerender(button({}));
  await userEvent.press(screen.getByRole('button', { name: 'Continue' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});
