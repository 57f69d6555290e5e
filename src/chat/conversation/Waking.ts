import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';
import type { StaminaState } from '@/wallet/types';

/** Beside the list of chats there is no header, and so no gauge that reports the refill's end. */
const LONGEST_REFILL_MS = 1500;

interface WakingState {
  /** The gauge plays its refill. */
  isRefilling: boolean;
  isAwakeShown: boolean;
  /** The banner is kept although the character no longer rests: its exit follows the refill. */
  isBannerHeld: boolean;
  isBannerLeaving: boolean;
}

/** What shows when a resting character wakes, by itself or paid for. */
export class Waking extends Store<WakingState> {
  private readonly timer = new OneShotTimer();
  private isResting = false;
  private isOpen = false;

  constructor(private readonly wokeByItself: () => void) {
    super({ isRefilling: false, isAwakeShown: false, isBannerHeld: false, isBannerLeaving: false });
  }

  open(): () => void {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      this.timer.stop();
    };
  }

  see({ is_resting }: StaminaState): void {
    const hasWoken = this.isResting && !is_resting;
    this.isResting = is_resting;
    if (!hasWoken || this.get().isRefilling) return;
    this.set({ isAwakeShown: true, isBannerLeaving: true });
    this.wokeByItself();
  }

  /** Before the paid stamina is put, which would pass for a natural wake-up. */
  refill(): void {
    if (!this.isOpen) return;
    this.timer.start(LONGEST_REFILL_MS, this.refillShown);
    this.set({ isRefilling: true, isBannerHeld: this.isResting });
  }

  readonly refillShown = (): void => {
    this.timer.stop();
    const hasWoken = this.get().isBannerHeld && !this.isResting;
    this.set({
      isRefilling: false,
      isBannerHeld: false,
      ...(hasWoken && { isAwakeShown: true, isBannerLeaving: true }),
    });
  };

  readonly bannerLeft = (): void => this.set({ isBannerLeaving: false });

  readonly awakeHidden = (): void => this.set({ isAwakeShown: false });
}
