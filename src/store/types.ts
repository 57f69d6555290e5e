/** A running promotion. The picture stands in place of the texts. */
export interface StoreBanner {
  image_url?: string;
  title?: string;
  subtitle?: string;
  ends_at?: string;
}

/** What the wallet's reply tells of the daily check-in. */
export interface CheckInSummary {
  claimable: boolean;
  next_claim_at: string | null;
}

export type CheckInItemKey =
  'gems' | 'stamina_refill' | 'ai_photo' | 'free_date_couple_selfie' | 'character_creation';

export type CheckInInventory = Partial<Record<CheckInItemKey, number>>;

export type CheckInRewardKind = 'gems' | 'box';
export type CheckInBoxSize = 'small' | 'medium' | 'large';

export interface CheckInTrackDay {
  /** From 1. */
  day: number;
  kind: CheckInRewardKind;
  gems?: number;
  box_size?: CheckInBoxSize;
}

export interface CheckInStatus extends CheckInSummary {
  /** The check-in is offered to this user. */
  enabled: boolean;
  /** The day of the track that the next claim takes. */
  next_day: number;
  /** Days claimed in a row, which may be more than the track has. */
  streak: number;
  streak_breaks_at: string | null;
  track: CheckInTrackDay[];
  inventory: CheckInInventory;
}

export interface CheckInItem {
  item_key: CheckInItemKey;
  quantity: number;
}

export interface CheckInReward extends CheckInItem {
  kind: CheckInRewardKind;
  /** What a box might have held, in the order of its reveal. */
  items?: CheckInItem[];
  /** Which of those was won. */
  outcome_index?: number;
}

export interface CheckInClaimResult {
  reward: CheckInReward;
  gem_balance: number;
  status?: CheckInStatus;
  /** Takes the place of the one in `status`. */
  inventory?: CheckInInventory;
}

export interface AdFeatureFlags {
  rewarded_ads_enabled: boolean;
  /** Messages cost energy. */
  user_energy_enabled: boolean;
}

export interface AdConfig {
  /** The messages that one ad grants. */
  energy_reward: number;
  /** The likes that one ad grants. */
  swipe_refill?: number;
}

/** "waiting_ssv": watched, and the server is yet to confirm it. "pending": it didn't in time. */
export type RewardedAdState =
  'idle' | 'claiming' | 'showing' | 'waiting_ssv' | 'granted' | 'pending' | 'error';

/** The way from the offer of an ad to its reward. */
export interface RewardedAd {
  isReady: boolean;
  state: RewardedAdState;
  error: string | null;
  hasAdFailure: boolean;
  watch(): void;
}
