/*
 * Turns the phase of the reveal into react-native-reanimated CSS animations for the box, the glow
 * behind it and what pops in. The keyframes are built once, as the module loads, so a render only
 * picks from ready objects. The hook keeps no state: the phase and the number of the shake burst
 * decide the result, and with reduced motion it gives no styles at all.
 */
import type { CSSAnimationKeyframes, CSSAnimationProperties } from 'react-native-reanimated';

import { IN_OUT_QUAD, OUT_QUAD, spring } from '../curves';

import { isClosedPhase, type RevealPhase } from './RevealSequence';

/**
 * Filling forwards holds the last keyframe. Without it a box that has burst would jump back to its
 * full size and opacity.
 */
const once = (animationName: CSSAnimationKeyframes, animationDuration: number) =>
  ({
    animationName,
    animationDuration,
    animationTimingFunction: IN_OUT_QUAD,
    animationFillMode: 'forwards',
    animationIterationCount: 1,
  }) satisfies CSSAnimationProperties;

const forever = (keyframes: CSSAnimationKeyframes, duration: number): CSSAnimationProperties => ({
  ...once(keyframes, duration),
  animationIterationCount: 'infinite',
});

const tilted = (degrees: number) => ({ transform: [{ rotate: `${degrees}deg` }] });
/**
 * Size and opacity go together: level 0.5 has scale 1, and level 1 has scale 1.2.
 */
const glowing = (level: number) => ({ opacity: level, transform: [{ scale: 0.8 + 0.4 * level }] });

/**
 * The stops are sevenths of 280 ms, so 40 ms each: far at 40, the other side at 120, far again at
 * 200, half back at 240, level at 280.
 */
const shake = (far: number, glowBefore: number, glow: number) => ({
  box: once(
    {
      from: tilted(0),
      [1 / 7]: tilted(far),
      [3 / 7]: tilted(-far),
      [5 / 7]: tilted(far),
      [6 / 7]: tilted(-far / 2),
      to: tilted(0),
    },
    280,
  ),
  glow: once({ from: glowing(glowBefore), to: glowing(glow) }, 150),
});

export const RESTING_GLOW = glowing(0.35);
/**
 * Only the middle is given. The missing ends fall back to the element's own style, so each round
 * goes up by 6 and returns.
 */
const BOB = forever({ '50%': { transform: [{ translateY: -6 }] } }, 1200);

const POP = spring({ damping: 7, stiffness: 160 });
const POP_IN: CSSAnimationProperties = {
  animationName: [
    { from: { transform: [{ scale: 0 }] }, to: { transform: [{ scale: 1 }] } },
    { from: { opacity: 0 } },
  ],
  // Solid by the time that it has two thirds of its size.
  animationDuration: [POP.animationDuration, 110],
  animationTimingFunction: [POP.animationTimingFunction, 'ease-in'],
};

const IDLE = { glow: forever({ from: glowing(0.3), '50%': glowing(0.5), to: glowing(0.3) }, 1800) };
/**
 * Each burst's glow starts at the level where the one before it ended, so the light grows without
 * a jump.
 */
const SHAKES = [shake(5, 0.4, 0.5), shake(10, 0.5, 0.75), shake(16, 0.75, 1)];
const WAITING = {
  box: forever({ from: tilted(0), [1 / 3]: tilted(3), [2 / 3]: tilted(-3), to: tilted(0) }, 180),
  glow: SHAKES[2]?.glow,
};
const BURST: Motion = {
  box: {
    ...once({}, 300),
    animationName: [{ to: { transform: [{ scale: 1.6 }] } }, { to: { opacity: 0 } }],
    animationTimingFunction: [OUT_QUAD, IN_OUT_QUAD],
  },
  glow: once({ from: glowing(1), to: glowing(0) }, 450),
};

interface Motion {
  box?: CSSAnimationProperties;
  glow?: CSSAnimationProperties;
}

/** How the closed box and the light behind it move. */
function boxMotion(phase: RevealPhase, shakeBurst: number): Motion {
  if (phase === 'burst') return BURST;
  if (phase === 'waiting') return WAITING;
  // Bursts count from 1. With 0 the lookup finds nothing, and the idle motion is used, as it is
  // for a phase without motion of its own.
  return (phase === 'shaking' && SHAKES[shakeBurst - 1]) || IDLE;
}

export function useRevealHeroAnimation(
  phase: RevealPhase,
  shakeBurst: number,
  reducedMotion: boolean,
) {
  if (reducedMotion) return {};
  const { box, glow } = boxMotion(phase, shakeBurst);
  return {
    bobStyle: isClosedPhase(phase) && BOB,
    boxStyle: box,
    glowStyle: glow,
    popStyle: POP_IN,
  };
}
