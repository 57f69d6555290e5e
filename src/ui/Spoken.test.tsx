/*
 * Checks that news which comes under an open modal waits for it to go.
 */
import { render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';

import { Spoken } from './Spoken';
import { ModalToastLayer } from './ToastLayer';

const answer = (id: number, isMenuOpen: boolean) => (
  <>
    <Spoken id={id} words={`Answer ${id}`} />
    <ModalToastLayer isOpen={isMenuOpen} />
  </>
);
const told = () => screen.getByTestId('spoken-news').props.accessibilityLabel;

// The modal still counts for 500 ms after closing: at 400 the label is empty, at 600 it holds the
// words, and 1000 ms later it is empty again.
test('what comes under a menu is told once that has left the screen', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
  await render(answer(1, true));
  await screen.rerender(answer(2, true));
  await pass(5000);
  await screen.rerender(answer(2, false));
  await pass(400);
  expect(told()).toBe('');
  await pass(200);
  expect(told()).toBe('Answer 2');
  await pass(1000);
  expect(told()).toBe('');
});
