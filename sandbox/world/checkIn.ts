/*
 * Runs the daily check-in: one claim per local day, a streak that walks along a five-day track,
 * and rewards paid out in gems, items or boxes. Days are whole numbers counted in the player's own
 * time zone, and claimability, the streak and the next midnight all follow from comparing today's
 * number with the last one claimed. A claim reads the status first, then moves the state on, then
 * pays.
 */
import type {
  CheckInBoxSize,
  CheckInClaimResult,
  CheckInItem,
  CheckInItemKey,
  CheckInReward,
  CheckInStatus,
  CheckInSummary,
  CheckInTrackDay,
} from '@/store/types';

import type { Clock } from './Clock';
import { book } from './ledger';
import type { Player } from './players';
import { perPlayer } from './players';
import { grantsOf, inventoryOf } from './wallet';

const DAY_MS = 24 * 3600 * 1000;

/**
 * The entry for day n must stand at index n - 1. The length is also the cycle: a streak of 7 gives
 * 7 % 5 + 1 = 3, so 25 gems.
 */
const TRACK: CheckInTrackDay[] = [
  { day: 1, kind: 'gems', gems: 10 },
  { day: 2, kind: 'box', box_size: 'small' },
  { day: 3, kind: 'gems', gems: 25 },
  { day: 4, kind: 'box', box_size: 'medium' },
  { day: 5, kind: 'box', box_size: 'large' },
];

const item = (item_key: CheckInItemKey, quantity = 1): CheckInItem => ({ item_key, quantity });

/**
 * The order is the order of giving, and gems can stand twice in a box, so only the index tells
 * which entry was won.
 */
const BOXES: Record<CheckInBoxSize, CheckInItem[]> = {
  small: [item('gems', 15), item('stamina_refill'), item('ai_photo')],
  medium: [
    item('gems', 40),
    item('ai_photo', 2),
    item('free_date_couple_selfie'),
    item('stamina_refill', 2),
    item('gems', 60),
  ],
  large: [
    item('gems', 100),
    item('free_date_couple_selfie', 2),
    item('character_creation'),
    item('ai_photo', 3),
    item('gems', 250),
    item('stamina_refill', 3),
  ],
};

/**
 * With lastDay at -Infinity a newcomer can claim at once and starts from a streak of 0.
 */
const checkInOf = perPlayer(() => ({
  /** The last one that the player's device named: a day ends at its midnight. */
  timezone: 'UTC',
  lastDay: -Infinity,
  streak: 0,
  opened: { small: 0, medium: 0, large: 0 },
  rewardsByKey: new Map<string, CheckInReward>(),
}));

/** Oldest first. */
export const rewardsOf = (player: Player) => [...checkInOf(player).rewardsByKey.values()];

/** How far the clocks of a zone are ahead of UTC. */
function offsetAt(time: number, timeZone: string): number {
  // The local text has no milliseconds, so they are cut off here too, or they would end up in the
  // offset.
  const second = Math.floor(time / 1000) * 1000;
  // Swedish writes a time nearly as ISO does.
  const local = new Date(second).toLocaleString('sv', { timeZone });
  // Reads the local time as if it were UTC: 12:00 UTC that shows as 14:00 gives two hours.
  return Date.parse(`${local.replace(' ', 'T')}Z`) - second;
}

function midnightBefore(day: number, timezone: string): string {
  // The offset at UTC midnight is only a guess, as the clocks may change between it and local
  // midnight. The next line asks again at the guessed moment.
  const guess = day * DAY_MS - offsetAt(day * DAY_MS, timezone);
  return new Date(day * DAY_MS - offsetAt(guess, timezone)).toISOString();
}

const todayIn = (timezone: string, clock: Clock) =>
  Math.floor((clock.now() + offsetAt(clock.now(), timezone)) / DAY_MS);

/** A zone that nobody knows changes nothing. */
export function noteTimeZone(player: Player, timezone: string): void {
  try {
    // Called only because an unknown zone makes it throw, before anything is stored.
    offsetAt(0, timezone);
    checkInOf(player).timezone = timezone;
  } catch {}
}

export function checkInSummary(player: Player, clock: Clock): CheckInSummary {
  const { timezone, lastDay } = checkInOf(player);
  // Strictly later, so a move to a zone where it is still yesterday opens no second claim.
  const claimable = todayIn(timezone, clock) > lastDay;
  return { claimable, next_claim_at: claimable ? null : midnightBefore(lastDay + 1, timezone) };
}

export function checkInStatus(player: Player, clock: Clock): CheckInStatus {
  const { timezone, lastDay, streak: lastStreak } = checkInOf(player);
  // Claimed on day 100, a streak lives through day 101 and reads 0 from day 102. The stored one
  // changes only with the next claim.
  const streak = todayIn(timezone, clock) > lastDay + 1 ? 0 : lastStreak;
  return {
    ...checkInSummary(player, clock),
    enabled: true,
    next_day: (streak % TRACK.length) + 1,
    streak,
    streak_breaks_at: streak > 0 ? midnightBefore(lastDay + 2, timezone) : null,
    track: TRACK,
    inventory: {
      ...inventoryOf(player),
      character_creation: grantsOf(player).freeCharacterCreations,
    },
  };
}

/** Null when there is nothing to claim. A key that was used before gets its reward told again. */
export function claimCheckIn(player: Player, key: string, clock: Clock): CheckInClaimResult | null {
  const { rewardsByKey } = checkInOf(player);
  const reward = rewardsByKey.get(key) ?? claimToday(player, clock);
  if (!reward) return null;
  // Setting a known key again keeps its place in the map, and so the order of rewardsOf.
  rewardsByKey.set(key, reward);
  const status = checkInStatus(player, clock);
  return { reward, gem_balance: player.gems, status, inventory: status.inventory };
}

function claimToday(player: Player, clock: Clock): CheckInReward | null {
  const { claimable, streak, next_day } = checkInStatus(player, clock);
  const today = TRACK[next_day - 1];
  if (!claimable || !today) return null;
  const state = checkInOf(player);
  state.lastDay = todayIn(state.timezone, clock);
  state.streak = streak + 1;

  // The count goes up before it is used, so the first small box gives index 1, a stamina refill,
  // and the third comes round to index 0.
  const reward: CheckInReward = today.box_size
    ? openBox(today.box_size, ++state.opened[today.box_size])
    : { kind: 'gems', ...item('gems', today.gems ?? 0) };
  const { item_key, quantity } = reward;
  if (item_key === 'gems') book(player, quantity, 'check-in');
  else if (item_key === 'character_creation') grantsOf(player).freeCharacterCreations += quantity;
  else inventoryOf(player)[item_key] += quantity;
  return reward;
}

/** A box gives its contents in turn, so that whoever keeps coming sees them all. */
function openBox(size: CheckInBoxSize, times: number): CheckInReward {
  const items = BOXES[size];
  const outcome_index = times % items.length;
  return { kind: 'box', ...(items[outcome_index] ?? item('gems')), items, outcome_index };
}
