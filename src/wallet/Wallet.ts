import { replaceEqualDeep } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';
import { wait } from '@/core/timeLimit';
import { productAnalytics } from '@/platform/productAnalytics';
import { DailyCheckIn } from '@/store/DailyCheckIn';

import { withCreditUsed } from './featureCredits';
import type { DailyGemsClaimResult, GlobalLevelUp, UserState } from './types';
import {
  EMPTY_WALLET,
  withDailyGemsClaimed,
  withUserState,
  withXp,
  type WalletState,
} from './walletState';

const ATTEMPTS = 3;
const RETRY_DELAY_MS = 500;
const UNLOADED_PAUSE_MS = 15_000;
const RAPID_REFRESH_MS = 3000;

/**
 * What one user owns, as the server last told it. Another user gets another wallet, so a late reply
 * to the first one reaches nobody.
 */
export class Wallet extends Store<WalletState> {
  private isClosed = false;
  private readonly nextTry = new OneShotTimer();
  /** How often the server has told a balance, be it the same one. */
  balancesTold = 0;
  /** Purchases and grants so far. */
  private bookings = 0;
  /** Reads, numbered as they leave. */
  private lastAsked = 0;
  private lastAnswered = 0;
  private refreshCount = 0;
  private lastRefreshAt = -Infinity;
  private readonly checkIn: DailyCheckIn;
  /** The names of purchases that may have been paid for, though no reply came. */
  readonly inDoubt = new Set<string>();

  /** Null while nobody is signed in. */
  constructor(private readonly userId: string | null) {
    super({ ...EMPTY_WALLET });
    this.checkIn = new DailyCheckIn(userId !== null, {
      show: (state) => this.set(state),
      setGemBalance: this.updateGemBalance,
    });
  }

  /** Returns the function that closes it: a closed wallet asks the server for nothing more. */
  open(): () => void {
    this.isClosed = false;
    this.set({ isInitialized: true });
    // A player's wallet is loading until its first read, or it would show 0 gems for a moment.
    if (this.userId === null) this.set({ isLoading: false });
    const closeCheckIn = this.checkIn.open();
    const session = APIService.sessionSignal;
    const close = () => {
      this.isClosed = true;
      closeCheckIn();
      this.nextTry.stop();
      session.removeEventListener('abort', close);
    };
    // A sign-out cuts paid calls short while the player is still here, and each then asks for a refresh.
    session.addEventListener('abort', close);
    return close;
  }

  /** Never fails: without a reply the wallet stays as it was. */
  readonly refreshUserState = async (): Promise<void> => {
    if (this.userId === null) return;
    this.reportRapidRefresh();
    if (!this.get().hasLoaded) this.set({ isLoading: true });
    this.nextTry.stop();
    if (await this.readUserState()) void this.readStoreBanners();
    else if (!this.isClosed && !this.get().hasLoaded) {
      // An old balance can wait for the next occasion. None at all can't, and a refusal brings none.
      this.nextTry.start(UNLOADED_PAUSE_MS, () => void this.refreshUserState());
    }
    this.set({ isLoading: false });
  };

  readonly refreshDailyCheckIn = () => this.checkIn.refresh();
  readonly useItem: DailyCheckIn['useItem'] = (...use) => this.checkIn.useItem(...use);
  readonly claimDailyCheckIn = async (key?: string) => {
    const claimed = await this.checkIn.claim(key);
    this.bookings += 1;
    return claimed;
  };
  readonly commitDailyCheckIn = () => this.checkIn.commit();

  /** A wallet that hasn't loaded stops nobody: the server decides. */
  canAfford(price: number): boolean {
    const { hasLoaded, gemBalance } = this.get();
    return !hasLoaded || gemBalance >= price;
  }

  readonly updateGemBalance = (value: number | ((current: number) => number)): void => {
    const gemBalance = typeof value === 'function' ? value(this.get().gemBalance) : value;
    this.bookBalance({ gemBalance });
  };

