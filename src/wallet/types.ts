import type { GlobalXpProgress, Id } from '@/api/types';
import type { CheckInSummary } from '@/store/types';

export interface DailyGemsState {
  is_claimable: boolean;
  next_claim_available: string | null;
  amount: number;
}

/** Free uses of something that costs gems. */
export interface FeatureCredit {
  feature_type: string;
  balance: number;
  next_grant_at: string | null;
}

/** The wallet as the server knows it. */
export interface UserState {
  gem_balance: number;
  global_level: number;
  global_xp: number;
  global_xp_progress?: GlobalXpProgress | null;
  daily_gems?: DailyGemsState | null;
  feature_credits?: FeatureCredit[] | null;
  available_promos?: string[] | null;
  daily_check_in?: CheckInSummary | null;
}

export interface DailyGemsClaimResult {
  gem_balance: number;
  amount_claimed: number;
  next_claim_available: string;
  next_claim_at?: string | null;
}

/** The user's allowance of messages. */
export interface EnergyState {
  /** Messages left; says nothing while `is_unlimited`. */
  energy: number;
  is_unlimited: boolean;
  next_regen_at: string | null;
}

/** A matched character's strength to answer. */
export interface StaminaState {
  current: number;
  maximum: number;
  /** The points at which a resting character can answer again. */
  minimum_threshold: number;
  /** 0 or less: nothing is regained. */
  regeneration_minutes_per_point: number;
  is_resting: boolean;
  can_respond: boolean;
  minutes_to_threshold: number | null;
  /** May also be empty. */
  stamina_full_at: string | null;
  refill_cost_gems?: number | null;
}

export type StaminaPayment = 'gems' | 'credit';

export interface StaminaRefillResult {
  stamina?: StaminaState | null;
  gem_balance: number;
  energy?: EnergyState | null;
}

/** Something about a character that a level has unlocked. */
export interface LorebookEntry {
  entry_id: Id;
  title: string;
  category: string;
  /** When it is empty, the title stands for it. */
  content: string;
}

/** A relationship has reached a new level. */
export interface LevelUpData {
  previous_level?: number;
  new_level: number;
  rewards?: { gems_earned: number; gem_balance?: number | null } | null;
  unlocked_lorebook?: LorebookEntry[] | null;
}

/** The user's account has reached a new level. */
export interface GlobalLevelUp {
  previous_level: number;
  new_level: number;
  xp_earned: number;
}

/** What a reply may have brought the user, whatever it was about. */
export interface Gains {
  gem_balance?: number | null;
  level_up?: LevelUpData | null;
  global_level_up?: GlobalLevelUp | null;
}
