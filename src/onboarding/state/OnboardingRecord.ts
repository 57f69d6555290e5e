import { logger } from '@/core/logger';
import { Store } from '@/core/Store';

import { INITIAL_ONBOARDING_STATE } from '../constants';
import type { OnboardingState } from '../types';

import { loadOnboardingState, saveOnboardingState } from './onboardingStorage';

export type Change = (state: OnboardingState) => OnboardingState;

/** What the device knows of one player's onboarding. Every change is stored until it is closed. */
export class OnboardingRecord extends Store<OnboardingState> {
  readonly loaded: Promise<void>;
  private isLoaded = false;
  private isClosed = false;

  /** Null while nobody is signed in: that record stays empty. */
  constructor(private readonly userId: string | null) {
    super(INITIAL_ONBOARDING_STATE);
    this.loaded = this.loadSavedState();
  }

  open(): () => void {
    this.isClosed = false;
    return () => this.close();
  }

  close(): void {
    this.isClosed = true;
  }

  readonly change = (change: Change): void => {
    if (this.isClosed || this.userId === null) return;
    // Or it would take the place of what was saved.
    if (!this.isLoaded) return void this.loaded.then(() => this.change(change));
    this.set(change(this.get()));
    this.persistState();
  };

  private persistState(): void {
    saveOnboardingState(this.get()).catch((error) =>
      logger.error('[OnboardingContext] Failed to persist state:', error),
    );
  }

  private async loadSavedState(): Promise<void> {
    const saved = this.userId === null ? null : await loadOnboardingState();
    if (saved) this.set(saved);
    this.isLoaded = true;
  }
}
