/*
 * Counts the likes a player has left and when they come back. Reads and writes both go through
 * likesOf, which first settles a deadline that has passed.
 */
import type { Clock } from './Clock';
import type { Player } from './players';
import { perPlayer } from './players';

export const LIKES = { free: 8, hours: 12, refillCostGems: 100, superLikeCostGems: 70 };

const allowances = perPlayer(() => ({ left: LIKES.free, resetsAt: Infinity }));

/** The likes all come back at once, some hours after the first of them was given. */
export function likesOf(player: Player, clock: Clock): { left: number; resetsAt: number } {
  const likes = allowances(player);
  if (clock.now() >= likes.resetsAt) {
    Object.assign(likes, { left: Math.max(likes.left, LIKES.free), resetsAt: Infinity });
  }
  return likes;
}

export function setLikes(player: Player, left: number, clock: Clock): void {
  const likes = likesOf(player, clock);
  likes.left = left;
  // The minimum keeps the first deadline: 7 left at noon sets midnight, and 6 left at three still
  // waits for midnight.
  likes.resetsAt =
    left >= LIKES.free
      ? Infinity
      : Math.min(likes.resetsAt, clock.now() + LIKES.hours * 3600 * 1000);
}
