import { APIService } from '@/api/apiService';
import { asFailure, isRateLimited } from '@/api/failures';
import { foregroundCoordinator } from '@/core/foreground';
import { hasElapsed } from '@/core/hasElapsed';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import {
  cancelSwipeRecoveryNotification,
  scheduleSwipeRecoveryNotification,
} from '@/notifications/localReminders';
import { payUnkeyed } from '@/wallet/payUnkeyed';
import type { Wallet } from '@/wallet/Wallet';

import { joinPurchase } from '../joinPurchase';
import type { ExploreStatus } from '../types';

export const DEFAULT_REFILL_COST = 100;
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
  /** When the server last said that there are no likes. Null while there are. */
  limitAt: number | null;
  refillCost: number;
  isLimitShown: boolean;
  isRefilling: boolean;
  hasRefillFailed: boolean;
}

/** Whether the player has likes left, as far as the server has told, and the ways to more of them. */
export class Allowance extends Store<AllowanceState> {
  private isClosed = false;

  constructor(
    private readonly userId: string | null,
    private readonly wallet: Wallet,
  ) {
    super({
      limitAt: null,
      refillCost: DEFAULT_REFILL_COST,
      isLimitShown: false,
      isRefilling: false,
      hasRefillFailed: false,
    });
  }

  open(): () => void {
    this.isClosed = false;
    const unsubscribe = foregroundCoordinator.onRefresh(this.checkExploreStatus, 1);
    return () => {
      this.isClosed = true;
      unsubscribe();
    };
  }

  readonly checkExploreStatus = async (): Promise<void> => {
    const session = APIService.sessionSignal;
    try {
      const { can_swipe } = await APIService.getExploreStatus();
      this.updateCanSwipe(can_swipe);
      // What seemed to have failed was paid, and only its reply was lost.
      if (can_swipe && this.get().hasRefillFailed) this.endLimit();
    } catch (error) {
      if (!this.isClosed && !session.aborted)
        logger.error('Failed to check explore status:', error);
    }
  };

  /** Whether a like may go out. When it may not, the player is told. */
  async admitsLike(): Promise<boolean> {
    const { limitAt } = this.get();
    if (limitAt !== null && hasElapsed(RECHECK_AFTER_MS, limitAt)) await this.checkExploreStatus();
    const isAllowed = this.get().limitAt === null;
    if (!isAllowed) this.set({ isLimitShown: true });
    return isAllowed;
  }

  takeRefusal({ options, limit_reset_at }: LimitRefusal): void {
    if (options) this.set({ refillCost: options.gem_refill_cost ?? DEFAULT_REFILL_COST });
    this.updateCanSwipe(false);
    this.set({ isLimitShown: true });
    if (this.userId && limit_reset_at) {
      void scheduleSwipeRecoveryNotification(this.userId, new Date(limit_reset_at));
    }
  }

  readonly handleRefillWithGems = async (): Promise<void> => {
    if (this.get().isRefilling) return;
    this.set({ isRefilling: true, hasRefillFailed: false });
    const outcome = await joinPurchase('likes', () =>
      payUnkeyed(this.wallet, {
        name: 'likes',
        call: () => APIService.purchaseSwipeRefill(),
        find: findLikes,
      }),
    );
    if (outcome.result === 'failed') await this.explain(outcome.error);
    else if (outcome.result === 'answered') {
      await this.wallet.refreshUserState();
      this.updateCanSwipe(outcome.reply.can_swipe);
      this.endLimit();
    }
    this.set({ isRefilling: false });
  };

  /** The server has credited the likes itself. */
  readonly takeAdReward = (): void => {
    this.endLimit();
    void this.checkExploreStatus();
  };

  readonly dismiss = (): void => this.set({ isLimitShown: false, hasRefillFailed: false });

  private async explain(error: unknown): Promise<void> {
    // With the true balance the modal shows the way to the store.
    if (asFailure(error).error === 'INSUFFICIENT_GEMS') await this.wallet.refreshUserState();
    else if (!this.isClosed) {
      logger.error('Purchase failed:', error);
      this.set({ hasRefillFailed: true });
    }
  }

  private updateCanSwipe(canSwipe: boolean): void {
    this.set({ limitAt: canSwipe ? null : Date.now() });
  }

  private endLimit(): void {
    this.dismiss();
    if (this.userId) void cancelSwipeRecoveryNotification(this.userId);
  }
}
