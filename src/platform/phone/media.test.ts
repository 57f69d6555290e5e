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
    if (!mockSound.isReleased) mockSound.areOthersLowered = false;
  },
  remove: jest.fn(),
  release: () => void (mockSound.isReleased = true),
};
jest.mock('expo-video', () => ({ createVideoPlayer: () => mockFilm }));
jest.mock('expo-audio', () => ({ createAudioPlayer: () => mockSound }));

test('a film goes on when the player comes back, unless it was to stand still', () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const film = video.createPlayer('film.mp4', { loop: true });
  const change = listen.mock.calls[0]![1] as (state: AppStateStatus) => void;
  const leaveAndReturn = () => {
    mockFilm.pause();
    change('background');
    change('active');
    return mockFilm.playing;
  };

  film.play();
  expect(leaveAndReturn()).toBe(true);
  film.pause();
  expect(leaveAndReturn()).toBe(false);
});

test('a sound that is cut off gives the music of other apps its volume back', () => {
  const sound = audio.createPlayer('note.mp3');
  sound.play();
  sound.release();
  expect(mockSound).toMatchObject({ isReleased: true, areOthersLowered: false });
});
