import type { Clock } from './Clock';

const MAXIMUM = 30;
const THRESHOLD = 5;
const MINUTES_PER_POINT = 6;
const REFILL_COST_GEMS = 50;
const MS_PER_POINT = MINUTES_PER_POINT * 60 * 1000;

/** A character's strength to answer: points at one moment, from which the rest follows. */
export interface Stamina {
  points: number;
  at: number;
  resting: boolean;
}

export const rested = (clock: Clock): Stamina => ({
  points: MAXIMUM,
  at: clock.now(),
  resting: false,
});

export function staminaRecord({ points, at, resting }: Stamina, clock: Clock) {
  const regained = Math.floor((clock.now() - at) / MS_PER_POINT);
  const current = Math.min(MAXIMUM, points + regained);
  const isResting = resting && current < THRESHOLD;
  return {
    current,
    maximum: MAXIMUM,
    minimum_threshold: THRESHOLD,
    regeneration_minutes_per_point: MINUTES_PER_POINT,
    is_resting: isResting,
    can_respond: !isResting,
    minutes_to_threshold: isResting
      ? Math.ceil((at + (THRESHOLD - points) * MS_PER_POINT - clock.now()) / 60000)
      : null,
    stamina_full_at:
      current < MAXIMUM ? new Date(at + (MAXIMUM - points) * MS_PER_POINT).toISOString() : null,
    refill_cost_gems: REFILL_COST_GEMS,
  };
}
