/*
 * Maps a preference or a reel category to the films bundled with the app, each a video paired with
 * its first picture. Both tables are Records over their key unions, so a new key doesn't compile
 * until it has films. The paths are written out in full because Metro resolves each require when
 * it bundles; a path put together at run time would not be found.
 */
import type { InterestedIn } from '../types';

export type ReelCategory = 'men' | 'women';

interface Film {
  video: number;
  /** Its first picture. */
  poster: number;
}

export const PREFERENCE_FILMS: Record<InterestedIn, Film> = {
  men: {
    video: require('@assets/videos/preferences/manvid.mp4'),
    poster: require('@assets/videos/preferences/manvid.webp'),
  },
  women: {
    video: require('@assets/videos/preferences/womanvid.mp4'),
    poster: require('@assets/videos/preferences/womanvid.webp'),
  },
  everyone: {
    video: require('@assets/videos/preferences/manwomanvid.mp4'),
    poster: require('@assets/videos/preferences/manwomanvid.webp'),
  },
};

/**
 * The order counts: position 0 holds scene-1, just as getLocalizedSceneUri adds one to its index.
 * Reordering a row here alone would pair a scene with another one's translation.
 */
export const SCENE_FILMS: Record<ReelCategory, readonly Film[]> = {
  men: [
    {
      video: require('@assets/videos/sizzle/men/scene-1.mp4'),
      poster: require('@assets/videos/sizzle/men/scene-1.webp'),
    },
    {
      video: require('@assets/videos/sizzle/men/scene-2.mp4'),
      poster: require('@assets/videos/sizzle/men/scene-2.webp'),
    },
    {
      video: require('@assets/videos/sizzle/men/scene-3.mp4'),
      poster: require('@assets/videos/sizzle/men/scene-3.webp'),
    },
  ],
  women: [
    {
      video: require('@assets/videos/sizzle/women/scene-1.mp4'),
      poster: require('@assets/videos/sizzle/women/scene-1.webp'),
    },
    {
      video: require('@assets/videos/sizzle/women/scene-2.mp4'),
      poster: require('@assets/videos/sizzle/women/scene-2.webp'),
    },
    {
      video: require('@assets/videos/sizzle/women/scene-3.mp4'),
      poster: require('@assets/videos/sizzle/women/scene-3.webp'),
    },
  ],
};
