/*
 * Builds sample check-in data: a status whose first day can be claimed, and the forty gems which
 * that day of its track promises.
 */
import type { CheckInReward, CheckInStatus } from '../types';

/**
 * The changes replace whole fields, so a track that is passed in isn't merged with this one.
 */
export const statusWith = (changes: Partial<CheckInStatus> = {}): CheckInStatus => ({
  enabled: true,
  claimable: true,
  next_claim_at: null,
  next_day: 1,
  streak: 0,
  streak_breaks_at: null,
  track: [
    { day: 1, kind: 'gems', gems: 40 },
    { day: 2, kind: 'box', box_size: 'medium' },
    { day: 3, kind: 'box', box_size: null },
  ],
  inventory: {},
  ...changes,
});

export const FORTY_GEMS: CheckInReward = { kind: 'gems', item_key: 'gems', quantity: 40 };
