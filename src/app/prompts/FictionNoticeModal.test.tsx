/*
 * Follows the fiction notice through one long story: shown, hidden by a coordinator reset, shown
 * again, accepted, then mounted anew. The startup gate and onDismiss are watched along the way,
 * since neither may fire before the acceptance.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import { APIService } from '@/api/apiService';
import { STORAGE_KEYS } from '@/api/storage';
import { modalCoordinator } from '@/core/modalCoordinator';
import { fictionNoticeCompletePromise } from '@/core/startupGates';
import { keyValueStore } from '@/platform/keyValueStore';
import { pass } from '@/testing/clock';
import { ThemeProvider } from '@/ui/ThemeProvider';

import { FictionNoticeModal } from './FictionNoticeModal';

const onDismiss = jest.fn();
const onGateOpen = jest.fn();
const signIn = () =>
  render(<FictionNoticeModal shouldShow onDismiss={onDismiss} />, { wrapper: ThemeProvider });
const accept = () => screen.queryByRole('button', { name: /Accept that all/ });

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(() => jest.useRealTimers());

test('the notice stays until it is accepted, also over a reload that did not happen', async () => {
  const user = userEvent.setup({ advanceTimers: jest.advanceTimersByTime });
  const report = jest.spyOn(APIService, 'patch').mockResolvedValue({});
  // Attached before the first render, so the mock would also record a gate that opens too early.
  void fictionNoticeCompletePromise.then(onGateOpen);
  await signIn();
  await fireEvent(screen.getByTestId('fiction-notice'), 'show');

  // The reset hides the notice while it is still wanted, so it must neither settle nor open the
  // gate.
  await act(() => void modalCoordinator.resetAndAwaitDismissal());
  await pass(1000);
  expect(accept()).toBeNull();
  expect(onGateOpen).not.toHaveBeenCalled();
  await act(() => modalCoordinator.resume());
  await fireEvent(screen.getByTestId('fiction-notice'), 'show');

  // Android's back button sends requestClose, which must not count as an acceptance.
  await fireEvent(screen.getByTestId('fiction-notice'), 'requestClose');
  expect(accept()).not.toBeNull();
  await user.press(accept()!);
  await pass(1000);
  expect(accept()).toBeNull();
  expect(onGateOpen).toHaveBeenCalled();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  expect(report).toHaveBeenCalledTimes(1);
  expect(await keyValueStore.get(STORAGE_KEYS.FICTION_NOTICE_ACCEPTED_AT)).not.toBeNull();

  // Whoever signs in next on this device isn't asked again.
  await screen.unmount();
  // The new mount finds the stored time and settles without showing, which takes onDismiss from
  // one call to two.
  await signIn();
  expect(accept()).toBeNull();
  expect(onDismiss).toHaveBeenCalledTimes(2);
});
