/*
 * Drives the voice player with fake sounds that report position, end and errors on command. The
 * tests look at the public state, at which sounds are audible and at the toast, and cover the
 * overlaps: two notes pressed at once, a screen left during a start, and errors or refreshed
 * addresses of a note that has been replaced. The player is opened before each test, since a
 * closed one ignores play.
 */
import { audio } from '@/platform/audio';
import { crashReports } from '@/platform/crashReports';
import { toastHost } from '@/ui/toastHost';

import { fakeSounds } from './fakeSounds';
import { VoicePlayer } from './VoicePlayer';

let sounds: ReturnType<typeof fakeSounds>;
let player: VoicePlayer;
let leave: () => void;

/**
 * Read from a fresh player, as the module keeps its idle state to itself.
 */
const IDLE = new VoicePlayer().get();
const toast = () => toastHost.get().toast?.text1;
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
/**
 * Makes a refresher that takes some time, so that a test can act before its address arrives.
 */
const after = (ms: number, url?: string) =>
  jest.fn(() => new Promise<string | undefined>((resolve) => setTimeout(() => resolve(url), ms)));

beforeEach(() => {
  jest.useFakeTimers();
  sounds = fakeSounds();
  player = new VoicePlayer();
  leave = player.open();
});
afterEach(() => {
  toastHost.hide();
  jest.restoreAllMocks();
});

test('one button starts, pauses and resumes a note, and after its end starts it anew', async () => {
  const press = () => player.play(1, 'one.mp3', undefined, 8);
  await press();
  sounds.last().report({ currentTime: 2 });
  // The report names no length, so the 8 seconds from the message still hold: 2 / 8 = 0.25.
  expect(player.get()).toMatchObject({ isPlaying: true, duration: 8, progress: 0.25 });

  await press();
  sounds.last().report({ currentTime: 2, duration: 4 });
  expect(sounds.audible()).toEqual([]);
  await press();
  // The sound's own length has replaced the message's: 2 / 4 = 0.5. The single entry below shows
  // that resuming reuses the player.
  expect(player.get()).toMatchObject({ isPlaying: true, duration: 4, progress: 0.5 });
  expect(sounds.made).toMatchObject([{ playing: true }]);

  // The report after the end must go unheard, or it would move the position from 0 back to 4.
  // Message id and length stay, so the note still shows its 4 seconds.
  sounds.last().report({ currentTime: 4, didJustFinish: true });
  sounds.last().report({ currentTime: 4, playing: false });
  expect(player.get()).toEqual({ ...IDLE, currentlyPlayingMessageId: 1, duration: 4 });
  await press();
  expect(sounds.made).toMatchObject([{ isReleased: true }, { playing: true }]);
});

test('of two notes pressed at once the second plays, alone and from its start', async () => {
  await player.play(1, 'one.mp3');
  sounds.last().report({ currentTime: 2, duration: 4 });
  // Both starts wait for the audio mode and then load one after the other; the second releases the
  // first's player. The length of 0 shows that nothing of note 1 is left over.
  await Promise.all([player.play(2, 'two.mp3'), player.play(3, 'three.mp3')]);
  expect(sounds.audible()).toEqual(['three.mp3']);
  expect(player.get()).toEqual({ ...IDLE, currentlyPlayingMessageId: 3, isPlaying: true });
});

test('a screen out of view is silent, also for a note that was about to start or gets ready later', async () => {
  await player.play(1, 'one.mp3');
  const starting = player.play(2, 'two.mp3');
  // Leaving raises the count of stops while note 2 still waits for the audio mode. The start
  // compares that count after its wait and gives up. Note 3 is turned away at once, because the
  // player is closed.
  leave();
  await starting;
  await player.play(3, 'three.mp3');
  expect(sounds.audible()).toEqual([]);
  expect(player.get()).toEqual(IDLE);

  player.open();
  await player.play(3, 'three.mp3');
  expect(sounds.audible()).toEqual(['three.mp3']);
});

test('the first error of a note refreshes its address silently, the second tells', async () => {
  expectConsoleError(/Voice playback failed/);
  const recordError = jest.spyOn(crashReports, 'recordError');
  const refresh = after(1000, 'fresh.mp3');

  // The failure at the end of the first round resets the player, so the second press is a new
  // start and has a refresh to spend again.
  for (const attempt of [1, 2]) {
    await player.play(1, 'stale.mp3', refresh);
    // A broken player says so more than once.
    sounds.last().report({ error: '403' });
    // Without an end to the listening, this repeat would count as the second error and raise the
    // toast too early.
    sounds.last().report({ error: '403' });
    await pass(1000);
    expect(sounds.audible()).toEqual(['fresh.mp3']);
    expect(toast()).toBeUndefined();

    sounds.last().report({ error: '404 for https://cdn.test/fresh.mp3?token=secret' });
    expect(toast()).toBe("Couldn't play voice note");
    expect(player.get()).toEqual(IDLE);
    expect(refresh).toHaveBeenCalledTimes(attempt);
    // Gives the toast time to go, as the next round expects none at first.
    await pass(10_000);
  }
  // The query string with the token is cut off before the error is recorded.
  expect(recordError).toHaveBeenLastCalledWith(
    new Error('Voice playback failed: 404 for https://cdn.test/fresh.mp3'),
  );
});

test.each([
  ['no way to refresh', undefined],
  ['a refresh that brings nothing', async () => undefined],
  ['a refresh that fails', () => Promise.reject(new Error('Network Error'))],
])('with %s the first error tells', async (_, refresh) => {
  // All three ways lead to the same end: a toast and a released sound.
  expectConsoleError(/Voice playback failed/);
  await player.play(1, 'stale.mp3', refresh);
  sounds.last().report({ error: '403' });
  await pass();
  expect(toast()).toBe("Couldn't play voice note");
  expect(sounds.made).toMatchObject([{ isReleased: true }]);
});

// The refresh of note 1 ends when note 3 is already playing. A fresh address must not start note 1
// again, and a missing one must not raise a toast.
test.each(['fresh.mp3', undefined])(
  'the errors of a replaced player count for nothing, nor does its refresh (%s)',
  async (url) => {
    await player.play(1, 'one.mp3', after(1000, url));
    sounds.last().report({ error: '403' });
    await player.play(2, 'two.mp3');
    const second = sounds.last();
    await player.play(3, 'three.mp3');
    // Releasing a sound also ends the listening to it, so this error reaches nobody.
    second.report({ error: 'Aborted' });
    await pass(1000);
    expect(sounds.audible()).toEqual(['three.mp3']);
    expect(toast()).toBeUndefined();
  },
);

// The state says that the note plays before the player is made, so the failure has to set it back
// to idle.
test('a player that can’t be made leaves nothing that looks as if it played', async () => {
  jest.spyOn(audio, 'createPlayer').mockImplementation(() => {
    throw new Error('No audio');
  });
  await player.play(1, 'one.mp3');
  expect(player.get()).toEqual(IDLE);
});
