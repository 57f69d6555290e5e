/** A running promotion. The picture stands in place of the texts. */
export interface StoreBanner {
  image_url?: string | null;
  title?: string | null;
  subtitle?: string | null;
  ends_at?: string | null;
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
  gems?: number | null;
  box_size?: CheckInBoxSize | null;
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
  items?: CheckInItem[] | null;
  /** Which of those was won. */
  outcome_index?: number | null;
}

export interface CheckInClaimResult {
  reward: CheckInReward;
  gem_balance: number;
  status?: CheckInStatus | null;
  /** Takes the place of the one in `status`. */
  inventory?: CheckInInventory | null;
}

/** What the wallet shows of the check-in. */
export interface CheckInState {
  checkInStatus: CheckInStatus | null;
  isDailyCheckInClaimable: boolean;
  /** The items won at check-ins. Empty until the status has been read. */
  checkInInventory: CheckInInventory;
}

export interface CheckInReveal {
  day: CheckInTrackDay;
  /** The number that the card shows for it. */
  runningDay: number;
  /** Null until the server has answered. */
  reward: CheckInReward | null;
}

export interface AdFeatureFlags {
  rewarded_ads_enabled: boolean;
  /** Messages cost energy. */
  user_energy_enabled: boolean;
}

export interface AdConfig {
  daily_cap?: number | null;
  /** The messages that one ad grants. */
  energy_reward?: number | null;
  /** The likes that one ad grants. */
  swipe_refill?: number | null;
  store_gem_reward?: number | null;
  store_gem_cooldown_hours?: number | null;
  energy_regen_minutes_per_point?: number | null;
  rewarded_ad_unit_ios?: string | null;
  /** Without one no ad is ever ready. */
  rewarded_ad_unit_android?: string | null;
}

export interface Features {
  rewarded_ads_enabled?: boolean | null;
  user_energy_enabled?: boolean | null;
  ad_config?: AdConfig | null;
}

export interface DailyAdStatus {
  enabled: boolean;
  /** The ads left today, of all placements together. */
  remaining: number;
}

export interface StoreGemsAdStatus {
  available: boolean;
  daily_cap_remaining: number;
  /** When the cooldown ends. */
  next_available_at: string | null;
  cooldown_hours: number;
  gem_reward: number;
}

/** What an ad is watched for. */
export type AdPlacement = 'energy' | 'stamina' | 'swipe' | 'store_gems';

export interface AdClaim {
  claim_token: string;
}

export interface AdClaimStatus {
  /** "granted", "failed" or "rejected". Anything else: not decided yet. */
  status: string;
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
  /** Never fails: the outcome arrives through `state`. */
  watch(): void;
}
