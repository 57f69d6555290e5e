/*
 * Holds the timings, springs and ranges of the celebration, so that its components and hooks stay
 * in step. Durations and delays are in milliseconds. A config without `reduceMotion` follows the
 * device's setting, while those with `ALWAYS` play regardless.
 */
import { Easing, ReduceMotion } from 'react-native-reanimated';

export const EASE_IN = Easing.in(Easing.ease);
export const EASE_OUT = Easing.out(Easing.ease);
const EASE_IN_OUT = Easing.inOut(Easing.ease);

/** Fades stay for whoever asked for less movement: they move nothing, and a cut would startle. */
export const ALWAYS = ReduceMotion.Never;

/** Counted from the moment the screen shows. */
export const ANIMATION_DELAYS = {
  LEVEL_UP_TEXT: 0,
  DAYS_KNOWN: 700,
  REWARDS: 800,
  CLAIM_BUTTON: 900,
};

/**
 * The configs below take their durations from here, so a change reaches each animation built on
 * them.
 */
export const ANIMATION_DURATIONS = {
  FADE: 300,
  FLOAT_SINGLE: 1000,
  PULSE: 1500,
  SHIMMER: 2000,
  BURST: 300,
  DISMISSAL: 200,
};

export const FADE_IN_CONFIG = {
  duration: ANIMATION_DURATIONS.FADE,
  easing: EASE_OUT,
  reduceMotion: ALWAYS,
};

/**
 * Both springs are damped below the critical value, here 2 × √(120 × 0.7) ≈ 18.3 against 14, so
 * they overshoot a little before they rest.
 */
export const TEXT_ENTRANCE_SPRING_CONFIG = { damping: 14, stiffness: 120, mass: 0.7 };
export const ENTRANCE_SPRING_CONFIG = { damping: 12, stiffness: 100, mass: 0.8 };

export const SUNBURST_CONFIG = { rayCount: 12, duration: 8000, easing: Easing.linear };

export const FLOAT_CONFIG = {
  distance: 5,
  duration: ANIMATION_DURATIONS.FLOAT_SINGLE,
  easing: EASE_IN_OUT,
};

/**
 * `duration` is that of a full beat, up and down. An animation that reverses itself needs half of
 * it, 750 ms, which is what `getPulseTimingConfig` gives.
 */
export const PULSE_CONFIG = {
  duration: ANIMATION_DURATIONS.PULSE,
  scaleMin: 1,
  scaleMax: 1.02,
  glowOpacityMin: 0.3,
  glowOpacityMax: 0.6,
  easing: EASE_IN_OUT,
};

/** One way of a pulse. */
export const getPulseTimingConfig = () => ({
  duration: PULSE_CONFIG.duration / 2,
  easing: PULSE_CONFIG.easing,
});

/**
 * The positions are factors, not pixels: whoever uses them multiplies by a distance.
 */
export const SHIMMER_CONFIG = {
  duration: ANIMATION_DURATIONS.SHIMMER,
  startPosition: -1,
  endPosition: 1,
  easing: EASE_IN_OUT,
};

export const SPARKLE_CONFIG = {
  count: 6,
  size: 8,
  maxStartDelay: 1500,
  fadeInDuration: 600,
  fadeOutDuration: 800,
  peakOpacity: 0.8,
  scaleMin: 0.5,
  scaleMax: 1,
};

export const BURST_CONFIG = {
  duration: ANIMATION_DURATIONS.BURST,
  particleCount: 8,
  maxRadius: 60,
  easing: EASE_OUT,
};

export const DISMISSAL_CONFIG = {
  duration: ANIMATION_DURATIONS.DISMISSAL,
  scale: 0.95,
  easing: EASE_IN,
};

/**
 * The claim goes on from the callback of this fade, which therefore keeps its 200 ms even under
 * reduced motion.
 */
export const getDismissalTimingConfig = () => ({
  duration: DISMISSAL_CONFIG.duration,
  easing: DISMISSAL_CONFIG.easing,
  reduceMotion: ALWAYS,
});
