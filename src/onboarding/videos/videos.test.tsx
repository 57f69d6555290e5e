/*
 * Checks which address a language gets, and how a reel passes from remote videos to the app's own.
 * Reel joins useVideoSources to VideoPlayer as a screen would. The replaced createPlayer notes the
 * newest source in the shared `player` and lets a test send it a status, while fake timers let the
 * waiting time pass at once.
 */
import { act, render } from '@testing-library/react-native';

import type { LanguageCode } from '@/i18n/languages';
import { files } from '@/platform/files';
import { settings } from '@/platform/settings';
import { video } from '@/platform/video';
import type { VideoStatus } from '@/platform/video.types';
import { pass } from '@/testing/clock';

import { getLocalizedPreferenceUri, getLocalizedSceneUri } from './remoteVideos';
import { REMOTE_READY_TIMEOUT_MS } from './useRemoteVideoFallback';
import { useVideoSources, type VideoItem } from './useVideoSources';
import { VideoPlayer } from './VideoPlayer';

const STORE = 'https://videos.example/public/videos';

const reelIn = (language: LanguageCode): VideoItem[] =>
  [0, 1, 2].map((index) => ({
    name: `scene ${index}`,
    asset: index,
    remoteUri: getLocalizedSceneUri(language, 'women', index),
  }));

function Reel({ videos, scene }: { videos: VideoItem[]; scene: number }) {
  const { sources, playerCallbacks } = useVideoSources(videos, '[Reel]');
  return (
    <VideoPlayer source={sources[scene] ?? null} loop={false} isPlaying {...playerCallbacks} />
  );
}

/** What is being played, and the way to say how it goes. */
let player: { source: string | null; tell: (status: VideoStatus) => void };

beforeEach(() => {
  jest.useFakeTimers();
  jest.replaceProperty(settings, 'onboardingVideoBaseUrl', STORE);
  jest.spyOn(files, 'loadAsset').mockImplementation(async (asset) => `file:///${asset}.mp4`);
  // Taken before the spy is set up: calling video.createPlayer from within the replacement would
  // call the replacement again, without end.
  const { createPlayer } = video;
  jest.spyOn(video, 'createPlayer').mockImplementation((source, options) => {
    const created = createPlayer(null, options);
    const listeners = new Set<(status: VideoStatus) => void>();
    // Each new player overwrites this, so `tell` reaches the one created last, which is the top
    // layer.
    player = { source, tell: (status) => listeners.forEach((listener) => listener(status)) };
    return {
      ...created,
      // VideoPlayer returns the result as its effect's cleanup, so it has to be a function that
      // takes the listener off again.
      onStatus: (listener) => {
        listeners.add(listener);
        return () => void listeners.delete(listener);
      },
    };
  });
});
afterEach(() => jest.restoreAllMocks());

// French has translated scenes but no translated preference video, Traditional Chinese has both,
// and the last two have neither. Index 2 asks for scene-3.
test.each([
  ['fr', `${STORE}/fr/women/scene-3-fr.mp4`, null],
  [
    'zh-Hant',
    `${STORE}/zh-Hant/women/scene-3-zh-Hant.mp4`,
    `${STORE}/preferences/manvid-zh-Hant.mp4`,
  ],
  ['en', null, null],
  ['pt-BR', null, null],
] as const)('videos in %s', (language, scene, preference) => {
  expect(getLocalizedSceneUri(language, 'women', 2)).toBe(scene);
  expect(getLocalizedPreferenceUri(language, 'men')).toBe(preference);
});

test('a remote video that fails, or takes too long, gives way to the app’s own for good', async () => {
  // Made once and passed to every rerender. The hook compares the array by identity, so a new one
  // would drop the loaded addresses and load them again.
  const videos = reelIn('de');
  const reel = await render(<Reel videos={videos} scene={0} />);
  expect(player.source).toBe(`${STORE}/de/women/scene-1-de.mp4`);
  await act(() => player.tell('readyToPlay'));
  // Being ready stops the timer, so even twice the limit brings no fallback.
  await pass(2 * REMOTE_READY_TIMEOUT_MS);

  // The new scene has a new player, which resets `ready` and starts a full wait: at 7999 ms the
  // remote video is still there, at 8000 it gives way.
  await reel.rerender(<Reel videos={videos} scene={1} />);
  expect(player.source).toBe(`${STORE}/de/women/scene-2-de.mp4`);
  await pass(REMOTE_READY_TIMEOUT_MS - 1);
  expect(player.source).toBe(`${STORE}/de/women/scene-2-de.mp4`);
  await pass(1);
  expect(player.source).toBe('file:///1.mp4');
  // This scene has a remote address too, but the failure holds until the screen is unmounted.
  await reel.rerender(<Reel videos={videos} scene={2} />);
  expect(player.source).toBe('file:///2.mp4');

  await reel.unmount();
  await render(<Reel videos={videos} scene={0} />);
  // Leaves only the calls that follow the error: one, for the app's own video, and no second
  // request for the remote one.
  jest.mocked(video.createPlayer).mockClear();
  await act(() => player.tell('error'));
  expect(jest.mocked(video.createPlayer).mock.calls.map(([source]) => source)).toEqual([
    'file:///0.mp4',
  ]);
});
