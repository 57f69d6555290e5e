/*
 * Renders what `toastConfig` returns for a toast directly inside a theme, without a host or a
 * queue. The table checks the texts of each kind, including what stands in for missing ones, and
 * the last test checks presses.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ToastConfigParams } from 'react-native-toast-message';

import { ThemeProvider } from './ThemeProvider';
import { toastConfig } from './toastConfig';
import type { ToastType } from './toastManager';

/**
 * The toast is spread last, so a test can override `isVisible` and `props`.
 */
const show = (type: ToastType, toast: object) =>
  render(
    <ThemeProvider>
      {toastConfig[type]?.({ isVisible: true, props: {}, ...toast } as ToastConfigParams<object>)}
    </ThemeProvider>,
  );

test.each<[ToastType, object, string[]]>([
  ['error', { text1: 'Not saved', text2: 'Try again.' }, ['Not saved', 'Try again.']],
  ['notification', { text1: 'mara', text2: 'Hi!' }, ['M', 'mara', 'Hi!']],
  ['notification', { text1: '' }, ['?']],
  ['newMatch', {}, ['S', "It's a Match!", 'You matched with Someone']],
  ['localNotification', { props: { notificationType: 'daily_gems' } }, ['💎', 'Notification']],
  ['localNotification', { props: { title: 'News', body: '' } }, ['🔔', 'News']],
])('a toast of the type %s with %j', async (type, toast, texts) => {
  await show(type, toast);
  texts.forEach((text) => expect(screen.getByText(text)).toBeTruthy());
});

test('a tap follows the toast while it shows', async () => {
  const onPress = jest.fn();
  await show('notification', { text1: 'Mara', onPress });
  await fireEvent.press(screen.getByText('Mara'));
  expect(onPress).toHaveBeenCalledTimes(1);

  await show('notification', { text1: 'Mara', onPress, isVisible: false });
  // `screen` looks at the newest render, and a query by role passes over hidden elements, so the
  // hidden card yields no button.
  expect(screen.queryByRole('button')).toBeNull();
});
