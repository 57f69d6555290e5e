export const SPIN_LOOPS = 3;
export const SPIN_MIN_STEP_MS = 60;
export const SPIN_MAX_STEP_MS = 450;

/** How long the reel rests on each item on its way to the target: ever longer. */
export function buildSpinSchedule(
  count: number,
  targetIndex: number,
  loops = SPIN_LOOPS,
  min = SPIN_MIN_STEP_MS,
  max = SPIN_MAX_STEP_MS,
): number[] {
  if (count <= 1) return [];
  const steps = loops * count + (((targetIndex % count) + count) % count);
  return Array.from({ length: steps }, (_, step) =>
    steps === 1 ? max : Math.round(min + (max - min) * (step / (steps - 1)) ** 3),
  );
}

export const indexAfterSteps = (count: number, steps: number) => (count > 0 ? steps % count : 0);