  /**
   * For gems that the server has granted and that show only once they are claimed. Returns the claim.
   * A balance that was told in between goes before the grant's, which would undo a purchase.
   */
  holdGrant(gems: number, gemBalance: number): () => void {
    const told = this.balancesTold;
    this.bookings += 1;
    return () => {
      const isLatest = this.balancesTold === told;
      const addsUp = this.get().gemBalance + gems === gemBalance;
      if (isLatest) this.set({ gemBalance });
      // Replies may have overtaken each other.
      if (!isLatest || !addsUp) void this.refreshUserState();
    };
  }

  readonly updateGlobalXp = (levelUp: GlobalLevelUp | null, xpEarned: number): void =>
    this.set(withXp(this.get(), levelUp, xpEarned));

  readonly claimDailyGems = async (): Promise<DailyGemsClaimResult> => {
    const claimed = await APIService.claimDailyGems();
    this.bookBalance(withDailyGemsClaimed(this.get(), claimed));
    return claimed;
  };

  readonly onDailyGemsCountdownComplete = (): void => this.set({ hasCountdownEnded: true });

  readonly consumePromo = (code: string): void =>
    this.book({ availablePromos: this.get().availablePromos.filter((promo) => promo !== code) });

  readonly consumeCredit = (featureType: string): void =>
    this.book({ featureCredits: withCreditUsed(this.get().featureCredits, featureType) });

  /** True when the server has answered and the user is still there. */
  private async readUserState(): Promise<boolean> {
    for (let attempt = 1; !this.isClosed; attempt++) {
      try {
        const userState = await this.askForUserState();
        if (!userState) return !this.isClosed;
        this.balancesTold += 1;
        const isHeld = this.checkIn.holdGemBalanceDuringReveal(userState.gem_balance);
        const gem_balance = isHeld ? this.get().gemBalance : userState.gem_balance;
        this.set(withUserState(this.get(), { ...userState, gem_balance }));
        this.checkIn.applyDailyCheckInSummary(userState.daily_check_in ?? undefined);
        return !this.isClosed;
      } catch (error) {
        if (this.isClosed) break;
        logger.error(`PaymentContext: Failed to refresh user state (attempt ${attempt}):`, error);
        if (attempt === ATTEMPTS) break;
        await wait(RETRY_DELAY_MS);
      }
    }
    return false;
  }

  /** Not part of a refresh: whoever waits for one wants the gems. */
  private async readStoreBanners(): Promise<void> {
    const storeBanners = await APIService.getStoreBanners().catch(() => null);
    if (Array.isArray(storeBanners)) this.set({ storeBanners });
  }

  /** Null when a later read has been answered first. */
  private async askForUserState(): Promise<UserState | null> {
    const read = ++this.lastAsked;
    const { bookings } = this;
    const userState = await APIService.getUserPaymentState();
    if (read < this.lastAnswered) return null;
    // From before a purchase or a grant, it would undo it.
    if (this.bookings !== bookings && !this.isClosed) return this.askForUserState();
    this.lastAnswered = read;
    return userState;
  }

  private bookBalance(change: Partial<WalletState>): void {
    this.balancesTold += 1;
    this.book(change);
    // The balance that a reveal holds back would undo it. The two replies may also have overtaken
    // each other, and then only a read brings the reward.
    if (this.checkIn.dropHeldBalance()) void this.refreshUserState();
  }

  private book(change: Partial<WalletState>): void {
    this.bookings += 1;
    this.set(change);
  }

  /** Readers keep the very objects they hold unless something in them has changed. */
  override set(change: Partial<WalletState>): void {
    super.set(replaceEqualDeep(this.get(), { ...this.get(), ...change }));
  }

  /** Screens that ask too often are worth finding. */
  private reportRapidRefresh(): void {
    const now = Date.now();
    const ms_since_last = now - this.lastRefreshAt;
    this.lastRefreshAt = now;
    this.refreshCount += 1;
    if (ms_since_last >= RAPID_REFRESH_MS) return;
    productAnalytics.capture('debug_payment_refresh_rapid', {
      platform: 'android',
      refresh_count: this.refreshCount,
      ms_since_last,
      had_loaded_once: this.get().hasLoaded,
    });
  }
}
