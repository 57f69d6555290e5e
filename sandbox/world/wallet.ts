/*
 * Keeps a player's claim time, creation credit, items and promos in per-player stores and shapes
 * them into wallet replies. A claim moves the next claim time, which the user state and the
 * countdown read back. Free selfies come from two places, a promo and an item count: the check
 * looks at both, the spender takes the promo first.
 */
import type { CheckInInventory } from '@/store/types';
import type { DailyGemsClaimResult, UserState } from '@/wallet/types';

import type { Clock } from './Clock';
import { book } from './ledger';
import { levelAt, spanOf, thresholdOf } from './levels';
import type { Player } from './players';
import { perPlayer } from './players';

const DAILY_GEMS = 15;
const DAY_MS = 24 * 3600 * 1000;

/**
 * With a clock in epoch milliseconds, 0 is long past, so a new player can claim at once.
 */
export const grantsOf = perPlayer(() => ({ nextDailyGemsAt: 0, freeCharacterCreations: 1 }));

/** The items that a player holds, by kind. */
export const inventoryOf = perPlayer(
  () => ({ stamina_refill: 0, ai_photo: 0, free_date_couple_selfie: 0 }) satisfies CheckInInventory,
);

const FREE_DATE_SELFIE = 'free_date_selfie';

const promosOf = perPlayer(() => new Set([FREE_DATE_SELFIE]));

export const hasFreeSelfie = (player: Player) =>
  promosOf(player).has(FREE_DATE_SELFIE) || inventoryOf(player).free_date_couple_selfie > 0;

/** The first is a promo, later ones are won at check-ins. Returns the function that gives it back. */
export function spendFreeSelfie(player: Player): () => void {
  // Set.delete reports whether the promo was there, so checking and spending are one step.
  if (promosOf(player).delete(FREE_DATE_SELFIE)) {
    return () => void promosOf(player).add(FREE_DATE_SELFIE);
  }
  // Call this only while hasFreeSelfie holds: the count isn't checked here, and taking from 0
  // leaves -1.
  inventoryOf(player).free_date_couple_selfie -= 1;
  return () => void (inventoryOf(player).free_date_couple_selfie += 1);
}

/**
 * Progress counts from the current level's own threshold and keeps one decimal: 1 of 3 points
 * becomes 333, then 33.3.
 */
export function userState(player: Player, clock: Clock): UserState {
  const { nextDailyGemsAt, freeCharacterCreations } = grantsOf(player);
  const level = levelAt(player.xp);
  const isClaimable = clock.now() >= nextDailyGemsAt;
  return {
    gem_balance: player.gems,
    global_level: level,
    global_xp: player.xp,
    global_xp_progress: {
      current_xp: player.xp,
      xp_for_current_level: thresholdOf(level),
      xp_for_next_level: thresholdOf(level + 1),
      progress_percent: Math.round((1000 * (player.xp - thresholdOf(level))) / spanOf(level)) / 10,
    },
    daily_gems: {
      is_claimable: isClaimable,
      next_claim_available: isClaimable ? null : new Date(nextDailyGemsAt).toISOString(),
      amount: DAILY_GEMS,
    },
    feature_credits: [
      { feature_type: 'character_creation', balance: freeCharacterCreations, next_grant_at: null },
    ],
    available_promos: hasFreeSelfie(player) ? [FREE_DATE_SELFIE] : [],
  };
}

/**
 * Rounds up, so 1 ms left still gives 1; once the gems are due the result is no longer positive.
 */
export const secondsToDailyGems = (player: Player, clock: Clock) =>
  Math.ceil((grantsOf(player).nextDailyGemsAt - clock.now()) / 1000);

/** The reply of the claim, or null while the next gems are still to come. */
export function claimDailyGems(player: Player, clock: Clock): DailyGemsClaimResult | null {
  const state = grantsOf(player);
  if (clock.now() < state.nextDailyGemsAt) {
    return null;
  }
  // The day runs from this claim, not from when it fell due: claiming 3 hours late moves the next
  // one 3 hours too.
  state.nextDailyGemsAt = clock.now() + DAY_MS;
  book(player, DAILY_GEMS, 'daily gems');
  const next = new Date(state.nextDailyGemsAt).toISOString();
  return {
    gem_balance: player.gems,
    amount_claimed: DAILY_GEMS,
    next_claim_available: next,
    next_claim_at: next,
  };
}
