import { Alert } from 'react-native';

import { showConfirm } from './alerts';

test('a question waits for its button, and cancelling answers no', async () => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  const pressButton = (index: number) => alert.mock.lastCall?.[2]?.[index]?.onPress?.();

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
