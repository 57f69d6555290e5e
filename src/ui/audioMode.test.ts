/*
 * Records which modes reach the phone when requests overlap, repeat or fail.
 */
import { audio } from '@/platform/audio';

import { ensureAmbientAudioMode, ensurePlaybackAudioMode } from './audioMode';

it('keeps the mode that was asked for last, asks the phone only for changes, and retries a failure', async () => {
  const asked: string[] = [];
  const setMode = jest.spyOn(audio, 'setMode').mockImplementation(async (mode) => {
    asked.push(mode.playsInSilentMode ? 'playback' : 'ambient');
  });

  // A voice note right after the clicks of a text, while the phone still changes over.
  await Promise.all([
    ensurePlaybackAudioMode(),
    ensureAmbientAudioMode(),
    ensurePlaybackAudioMode(),
  ]);
  // The mode is already playback, so this adds no fourth entry.
  await ensurePlaybackAudioMode();
  expect(asked).toEqual(['playback', 'ambient', 'playback']);

  // The rejection replaces the recording mock for one call. The mode stays playback, the next
  // playback request asks nothing, and only the last ambient request is recorded.
  setMode.mockRejectedValueOnce(new Error('busy'));
  await ensureAmbientAudioMode();
  await ensurePlaybackAudioMode();
  await ensureAmbientAudioMode();
  expect(asked).toEqual(['playback', 'ambient', 'playback', 'ambient']);
});
