import type { EnergyState } from '@/wallet/types';

import type { Clock } from './Clock';
import type { Player } from './players';
import { perPlayer } from './players';
import { settled, timeOf } from './reserve';

export const ENERGY = { maximum: 40, minutesPerPoint: 36, restoreCostGems: 50 };

/** The messages that a player may send, to all characters together. */
export const energyOf = perPlayer(() => ({ points: ENERGY.maximum, at: 0, unlimited: false }));

export function setEnergy(player: Player, points: number, clock: Clock): void {
  Object.assign(energyOf(player), { points, at: clock.now() });
}

/** Up to the maximum. The time towards the next point stays counted. */
export function addEnergy(player: Player, more: number, clock: Clock): void {
  const { points, at } = settled(energyOf(player), ENERGY, clock.now());
  Object.assign(energyOf(player), { points: Math.min(ENERGY.maximum, points + more), at });
}

/** A message costs a point. False when there is none. */
export function spendEnergy(player: Player, clock: Clock): boolean {
  const energy = energyOf(player);
  if (energy.unlimited) {
    return true;
  }
  const { points, at } = settled(energy, ENERGY, clock.now());
  if (points > 0) {
    Object.assign(energy, { points: points - 1, at });
  }
  return points > 0;
}

export function energyRecord(player: Player, clock: Clock): EnergyState {
  const energy = energyOf(player);
  const { points } = settled(energy, ENERGY, clock.now());
  const isGrowing = !energy.unlimited && points < ENERGY.maximum;
  return {
    energy: points,
    is_unlimited: energy.unlimited,
    next_regen_at: isGrowing ? new Date(timeOf(points + 1, energy, ENERGY)).toISOString() : null,
  };
}
