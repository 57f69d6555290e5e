import type { Player } from './players';
import { perPlayer } from './players';

interface Booking {
  gems: number;
  reason: string;
}

/** Every gem that the game has given or taken, oldest first. */
export const ledgerOf = perPlayer((): Booking[] => []);

export function book(player: Player, gems: number, reason: string): void {
  player.gems += gems;
  ledgerOf(player).push({ gems, reason });
}
