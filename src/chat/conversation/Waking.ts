import { Store } from '@/core/Store';
import type { StaminaState } from '@/wallet/types';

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
  private isResting = false;

  constructor(private readonly wokeByItself: () => void) {
    super({ isRefilling: false, isAwakeShown: false, isBannerHeld: false, isBannerLeaving: false });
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
    this.set({ isRefilling: true, isBannerHeld: this.isResting });
  }

  readonly refillShown = (): void => {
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
