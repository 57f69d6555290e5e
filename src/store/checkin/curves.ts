import { cubicBezier, linear } from 'react-native-reanimated';

// The check-in moves by CSS animations: in a browser only they run off the script thread.

export const IN_OUT_QUAD = cubicBezier(0.455, 0.03, 0.515, 0.955);
export const OUT_QUAD = cubicBezier(1 / 3, 2 / 3, 2 / 3, 1);

const SPRING_POINTS = 80;
/** The part of its way by which a spring still swings when it counts as being at rest. */
const AT_REST = 0.002;

/** CSS has no springs, so this traces one of mass 1 that is damped lightly enough to overshoot. */
export function spring({ damping, stiffness }: { damping: number; stiffness: number }) {
  const decay = damping / 2;
  const frequency = Math.sqrt(stiffness - decay ** 2);
  const seconds = -Math.log(AT_REST) / decay;
  const points = Array.from({ length: SPRING_POINTS }, (_, index) => {
    const time = (seconds * index) / SPRING_POINTS;
    const swing = Math.cos(frequency * time) + (decay / frequency) * Math.sin(frequency * time);
    return 1 - Math.exp(-decay * time) * swing;
  });
  return { animationDuration: 1000 * seconds, animationTimingFunction: linear(...points, 1) };
}
