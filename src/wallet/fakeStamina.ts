import type { StaminaState } from './types';

/** Resting, one point below the threshold, and full at noon. */
export const fakeStamina = (changes: Partial<StaminaState> = {}): StaminaState => ({
  current: 3,
  maximum: 7,
  minimum_threshold: 4,
  regeneration_minutes_per_point: 30,
  is_resting: true,
  can_respond: false,
  minutes_to_threshold: 30,
  stamina_full_at: '2030-01-01T12:00:00Z',
  ...changes,
});
