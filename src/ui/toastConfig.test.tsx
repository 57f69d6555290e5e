/*
 * Sends toasts through `toastManager` and reads what the mounted `ToastLayer` draws, so the queue,
 * the host and the renderers are tested together. The manager outlives each test, which is why the
 * layer is mounted and then cleared before every one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { ThemeProvider } from './ThemeProvider';
import { ToastLayer } from './ToastLayer';
import { toastManager, type ToastShowOptions, type ToastType } from './toastManager';

/**
 * Wrapped in `act`, so that the layer has drawn the change before a test looks at it.
 */
const show = (type: ToastType, toast: ToastShowOptions) =>
  act(() => toastManager.show(type, toast));
const clear = () => act(() => toastManager.clear());

beforeEach(async () => {
  // Installed before anything is shown, so that no toast hides by real time during a test.
  jest.useFakeTimers();
  await render(<ToastLayer />, { wrapper: ThemeProvider });
  await clear();
});
afterEach(() => jest.useRealTimers());

test.each<[ToastType, ToastShowOptions, string[]]>([
  ['error', { text1: 'Not saved', text2: 'Try again.' }, ['Not saved', 'Try again.']],
  ['notification', { text1: 'mara', text2: 'Hi!' }, ['M', 'mara', 'Hi!']],
  ['notification', { text1: '' }, ['?']],
  ['newMatch', {}, ['S', "It's a Match!", 'You matched with Someone', '💖']],
  ['localNotification', { props: { notificationType: 'daily_gems' } }, ['💎', 'Notification']],
  ['localNotification', { props: { title: 'News', body: '' } }, ['🔔', 'News']],
  [
    'localNotification',
    { props: { title: 'Gift', icon: '🎁', notificationType: 'daily_gems' } },
    ['🎁', 'Gift'],
  ],
  [
    'socialNotification',
    { props: { icon: 'star', title: 'Liked', body: 'By 3' } },
    ['⭐', 'Liked', 'By 3'],
  ],
  ['socialNotification', { props: { icon: 'comet', title: 'Seen' } }, ['🔔', 'Seen']],
  ['xpChange', { props: { newLevel: 3, previousLevel: 3 } }, ['+0 XP']],
  [
    'xpChange',
    { props: { xpGained: 12, newLevel: 3, previousLevel: 2 } },
    ['Level Up!', 'You reached Level 3!', '+12 XP'],
  ],
  ['awake', {}, ['☀️', 'Character is awake!']],
  ['traitChange', { props: { toastMessage: 'Bolder', capped: true } }, ['Bolder', 'Budget capped']],
])('a toast of the type %s with %j', async (type, toast, texts) => {
  await show(type, toast);
  // The pattern matches every text that is not empty, hidden ones included. Compared as a whole
  // list, so an extra text or another order fails too.
  const shown = screen.getAllByText(/./, { includeHiddenElements: true });
  expect(shown.map(({ children }) => children.join(''))).toEqual(texts);
});

test('a toast is a button only while it shows and leads somewhere', async () => {
  const onPress = jest.fn();
  await show('notification', { text1: 'Mara', onPress });
  await fireEvent.press(screen.getByRole('button'));
  expect(onPress).toHaveBeenCalledTimes(1);

  await clear();
  // After clearing, nothing pressable may be left behind.
  expect(screen.queryByRole('button')).toBeNull();
  // This toast shows but has no `onPress`, so it must not pass for a button.
  await show('success', { text1: 'Saved' });
  expect(screen.queryByRole('button')).toBeNull();
});
