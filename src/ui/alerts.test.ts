/*
 * Replaces Alert.alert with a spy that shows nothing and reads its latest call as the dialog on
 * screen. A test answers by calling the onPress of a button in that call, then awaits the promise
 * that the dialog's opener returned.
 */
import { Alert } from 'react-native';

import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';

import { showAlert, showConfirm } from './alerts';

let alert: jest.SpiedFunction<typeof Alert.alert>;
const onScreen = () => alert.mock.lastCall?.[0];
const pressButton = (index: number) => alert.mock.lastCall?.[2]?.[index]?.onPress?.();

beforeEach(() => {
  alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
});

test('a question waits for its button, and cancelling answers no', async () => {
  const first = showConfirm('End this match?', 'For good.');
  expect(alert.mock.lastCall?.[2]).toMatchObject([
    { text: 'Cancel', style: 'cancel' },
    { text: 'Confirm' },
  ]);
  pressButton(0);
  expect(await first).toBe(false);

  const second = showConfirm('End this match?', 'For good.', 'End');
  pressButton(1);
  expect(await second).toBe(true);
});

test('what the system drops comes back until it is answered, but not to the next player', async () => {
  // Never answered, so its promise stays pending; awaiting it would hang the test.
  void showAlert('Of the last player', '');
  StorageService.renewSessionSignal();
  const first = showAlert('First', '');
  const second = showAlert('Second', '');

  alert.mockClear();
  foregroundCoordinator.triggerForeground();
  expect(onScreen()).toBe('Second');
  pressButton(0);
  await second;
  // Answering the second made the first the latest call again.
  expect(onScreen()).toBe('First');
  pressButton(0);
  await first;

  // Only the unanswered alert from before the renewed session is left, and it must not come back.
  alert.mockClear();
  foregroundCoordinator.triggerForeground();
  expect(alert).not.toHaveBeenCalled();
});
