/*
 * Checks how the film and sound players behave when the app leaves the foreground and returns. The
 * package players are replaced by two plain objects that keep their state in fields, and turnTo
 * plays the part of the system by calling the AppState listeners recorded by the spy.
 */
import { AppState, type AppStateStatus } from 'react-native';

import { audio } from '../audio';
import { video } from '../video';

// As the packages' Android halves do it.
const mockFilm = {
  playing: false,
  play: () => void (mockFilm.playing = true),
  pause: () => void (mockFilm.playing = false),
  release: jest.fn(),
};
const mockSound = {
  isReleased: false,
  areOthersLowered: false,
  play: () => void (mockSound.areOthersLowered = true),
  pause() {
    // Once released, a sound can't give the volume back any more, so the player has to pause
    // before it releases.
    if (!mockSound.isReleased) mockSound.areOthersLowered = false;
  },
  remove: jest.fn(),
  release: () => void (mockSound.isReleased = true),
};
jest.mock('expo-video', () => ({ createVideoPlayer: () => mockFilm }));
jest.mock('expo-audio', () => ({ createAudioPlayer: () => mockSound }));

const listen = jest.spyOn(AppState, 'addEventListener');

function turnTo(state: AppStateStatus): void {
  // The state is set before the listeners run, so one that reads AppState.currentState finds the
  // new value.
  AppState.currentState = state;
  for (const [, hear] of listen.mock.calls) (hear as (now: AppStateStatus) => void)(state);
}

test('a film goes on when the player comes back, unless it was to stand still', () => {
  const film = video.createPlayer('film.mp4', { loop: true });
  const leaveAndReturn = () => {
    // This pauses the package's player behind the wrapper's back. The wrapper still counts the
    // film as playing and should start it again, unless film.pause() was called before.
    mockFilm.pause();
    turnTo('background');
    turnTo('active');
    return mockFilm.playing;
  };

  film.play();
  expect(leaveAndReturn()).toBe(true);
  film.pause();
  expect(leaveAndReturn()).toBe(false);
});

test('no sound begins in the background, neither one that was loading nor one that is started there', () => {
  const sound = audio.createPlayer('note.mp3');
  sound.play();
  turnTo('background');
  expect(mockSound.areOthersLowered).toBe(false);
  sound.play();
  expect(mockSound.areOthersLowered).toBe(false);
  // Coming back starts nothing by itself: the play that was asked for in the background is
  // dropped, and a new one is needed.
  turnTo('active');
  expect(mockSound.areOthersLowered).toBe(false);
  sound.play();
  expect(mockSound.areOthersLowered).toBe(true);
});

test('a sound that is cut off gives the music of other apps its volume back', () => {
  const sound = audio.createPlayer('note.mp3');
  sound.play();
  sound.release();
  expect(mockSound).toMatchObject({ isReleased: true, areOthersLowered: false });
});
