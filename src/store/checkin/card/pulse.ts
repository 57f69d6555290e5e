import type { CSSAnimationKeyframes, CSSAnimationProperties } from 'react-native-reanimated';

import { IN_OUT_QUAD } from '../curves';

/** There and back for ever, at the one pace of all that points at today. */
export const pulse = (animationName: CSSAnimationKeyframes): CSSAnimationProperties => ({
  animationName,
  animationDuration: 900,
  animationTimingFunction: IN_OUT_QUAD,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
});
