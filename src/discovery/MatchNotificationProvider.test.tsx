import { act, cleanup, fireEvent, renderHook, screen } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

import { takeBack } from '@/core/backButton';
import { modalCoordinator } from '@/core/modalCoordinator';
import { ModalId } from '@/core/modalIds';
import { audio } from '@/platform/audio';
import { haptics } from '@/platform/haptics';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi } from '@/testing/fakeApi';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { matchWith, Reveals } from './fakeReveals';
import { useMatchNotification } from './MatchNotificationProvider';

beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
  fakeApi({ 'GET /api/matches': { chats: [] } });
});
afterEach(async () => {
  await cleanup();
  // The coordinator outlives a test: let it finish with this one’s modals.
  await pass(2000);
});

async function queueTwo() {
  const player = new Player();
  const { result } = await renderHook(
    () => useMatchNotification(),
    providers({ player, inner: Reveals }),
  );
  await act(() => {
    result.current.queueMatch(matchWith('Mara', { characterImageUrl: 'https://img.test/mara' }));
    result.current.queueMatch(matchWith('Theo'));
    result.current.showAllPendingImmediately();
  });
  await pass(1500);
  return { player, result };
}

test('two matches are celebrated one after the other, each heard and felt', async () => {
  const sound = { ...audio.createPlayer(''), play: jest.fn(), release: jest.fn() };
  jest.spyOn(audio, 'createPlayer').mockReturnValue(sound);
  const felt = jest.spyOn(haptics, 'notification');
  await queueTwo();
  expect(screen.getByLabelText('Mara avatar')).toBeOnTheScreen();
  expect(screen.queryByText('Theo')).toBeNull();

  await fireEvent.press(screen.getByLabelText('Dismiss'));
  await pass(500);
  expect(screen.getByText('Theo')).toBeOnTheScreen();
  expect(screen.queryByLabelText(/avatar/)).toBeNull();
  await fireEvent.press(screen.getByLabelText('Keep swiping'));
  expect(screen.queryByText("It's a MATCH!")).toBeNull();

  expect(felt).toHaveBeenCalledTimes(2);
  expect(sound.play).toHaveBeenCalledTimes(2);
  expect(sound.release).toHaveBeenCalledTimes(1);
});

test('Back reaches nobody beneath before the last reveal has been left', async () => {
  await queueTwo();
  const goBack = jest.fn();
  // As a tablet does that is turned upright: its chat now covers the list.
  const leave = takeBack(goBack);
  const pressBack = () => act(() => DeviceEventEmitter.emit('hardwareBackPress', {}));
  for (const name of ['Mara', 'Theo']) {
    await pressBack();
    expect(screen.getByText(name)).toBeOnTheScreen();
    expect(goBack).not.toHaveBeenCalled();
    await fireEvent.press(screen.getByLabelText('Keep swiping'));
  }
  await pressBack();
  expect(goBack).toHaveBeenCalledTimes(1);
  leave();
});

test('a match is not revealed in the moment between two modals', async () => {
  const [level, results] = [ModalId.Celebration, ModalId.DateEnding].map((id) =>
    modalCoordinator.register(id, () => {}),
  ) as [number, number];
  modalCoordinator.request(level);
  modalCoordinator.request(results);
  modalCoordinator.release(level);
  await queueTwo();
  expect(screen.queryByText("It's a MATCH!")).toBeNull();
  modalCoordinator.release(results);
  await pass(3000);
  expect(screen.getByText("It's a MATCH!")).toBeOnTheScreen();
});

test('what waits for the end of a reveal comes over no further one', async () => {
  const present = jest.fn();
  const level = modalCoordinator.register(ModalId.Celebration, present);
  await queueTwo();
  modalCoordinator.request(level);
  await fireEvent.press(screen.getByLabelText('Keep swiping'));
  await pass(500);
  expect(screen.getByText('Theo')).toBeOnTheScreen();
  expect(present).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByLabelText('Keep swiping'));
  await pass(500);
  expect(present.mock.calls).toEqual([[true]]);
  modalCoordinator.unregister(level);
});

test('the next player sees neither the reveal on screen nor the one that waited', async () => {
  const { player, result } = await queueTwo();
  expect(result.current.pendingCount).toBe(1);
  await player.become('ben');
  await pass(2000);
  expect(screen.queryByText("It's a MATCH!")).toBeNull();
  expect(result.current.pendingCount).toBe(0);
});
