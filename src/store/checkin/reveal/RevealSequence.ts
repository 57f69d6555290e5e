import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';

import type { CheckInRewardKind } from '../../types';

export type RevealPhase = 'idle' | 'shaking' | 'waiting' | 'burst' | 'reel' | 'counting' | 'landed';

export const SHAKE_BURSTS = 3;
export const SHAKE_BURST_MS = 490;
export const BURST_MS = 550;
export const COUNT_MS = 1100;

export const isClosedPhase = (phase: RevealPhase) =>
  phase === 'idle' || phase === 'shaking' || phase === 'waiting';

export interface RevealInputs {
  hasReward: boolean;
  kind: CheckInRewardKind;
  reducedMotion: boolean;
  /** From 1. */
  onShakeBurst(burst: number): void;
  onLanded(): void;
}

/** The timing of one reveal: shake, wait for the server if need be, burst, reel or count, land. */
export class RevealSequence extends Store<{ phase: RevealPhase; shakeBurst: number }> {
  private readonly timer = new OneShotTimer();

  constructor(private inputs: RevealInputs) {
    super({ phase: 'idle', shakeBurst: 0 });
  }

  update(inputs: RevealInputs): void {
    this.inputs = inputs;
    if (!inputs.hasReward) return;
    if (inputs.reducedMotion) this.land();
    else if (this.get().phase === 'waiting') this.burst();
  }

  readonly open = (): void => {
    if (this.get().phase === 'idle' && !this.inputs.reducedMotion) this.shake(1);
  };

  readonly skip = (): void => {
    if (this.inputs.hasReward && this.get().phase !== 'idle') this.land();
  };

  readonly reelLanded = (): void => {
    if (this.get().phase === 'reel') this.land();
  };

  readonly stop = (): void => this.timer.stop();

  private shake(shakeBurst: number): void {
    this.set({ phase: 'shaking', shakeBurst });
    this.inputs.onShakeBurst(shakeBurst);
    this.timer.start(SHAKE_BURST_MS, () => {
      if (shakeBurst < SHAKE_BURSTS) this.shake(shakeBurst + 1);
      else if (this.inputs.hasReward) this.burst();
      else this.set({ phase: 'waiting' });
    });
  }

  private burst(): void {
    this.set({ phase: 'burst' });
    this.timer.start(BURST_MS, () => {
      if (this.inputs.kind === 'box') return this.set({ phase: 'reel' });
      this.set({ phase: 'counting' });
      this.timer.start(COUNT_MS, () => this.land());
    });
  }

  private land(): void {
    if (this.get().phase === 'landed') return;
    this.timer.stop();
    this.set({ phase: 'landed' });
    this.inputs.onLanded();
  }
}
