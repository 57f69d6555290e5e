/*
 * Drives the reveal's box, glow and pop through shared values, which three effects set and three
 * animated styles read. One effect bobs the closed box, one tilts it, and one handles the idle,
 * burst and prize phases. Two of them set the glow, but in different phases. Setting a shared
 * value replaces the animation that runs on it, which is how an endless loop comes to its end.
 */
import { useEffect } from 'react';
import {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { isClosedPhase, type RevealPhase } from './RevealSequence';

const SHAKES = [
  { degrees: 5, glow: 0.5 },
  { degrees: 10, glow: 0.75 },
  { degrees: 16, glow: 1 },
];
const RESTING_GLOW = 0.35;
const BOB = { duration: 600, easing: Easing.inOut(Easing.quad) };
const POP = { mass: 1, damping: 7, stiffness: 160 };

const to = (value: number, duration: number) => withTiming(value, { duration });
/**
 * A count of -1 repeats without end. Each round starts from the value at which the last one
 * stopped, so the sequences need no step back to their start.
 */
const forever = (...steps: number[]) => withRepeat(withSequence(...steps), -1);

export function useRevealHeroAnimation(
  phase: RevealPhase,
  shakeBurst: number,
  reducedMotion: boolean,
) {
  const bob = useSharedValue(0);
  const tilt = useSharedValue(0);
  const glow = useSharedValue(RESTING_GLOW);
  const boxScale = useSharedValue(1);
  const boxOpacity = useSharedValue(1);
  const pop = useSharedValue(0);

  // The effect depends on this boolean and not on the phase, so a change from one closed phase to
  // another doesn't restart the bob.
  const bobs = isClosedPhase(phase) && !reducedMotion;
  useEffect(() => {
    bob.set(bobs ? forever(withTiming(-6, BOB), withTiming(0, BOB)) : 0);
  }, [bobs, bob]);

  useEffect(() => {
    // Bursts count from 1, so 0 finds no shake and the box is set level.
    const shake = phase === 'shaking' && SHAKES[shakeBurst - 1];
    if (shake) {
      const far = shake.degrees;
      // The legs add up to 280 ms. The third burst goes to 16, -16, 16, -8 and 0 degrees; the legs
      // from side to side take twice as long as the first.
      tilt.set(withSequence(to(far, 40), to(-far, 80), to(far, 80), to(-far / 2, 40), to(0, 40)));
      glow.set(to(shake.glow, 150));
    } else {
      const wobbles = phase === 'waiting' && !reducedMotion;
      tilt.set(wobbles ? forever(to(3, 60), to(-3, 60), to(0, 60)) : 0);
    }
  }, [phase, shakeBurst, reducedMotion, tilt, glow]);

  useEffect(() => {
    if (phase === 'idle') {
      // A burst leaves the box large and transparent. Without this reset the next reveal would
      // begin with no box to be seen.
      boxScale.set(1);
      boxOpacity.set(1);
      pop.set(0);
      glow.set(reducedMotion ? RESTING_GLOW : forever(to(0.5, 900), to(0.3, 900)));
    } else if (phase === 'burst') {
      boxScale.set(withTiming(1.6, { duration: 300, easing: Easing.out(Easing.quad) }));
      boxOpacity.set(to(0, 300));
      glow.set(to(0, 450));
    } else if (phase === 'counting' || phase === 'landed') {
      pop.set(reducedMotion ? 1 : withSequence(to(0, 0), withSpring(1, POP)));
    }
  }, [phase, reducedMotion, boxScale, boxOpacity, pop, glow]);

  const boxStyle = useAnimatedStyle(() => ({
    opacity: boxOpacity.get(),
    transform: [
      { translateY: bob.get() },
      { rotate: `${tilt.get()}deg` },
      { scale: boxScale.get() },
    ],
  }));
  const glowStyle = useAnimatedStyle(() => ({
    opacity: glow.get(),
    transform: [{ scale: 0.8 + 0.4 * glow.get() }],
  }));
  // Solid at two thirds of the full size, as 1.5 × 2/3 is 1. The cap is for the rest of the way,
  // where the loose spring also overshoots 1.
  const popStyle = useAnimatedStyle(() => ({
    opacity: Math.min(1, 1.5 * pop.get()),
    transform: [{ scale: pop.get() }],
  }));
  return { boxStyle, glowStyle, popStyle };
}
