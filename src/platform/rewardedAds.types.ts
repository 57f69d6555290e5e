export interface PaidEvent {
  /** In units of the currency. */
  value?: number;
  currency?: string;
  precision?: number;
}

/** Subscriptions return the function that ends them. */
export interface RewardedAd {
  load(): void;
  show(): Promise<void>;
  onLoaded(listener: () => void): () => void;
  onEarnedReward(listener: () => void): () => void;
  onError(listener: (error: Error) => void): () => void;
  onClosed(listener: () => void): () => void;
  onPaid(listener: (event: PaidEvent | undefined) => void): () => void;
}

/** What the ad service hands to our server when it confirms that the ad was watched. */
export interface AdVerification {
  customData: string;
  userId?: string;
}

export interface RewardedAds {
  /** False in an installed app without the ad service. */
  isSupported(): boolean;
  start(): Promise<void>;
  createAd(adUnitId: string, verification: AdVerification): RewardedAd;
}
