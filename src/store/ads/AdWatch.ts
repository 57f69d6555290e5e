import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';
import { logger } from '@/core/logger';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';

import type { RewardedAdHandle } from '../adService';
import type { AdClaim, AdClaimStatus, AdPlacement, RewardedAdState } from '../types';

import { adAnalytics } from './adAnalytics';

const { ADS } = API_ENDPOINTS;

const LOAD_LIMIT_MS = 30_000;
const SHOW_LIMIT_MS = 120_000;
const VERIFY_EVERY_MS = 2000;
const VERIFY_LIMIT_MS = 60_000;
const COOLDOWN_MS = 30_000;
const FAILURE_LIMIT = 3;

interface AdRequest {
  placement: AdPlacement;
  matchId?: string;
  createAd(claimToken: string): RewardedAdHandle | null;
  /** Whether the player still looks at the screen that made the offer. */
  isInView(): boolean;
  onGranted(): void;
}

interface AdWatchState {
  state: RewardedAdState;
  error: string | null;
  /** Errors of ads since the last earned reward. */
  failures: number;
  isCoolingDown: boolean;
}

export const isAdUnderWay = ({ state }: { state: RewardedAdState }): boolean =>
  state === 'claiming' || state === 'showing' || state === 'waiting_ssv';

const CLOSED_EARLY = 'ad-closed-without-reward';

/** By the player, who needs no telling. */
export const wasClosedEarly = ({ error }: { error: string | null }): boolean =>
  error === CLOSED_EARLY;

export const isSuspended = ({ failures, isCoolingDown }: AdWatchState): boolean =>
  isCoolingDown || failures >= FAILURE_LIMIT;

/** One screen's way from a claim over an ad to the server's verdict. It grants nothing itself. */
export class AdWatch extends Store<AdWatchState> {
  /** A reply that belongs to another request reaches nobody. */
  private current: AdRequest | null = null;
  private removers: (() => void)[] = [];
  private verification: Poll | null = null;
  private readonly patience = new OneShotTimer();
  private readonly cooldown = new OneShotTimer();

  constructor() {
    super({ state: 'idle', error: null, failures: 0, isCoolingDown: false });
  }

  open(): () => void {
    return () => {
      this.forget();
      this.cooldown.stop();
    };
  }

  /** Ends when the ad was asked to load, and never fails. */
  async watch(request: AdRequest): Promise<void> {
    if (isAdUnderWay(this.get())) return;
    this.forget();
    this.current = request;
    this.set({ state: 'claiming', error: null });
    try {
      const { claim_token } = await APIService.post<AdClaim>(ADS.CLAIM, {
        placement: request.placement,
        context_id: request.matchId ?? null,
      });
      if (this.current !== request) return;
      const ad = request.createAd(claim_token);
      if (ad) this.play(ad, claim_token, request);
      else this.fail('ad-creation-failed');
    } catch (failure) {
      if (this.current === request) this.fail(textOf(failure));
    }
  }

  private play(ad: RewardedAdHandle, claim_token: string, request: AdRequest): void {
    let isEarned = false;

    const onError = (error: unknown) => {
      // What was earned is the server's to decide, whatever becomes of the ad.
      if (isEarned || this.current !== request) return;
      logger.warn('[RewardedAd] The ad failed:', error);
      tell(ADS.REJECT_CLAIM, { claim_token });
      this.countFailure();
      this.fail('ad-load-failed');
    };

    this.removers = [
      ad.onError(onError),
      ad.onLoaded(() => {
        if (!request.isInView()) {
          this.forget();
          this.set({ state: 'idle' });
          return;
        }
        this.set({ state: 'showing' });
        // The offer comes back but the ad is still heard: the player may have followed its link.
        this.patience.start(SHOW_LIMIT_MS, () => this.set({ state: 'idle' }));
        ad.show().catch(onError);
      }),
      ad.onPaid(({ valueMicros: revenue_micros, currencyCode: currency, precision }) =>
        tell(ADS.REPORT_REVENUE, { claim_token, revenue_micros, currency, precision }),
      ),
      ad.onEarnedReward(() => {
        if (isEarned) return;
        isEarned = true;
        this.patience.stop();
        this.cooldown.stop();
        this.set({ state: 'waiting_ssv', failures: 0, isCoolingDown: false });
        this.verify(claim_token, request);
      }),
      ad.onClosed(() => {
        adAnalytics.trackAdClosed(request.placement, isEarned, request.matchId);
        if (isEarned) this.stopListening();
        else this.fail(CLOSED_EARLY);
      }),
    ];
    this.patience.start(LOAD_LIMIT_MS, () => onError('It did not load in time'));
    ad.load();
  }

  private verify(claimToken: string, request: AdRequest): void {
    const deadline = Date.now() + VERIFY_LIMIT_MS;
    const look = async () => {
      const status = await readStatus(claimToken);
      if (this.current !== request) return;
      if (status === 'granted') {
        this.set({ state: 'granted' });
        request.onGranted();
        adAnalytics.trackAdRewarded(request.placement, 'AdMob', 0, claimToken, request.matchId);
      } else if (status === 'failed' || status === 'rejected') {
        this.set({ state: 'error', error: `ssv-${status}` });
      } else if (Date.now() >= deadline) {
        this.set({ state: 'pending' });
      }
    };
    this.verification = new Poll(look, () =>
      this.get().state === 'waiting_ssv' ? VERIFY_EVERY_MS : null,
    );
    this.verification.open();
  }

  private countFailure(): void {
    const failures = this.get().failures + 1;
    this.set({ failures });
    if (failures !== 2) return;
    this.set({ isCoolingDown: true });
    this.cooldown.start(COOLDOWN_MS, () => this.set({ isCoolingDown: false }));
  }

  private fail(error: string): void {
    this.forget();
    this.set({ state: 'error', error });
  }

  private forget(): void {
    this.current = null;
    this.stopListening();
    this.patience.stop();
    this.verification?.close();
  }

  private stopListening(): void {
    this.removers.splice(0).forEach((remove) => remove());
  }
}

async function readStatus(claimToken: string): Promise<string | null> {
  try {
    return (await APIService.get<AdClaimStatus>(ADS.CLAIM_STATUS(claimToken))).status;
  } catch (error) {
    logger.warn('[RewardedAd] The claim could not be read:', error);
    return null;
  }
}

function tell(url: string, body: object): void {
  APIService.post(url, body).catch((error) => logger.warn('[RewardedAd] A report failed:', error));
}

function textOf(failure: unknown): string {
  if (failure instanceof Error) return failure.message;
  return typeof failure === 'string' ? failure : 'unknown-error';
}
