import type { GlobalXpProgress } from '@/api/types';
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
  daily_gems?: DailyGemsState;
  feature_credits?: FeatureCredit[];
  available_promos?: string[];
  daily_check_in?: CheckInSummary;
}

export interface DailyGemsClaimResult {
  gem_balance: number;
  amount_claimed: number;
  next_claim_available: string;
  next_claim_at?: string;
}

export interface GlobalLevelUp {
  previous_level: number;
  new_level: number;
  xp_earned: number;
}
