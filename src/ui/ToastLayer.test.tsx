/*
 * Checks where a toast is drawn while modals open and close, how long it stays and what a tap on
 * it does. The toast is shown through `toastHost`, and `app` draws the modals named in its
 * arguments along with the `ToastLayer`.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';

import { pass } from '@/testing/clock';

import { PromptModal } from './PromptModal';
import { Sheet } from './Sheet';
import { LightTheme } from './ThemeProvider';
import { toastHost } from './toastHost';
import { ToastLayer } from './ToastLayer';

const app = (...open: ('sheet' | 'prompt')[]) => (
  <LightTheme>
    <Sheet visible={open.includes('sheet')} title="Report" onClose={() => {}} testID="sheet">
      {null}
    </Sheet>
    <PromptModal visible={open.includes('prompt')} testID="prompt">
      {null}
    </PromptModal>
    <ToastLayer />
  </LightTheme>
);

/** Fails when it is drawn twice. */
function placeOf(text: string) {
  // `queryByText` throws when more than one element matches.
  if (!screen.queryByText(text)) return 'nowhere';
  const holds = (modal: string) => {
    const window = screen.queryByTestId(modal);
    return window && within(window).queryByText(text);
  };
  // "app" is found by elimination: the text is on the screen but in neither modal.
  return ['sheet', 'prompt'].find(holds) ?? 'app';
}

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
// The host is shared by the tests, so a toast left in it would show up in the next one.
afterEach(() => act(() => toastHost.hide()));

test('a toast lies above whatever is open, and has its time once however that changes', async () => {
  const onHide = jest.fn();
  await render(app('sheet'));
  await act(() => toastHost.show({ type: 'error', text1: 'Failed', visibilityTime: 3000, onHide }));
  expect(placeOf('Failed')).toBe('sheet');

  await screen.rerender(app('sheet', 'prompt'));
  expect(placeOf('Failed')).toBe('prompt');
  // This second belongs to the 3000 ms of the toast: 1000 + 1999 leaves it there, and 1 more ends
  // it. A clock started anew at each move would keep it longer.
  await pass(1000);
  await screen.rerender(app('sheet'));
  expect(placeOf('Failed')).toBe('sheet');
  await screen.rerender(app());
  expect(placeOf('Failed')).toBe('app');

  await pass(1999);
  expect(placeOf('Failed')).toBe('app');
  await pass(1);
  expect(placeOf('Failed')).toBe('nowhere');
  // Leaving one window for another must not count as hiding.
  expect(onHide).toHaveBeenCalledTimes(1);
});

test('a tap on a toast opens nothing behind a modal', async () => {
  const onPress = jest.fn();
  await render(app('sheet'));
  await act(() => toastHost.show({ type: 'notification', text1: 'Mara', onPress }));
  await fireEvent.press(screen.getByText('Mara'));
  expect(onPress).not.toHaveBeenCalled();

  // The same toast gets its action back once no modal is open.
  await screen.rerender(app());
  await fireEvent.press(screen.getByText('Mara'));
  expect(onPress).toHaveBeenCalledTimes(1);
});
