/*
 * Checks that modals are cleared before a restart or a native step, and come back when the app
 * keeps running. The tests share one coordinator and one registered modal, which is put on screen
 * before each of them and reports its dismissal 300 ms after being told to hide.
 */
import { AppState } from 'react-native';

import { updates } from '@/platform/updates';
import { pass } from '@/testing/clock';

import { modalCoordinator } from './modalCoordinator';
import { ModalId } from './modalIds';
import {
  ackTeardownRecreation,
  drainAndReload,
  safeNativeTeardown,
  safeReload,
} from './reloadSteps';

const reload = jest.spyOn(updates, 'reload');
/**
 * The type is written out because the callback uses the constant inside its own initialiser.
 */
const energy: number = modalCoordinator.register(ModalId.Energy, (present) => {
  if (!present) setTimeout(() => modalCoordinator.notifyDismissed(energy), 300);
});
// resume empties the queue, so without this new request the modal would stay away.
modalCoordinator.onGenerationBump(() => modalCoordinator.request(energy));

/** The app after it went on running, with its modal on screen again. */
const modalsWork = () => modalCoordinator.getPhase() === 'presenting';

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  reload.mockReset().mockResolvedValue();
  // Ends a suspension that an earlier test left behind; in any other phase it does nothing.
  modalCoordinator.resume();
  modalCoordinator.request(energy);
});
afterEach(() => jest.useRealTimers());

test('the restart waits until the modal has left and 2 s have passed since the download began', async () => {
  const onUpdating = jest.fn();
  void drainAndReload(Date.now() - 300, onUpdating);
  expect(onUpdating).toHaveBeenCalled();
  // 300 ms of the 2 s are already over, so the modal is told to hide at 1700 and gone at 2000. The
  // checks fall at 1699, 1989 and 2089.
  await pass(1699);
  expect(modalCoordinator.getPhase()).toBe('presenting');
  await pass(290);
  expect(reload).not.toHaveBeenCalled();
  await pass(100);
  expect(reload).toHaveBeenCalledTimes(1);
  expect(modalCoordinator.getPhase()).toBe('suspended');
});

test('an app that goes to the background just before the restart does not restart, and its modals work again', async () => {
  const done = safeReload();
  // Still within the 300 ms of the dismissal, so the restart is pending when the app leaves the
  // foreground.
  await pass(200);
  expect(modalCoordinator.getPhase()).toBe('suspended');
  AppState.currentState = 'background';
  await pass(5000);
  await done;
  expect(reload).not.toHaveBeenCalled();
  expect(modalsWork()).toBe(true);
});

test('a restart that fails is reported, and the modals work again', async () => {
  reload.mockRejectedValue(new Error('no bundle'));
  // The expectation is attached before the clock moves, so the rejection finds a handler.
  const done = expect(safeReload()).rejects.toThrow('no bundle');
  await pass(5000);
  await done;
  expect(modalsWork()).toBe(true);
});

describe('a native step', () => {
  const teardown = async (step: Parameters<typeof safeNativeTeardown>[0]) => {
    // A failure becomes its message, so both outcomes can be compared as plain values.
    const outcome = safeNativeTeardown(step).catch((error: Error) => error.message);
    await pass(1000);
    return outcome;
  };

  test('frees the modals at once unless the activity is recreated', async () => {
    expect(await teardown(() => 'applied')).toBe('applied');
    expect(modalsWork()).toBe(true);
    const broken = () => {
      throw new Error('native trouble');
    };
    expect(await teardown(broken)).toBe('native trouble');
    expect(modalsWork()).toBe(true);
  });

  test('that recreates the activity frees them when the screens are back, or after 5 s', async () => {
    expect(await teardown(() => 'applied-recreating')).toBe('applied-recreating');
    expect(modalsWork()).toBe(false);
    ackTeardownRecreation();
    expect(modalsWork()).toBe(true);

    await teardown(() => 'applied-recreating');
    // teardown has already let 1000 ms pass, so the checks fall at 4900 and 6000 ms, on either
    // side of the limit even with the dismissal before it.
    await pass(3900);
    expect(modalsWork()).toBe(false);
    await pass(1100);
    expect(modalsWork()).toBe(true);
  });
});
