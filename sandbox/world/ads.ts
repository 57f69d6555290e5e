/*
 * Decides whether a player may watch a rewarded ad, and pays out for it. openClaim hands out a
 * token for a pending claim; the ad network's report brings that token back as custom_data, and
 * confirmAd settles the claim. The limits are checked at that moment too, because they count
 * grants and not opened claims. All times are the world clock's, so moving it can bring on the
 * next day or end a cooldown.
 */
import { randomUUID } from 'node:crypto';

import type { AdConfig, AdPlacement, StoreGemsAdStatus } from '@/store/types';

import type { Clock } from './Clock';
import { addEnergy, ENERGY } from './energy';
import { book } from './ledger';
import { likesOf, setLikes } from './likes';
import type { Player } from './players';
import { perPlayer } from './players';
import type { AdReward, World } from './World';

export const ADS = {
  daily_cap: 10,
  energy_reward: 10,
  swipe_refill: 5,
  store_gem_reward: 10,
  store_gem_cooldown_hours: 4,
  energy_regen_minutes_per_point: ENERGY.minutesPerPoint,
  rewarded_ad_unit_ios: '',
  // The ad network's public unit for tests, so that a phone gets an ad too.
  rewarded_ad_unit_android: 'ca-app-pub-3940256099942544/5224354917',
} satisfies Required<AdConfig>;

const HOUR_MS = 3600 * 1000;
/**
 * Days change at midnight UTC, so an ad at 23:59 and one at 00:01 fall under different caps.
 */
const dayOf = (time: number) => Math.floor(time / (24 * HOUR_MS));

/** No screen offers an ad for stamina. */
export type Placement = Exclude<AdPlacement, 'stamina'>;

export interface Claim {
  placement: Placement;
  status: 'pending' | 'granted' | 'rejected';
}

export const adsOf = perPlayer(() => ({
  /** By token. */
  claims: new Map<string, Claim>(),
  grantTimes: [] as number[],
  nextGemsAt: 0,
}));

export const REWARDS: Record<Placement, (player: Player, clock: Clock) => void> = {
  energy: (player, clock) => addEnergy(player, ADS.energy_reward, clock),
  // Adds to what is left: with 3 likes left, the player is set to 8.
  swipe: (player, clock) => setLikes(player, likesOf(player, clock).left + ADS.swipe_refill, clock),
  store_gems(player, clock) {
    book(player, ADS.store_gem_reward, 'ad');
    adsOf(player).nextGemsAt = clock.now() + ADS.store_gem_cooldown_hours * HOUR_MS;
  },
};

/**
 * Grants for all placements share one cap, and those of other days stay in the list uncounted: 3
 * today leave 7.
 */
export const adsLeft = (player: Player, clock: Clock) =>
  ADS.daily_cap - adsOf(player).grantTimes.filter((at) => dayOf(at) === dayOf(clock.now())).length;

export function mayWatch({ state, clock }: World, player: Player, placement: Placement): boolean {
  const isCoolingDown = placement === 'store_gems' && clock.now() < adsOf(player).nextGemsAt;
  return state.rewarded_ads_enabled && adsLeft(player, clock) > 0 && !isCoolingDown;
}

/**
 * next_available_at tells only of the cooldown, so it can be null while available is false, as
 * when the daily cap is used up.
 */
export function storeGemsStatus(world: World, player: Player): StoreGemsAdStatus {
  const { nextGemsAt } = adsOf(player);
  return {
    available: mayWatch(world, player, 'store_gems'),
    daily_cap_remaining: adsLeft(player, world.clock),
    next_available_at: world.clock.now() < nextGemsAt ? new Date(nextGemsAt).toISOString() : null,
    cooldown_hours: ADS.store_gem_cooldown_hours,
    gem_reward: ADS.store_gem_reward,
  };
}

/** Returns its token. */
export function openClaim(player: Player, placement: Placement): string {
  const token = randomUUID();
  adsOf(player).claims.set(token, { placement, status: 'pending' });
  return token;
}

/** Only the ad network's word grants a reward, and only once. */
export function confirmAd(world: World, { user_id, custom_data }: AdReward): void {
  const { clock, state } = world;
  const player = world.players.all().find(({ userId }) => userId === user_id);
  const claim = player && adsOf(player).claims.get(custom_data);
  // An undecided outcome leaves the claim pending, so a later report can still settle it.
  if (!player || claim?.status !== 'pending' || state.ad_outcome === 'undecided') {
    return;
  }
  // Several claims may have been opened while there was room for one.
  if (state.ad_outcome === 'rejected' || !mayWatch(world, player, claim.placement)) {
    claim.status = 'rejected';
    return;
  }
  claim.status = 'granted';
  adsOf(player).grantTimes.push(clock.now());
  REWARDS[claim.placement](player, clock);
}
