import { logger } from '@/core/logger';
import { adConsent } from '@/platform/adConsent';
import { rewardedAds } from '@/platform/rewardedAds';
import type { RewardedAd } from '@/platform/rewardedAds.types';

export interface AdRevenue {
  /** In millionths of the currency's unit. */
  valueMicros: number;
  currencyCode: string;
  precision: number;
}

export interface RewardedAdHandle extends Omit<RewardedAd, 'onPaid'> {
  onPaid(listener: (revenue: AdRevenue) => void): () => void;
}

/** The ad SDK is loaded by the first question put to this, so never while ads are switched off. */
export class AdService {
  private attempt: Promise<void> | null = null;
  private initialized = false;

  isNativeSupported(): boolean {
    return rewardedAds.isSupported();
  }

  /** Starts the SDK once. After a failure the next call tries again. */
  async init(): Promise<void> {
    if (!this.isNativeSupported()) return;
    this.attempt ??= rewardedAds.start().then(
      () => void (this.initialized = true),
      (error) => {
        logger.warn('[AdService] The ad SDK failed to start:', error);
        this.attempt = null;
        throw error;
      },
    );
    await this.attempt;
  }

  /** The ad network hands `customData` and `userId` to our server when the ad was watched. */
  createRewardedAd(adUnitId: string, customData: string, userId?: string): RewardedAdHandle | null {
    if (!this.initialized || !adUnitId) return null;
    const ad = rewardedAds.createAd(adUnitId, { customData, userId });
    return {
      ...ad,
      onPaid: (listener) =>
        ad.onPaid((event) => {
          if (!event) return;
          listener({
            valueMicros: Math.round((event.value ?? 0) * 1_000_000),
            currencyCode: event.currency ?? 'USD',
            precision: event.precision ?? 0,
          });
        }),
    };
  }

  getConsent(): typeof adConsent | null {
    return this.isNativeSupported() ? adConsent : null;
  }
}

export const adService = new AdService();
