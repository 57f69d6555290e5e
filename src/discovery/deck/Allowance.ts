import { APIService } from '@/api/apiService';
import { asFailure, isRateLimited } from '@/api/failures';
import { foregroundCoordinator } from '@/core/foreground';
import { hasElapsed } from '@/core/hasElapsed';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import {
  cancelSwipeRecoveryNotification,
  dismissSwipeRecoveryNotification,
  scheduleSwipeRecoveryNotification,
} from '@/notifications/localReminders';
import { payUnkeyed } from '@/wallet/payUnkeyed';
import type { Wallet } from '@/wallet/Wallet';

import { joinPurchase } from '../joinPurchase';
import type { ExploreStatus, SwipeAction, SwipeRefillResult } from '../types';

import { DEFAULT_REFILL_COST, likesLeft } from './Likes';

const RECHECK_AFTER_MS = 300_000;

interface LimitRefusal {
  options?: { gem_refill_cost?: number | null } | null;
  limit_reset_at?: string | null;
}

export const isLimitRefusal = (failure: unknown): failure is LimitRefusal =>
  isRateLimited(failure) && asFailure(failure).error === 'SWIPE_LIMIT_REACHED';

async function findLikes(): Promise<ExploreStatus | null> {
  const status = await APIService.getExploreStatus();
  return status.can_swipe ? status : null;
}

interface AllowanceState {
  isLimitShown: boolean;
  isRefilling: boolean;
  hasRefillFailed: boolean;
}

/** Lets likes out of one deck while the player has some, and knows the ways to more of them. */
export class Allowance extends Store<AllowanceState> {
  readonly likes = likesLeft();
  private isClosed = false;
  private lastSwipe = 0;

  constructor(
    private readonly userId: string | null,
    private readonly wallet: Wallet,
  ) {
    super({ isLimitShown: false, isRefilling: false, hasRefillFailed: false });
  }

  open(): () => void {
    this.isClosed = false;
    const subscriptions = [
      foregroundCoordinator.onRefresh(this.checkExploreStatus, 1),
      // They come back by themselves, too, or are bought in another deck.
      this.likes.subscribe(() => {
        if (this.get().isLimitShown && this.likes.get().limitAt === null) this.endLimit();
      }),
    ];
    return () => {
      this.isClosed = true;
      subscriptions.forEach((end) => end());
    };
  }

  readonly checkExploreStatus = async (): Promise<void> => {
    const session = APIService.sessionSignal;
    try {
      await this.likes.read();
    } catch (error) {
      if (!this.isClosed && !session.aborted)
        logger.error('Failed to check explore status:', error);
    }
  };

  /** Whether a swipe may go out. Only a like may not, and then the player is told. */
  async admits(direction: SwipeAction): Promise<boolean> {
    if (direction === 'right' && !(await this.hasLikes())) {
      this.set({ isLimitShown: true });
      return false;
    }
    this.lastSwipe = this.likes.ask();
    if (direction === 'right') dismissSwipeRecoveryNotification();
    return true;
  }

  takeRefusal({ options, limit_reset_at }: LimitRefusal): void {
    if (options) this.likes.set({ refillCost: options.gem_refill_cost ?? DEFAULT_REFILL_COST });
    this.likes.take(false, this.lastSwipe);
    // More were bought in another deck while that swipe was under way.
    if (this.likes.get().limitAt === null) return;
    this.set({ isLimitShown: true });
    if (this.userId && limit_reset_at) {
      void scheduleSwipeRecoveryNotification(this.userId, new Date(limit_reset_at));
    }
  }

  readonly handleRefillWithGems = async (): Promise<void> => {
    if (this.get().isRefilling) return;
    this.set({ isRefilling: true, hasRefillFailed: false });
    const outcome = await joinPurchase('likes', () =>
      payUnkeyed<ExploreStatus & Partial<SwipeRefillResult>>(this.wallet, {
        name: 'likes',
        call: () => APIService.purchaseSwipeRefill(),
        find: findLikes,
      }),
    );
    if (outcome.result === 'failed') await this.explain(outcome.error);
    else if (outcome.result === 'answered') {
      const { can_swipe, gem_balance } = outcome.reply;
      this.endLimit();
      this.likes.take(can_swipe);
      if (gem_balance !== undefined) this.wallet.updateGemBalance(gem_balance);
      void this.wallet.refreshUserState();
    }
    this.set({ isRefilling: false });
  };

  /** The server has credited the likes itself. */
  readonly takeAdReward = (): void => {
    this.endLimit();
    this.likes.take(true);
    void this.checkExploreStatus();
  };

  readonly dismiss = (): void => this.set({ isLimitShown: false, hasRefillFailed: false });

  private async hasLikes(): Promise<boolean> {
    const { limitAt } = this.likes.get();
    if (limitAt !== null && hasElapsed(RECHECK_AFTER_MS, limitAt)) await this.checkExploreStatus();
    return this.likes.get().limitAt === null;
  }

  private async explain(error: unknown): Promise<void> {
    // With the true balance the modal shows the way to the store.
    if (asFailure(error).error === 'INSUFFICIENT_GEMS') await this.wallet.refreshUserState();
    else if (!this.isClosed) {
      logger.error('Purchase failed:', error);
      this.set({ hasRefillFailed: true });
    }
  }

  private endLimit(): void {
    this.dismiss();
    if (this.userId) void cancelSwipeRecoveryNotification(this.userId);
  }
}
