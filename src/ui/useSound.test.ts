import { act, renderHook } from '@testing-library/react-native';

import { audio } from '@/platform/audio';

import { useSound } from './useSound';

test('a phone that is silenced between two clicks stays silent', async () => {
  let isSilenced = false;
  let isToPlay = false;
  let sounds = 0;
  // As on Android: only `play` heeds the switch, and a sound at its end plays on when wound back.
  jest.spyOn(audio, 'createPlayer').mockReturnValue({
    ...audio.createPlayer(1),
    play() {
      if (isSilenced || isToPlay) return;
      isToPlay = true;
      sounds += 1;
    },
    pause: () => void (isToPlay = false),
    seekTo: async () => void (sounds += isToPlay ? 1 : 0),
  });
  const { result } = await renderHook(() => useSound(1, 1, true));
  const click = () => act(async () => result.current());

  await click();
  await click();
  expect(sounds).toBe(2);
  isSilenced = true;
  await click();
  expect(sounds).toBe(2);
});
