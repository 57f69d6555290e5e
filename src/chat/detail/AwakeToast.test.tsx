/*
 * Checks the toast's timing and its entrance with fake timers, rerendering one mounted component
 * so that its state carries over from one visit to the next.
 */
import { render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';

import { AwakeToast } from './AwakeToast';

test('the toast reports its end after each full visit, and none that was cut short', async () => {
  jest.useFakeTimers();
  const onHide = jest.fn();
  const toast = (visible: boolean) => (
    <AwakeToast characterName="Theo" visible={visible} onHide={onHide} />
  );
  await render(toast(true));
  await pass(1000);
  expect(screen.getByText('Theo is awake!')).toBeOnTheScreen();
  await screen.rerender(toast(false));
  expect(screen.queryByTestId('awake-toast')).toBeNull();
  // Long enough for a forgotten timer of the first visit to fire.
  await pass(5000);
  expect(onHide).not.toHaveBeenCalled();

  await screen.rerender(toast(true));
  // The hold is 2500 ms and leaving takes a little more: the end must fall after 2650 ms and by
  // 2800.
  await pass(2650);
  expect(onHide).not.toHaveBeenCalled();
  await pass(150);
  expect(onHide).toHaveBeenCalledTimes(1);
});

test('it pops up only the first time', async () => {
  jest.useFakeTimers();
  const toast = (visible: boolean) => (
    <AwakeToast characterName="Theo" visible={visible} onHide={() => {}} />
  );
  const expectToStartAt = (scale: number) =>
    expect(screen.getByTestId('awake-toast')).toHaveStyle({
      transform: [{ translateY: -100 }, { scale }],
    });
  await render(toast(true));
  expectToStartAt(0.9);
  // Past the full visit, so the toast has ended by itself before it is hidden.
  await pass(3000);
  await screen.rerender(toast(false));
  await screen.rerender(toast(true));
  expectToStartAt(1);
});
