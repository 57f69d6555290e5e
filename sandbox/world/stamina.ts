import type { StaminaState } from '@/wallet/types';

import type { Clock } from './Clock';
import type { Reserve } from './reserve';
import { settled, timeOf } from './reserve';

export const STAMINA = { maximum: 30, minutesPerPoint: 6, threshold: 5, refillCostGems: 50 };

/** A character's strength to answer. Whoever has run out rests until the threshold is reached. */
export interface Stamina extends Reserve {
  resting: boolean;
}

export const staminaOf = (points: number, clock: Clock): Stamina => ({
  points,
  at: clock.now(),
  resting: points === 0,
});

export const rested = (clock: Clock): Stamina => staminaOf(STAMINA.maximum, clock);

function present(stamina: Stamina, clock: Clock): Stamina {
  const reserve = settled(stamina, STAMINA, clock.now());
  return { ...reserve, resting: stamina.resting && reserve.points < STAMINA.threshold };
}

/** Since when a character is awake, or from when they will be. */
export const awakeFrom = (stamina: Stamina): number =>
  stamina.resting ? timeOf(STAMINA.threshold, stamina, STAMINA) : stamina.at;

/** The moment from which a resting character answers again; null for one who is awake. */
export function wakesAt(stamina: Stamina, clock: Clock): number | null {
  return present(stamina, clock).resting ? awakeFrom(stamina) : null;
}

/** An answer costs a point. False while the character rests: then there is no answer. */
export function spendStamina(stamina: Stamina, clock: Clock): boolean {
  const { points, at, resting } = present(stamina, clock);
  if (!resting) {
    Object.assign(stamina, { points: points - 1, at, resting: points === 1 });
  }
  return !resting;
}

export function staminaRecord(stamina: Stamina, clock: Clock): StaminaState {
  const { points } = present(stamina, clock);
  const awakeAt = wakesAt(stamina, clock);
  const fullAt = timeOf(STAMINA.maximum, stamina, STAMINA);
  return {
    current: points,
    maximum: STAMINA.maximum,
    minimum_threshold: STAMINA.threshold,
    regeneration_minutes_per_point: STAMINA.minutesPerPoint,
    is_resting: awakeAt !== null,
    can_respond: awakeAt === null,
    minutes_to_threshold: awakeAt === null ? null : Math.ceil((awakeAt - clock.now()) / 60000),
    stamina_full_at: points < STAMINA.maximum ? new Date(fullAt).toISOString() : null,
    refill_cost_gems: STAMINA.refillCostGems,
  };
}
